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
    tracked: { page: 'daily' },
  },
  [PopupId.CheckInPopup]: {
    tracked: { page: 'check_in' },
  },
}
