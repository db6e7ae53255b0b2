import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/navigation/screenRow'

export const accountWideViews: WideViews = {
  [PopupId.LoginPopup]: { load: () => import('../login/LoginPopup').then(m => m.LoginPopup), as: 'drawer' },
  [PopupId.EmailAndPhoneLoginPopup]: {
    load: () => import('../email/EmailAndPhoneLoginPopup').then(m => m.EmailAndPhoneLoginPopup),
    as: 'drawer',
  },
}
