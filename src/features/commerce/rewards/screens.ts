import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.DailyTask]: object
    [PopupId.CheckInPopup]: object
  }
}

/** Credits that come from checking in, and the page that counts them. */
export const rewardScreens: ScreenRows = {
  [PopupId.DailyTask]: {
    load: () => import('./page/CreditsPage').then(m => m.CreditsPage),
    container: 'fullPage',
    covers: true,
    statusBar: 'dark',
    tracked: { page: 'daily' },
  },
  [PopupId.CheckInPopup]: {
    load: () => import('./checkIn/CheckInPopup').then(m => m.CheckInPopup),
    container: 'mask',
    // It darkens the page itself, and a tap anywhere sends the credits off before it closes.
    options: { maskStyle: { background: 'transparent' } },
    tracked: { page: 'check_in' },
  },
}
