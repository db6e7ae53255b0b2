/*
 * Tells the phone layout how to load and frame the developers' page and the balance warning,
 * importing each one's code only when its `load` is called.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

export const developerPhoneViews: PhoneViews = {
  [PopupId.DevelopersPage]: {
    load: () => import('./DevelopersPage').then(m => m.DevelopersPage),
    container: 'fullPage',
  },
  [PopupId.BalanceWarningPopup]: {
    load: () => import('./board/BalanceWarning').then(m => m.BalanceWarning),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false },
  },
}
