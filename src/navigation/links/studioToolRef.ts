import { PopupId } from '#/foundation/popupIds'
import { createInjectable } from '#/foundation/util/createInjectable'
import { openStack } from '#/navigation/popupStack'

/** Starts a studio tool by its id. The studio injects the real way in: introduction first, then the file picker. */
export const studioToolRef = createInjectable({
  startStudioTool: (type: string): void => {
    openStack(PopupId.AtomicIntroduce, { type })
  },
})
