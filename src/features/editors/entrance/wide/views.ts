import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/navigation/screenRow'

export const buildEntranceWideViews: WideViews = {
  [PopupId.BuildEntrance]: { as: 'dialog' },
}
