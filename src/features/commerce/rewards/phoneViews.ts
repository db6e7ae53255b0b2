import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

/** Credits that come from checking in, and the page that counts them. */
export const rewardPhoneViews: PhoneViews = {
  [PopupId.DailyTask]: {
    load: () => import('./page/CreditsPage').then(m => m.CreditsPage),
    container: 'fullPage',
    covers: true,
    statusBar: 'dark',
  },
  [PopupId.CheckInPopup]: {
    load: () => import('./checkIn/CheckInPopup').then(m => m.CheckInPopup),
    container: 'mask',
    // It darkens the page itself, and a tap anywhere sends the credits off before it closes.
    options: { center: true, maskStyle: { background: 'transparent' } },
  },
}
