import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/navigation/screenRow'

export const accountWideViews: WideViews = {
  [PopupId.LoginPopup]: { as: 'dialog' },
  [PopupId.UserInfoEditPopup]: { as: 'dialog' },
}
