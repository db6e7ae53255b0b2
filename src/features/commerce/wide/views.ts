/*
 * Tells the wide layout to load the credits page for `DailyTask` and show it as 'side'.
 */
import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const commerceWideViews: WideViews = {
  [PopupId.DailyTask]: {
    load: () => import('../rewards/page/CreditsPage').then(m => m.CreditsPage),
    as: 'side',
  },
}
