/*
 * Maps the login and profile editing popups to dialogs whose code is imported only when load is
 * called.
 */
import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const accountWideViews: WideViews = {
  [PopupId.LoginPopup]: { load: () => import('./LoginDialog').then(m => m.LoginDialog), as: 'dialog' },
  [PopupId.UserInfoEditPopup]: {
    load: () => import('./ProfileEditDialog').then(m => m.ProfileEditDialog),
    as: 'dialog',
  },
}
