import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const accountWideViews: WideViews = {
  [PopupId.LoginPopup]: { as: 'dialog' },
  [PopupId.UserInfoEditPopup]: { as: 'dialog' },
}
