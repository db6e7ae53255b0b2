import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const developerWideViews: WideViews = {
  [PopupId.DevelopersPage]: { as: 'whole' },
  [PopupId.BalanceWarningPopup]: { as: 'side' },
  [PopupId.ApiKeys]: { as: 'dialog' },
  [PopupId.ApiAccess]: {
    load: () => import('../access/ApiAccess').then(m => m.ApiAccess),
    as: 'dialog',
  },
}
