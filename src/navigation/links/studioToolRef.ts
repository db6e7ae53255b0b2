import { PopupId } from '#/foundation/popupIds'
import { createInjectable } from '#/foundation/util/createInjectable'
import { usePopupStackStore } from '../usePopupStackStore'

/** Starts a studio tool by its id. The studio injects the real way in: introduction first, then the file picker. */
export const studioToolRef = createInjectable({
  startStudioTool: (type: string): void => {
    usePopupStackStore.getState().openStack(PopupId.AtomicIntroduce, { type })
  },
})
