import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    /** Where a new app begins: as a form, as a workflow, or as a copy of somebody else's. */
    [PopupId.BuildEntrance]: object
  }
}

export const buildEntranceScreens: ScreenRows = {
  [PopupId.BuildEntrance]: { isWideOnly: true },
}
