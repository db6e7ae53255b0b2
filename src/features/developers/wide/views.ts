/*
 * Tells for each developer screen how it is shown when wide: as page, side or dialog. Components
 * come through dynamic imports, so this table itself pulls none of them in.
 */
import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const developerWideViews: WideViews = {
  [PopupId.DevelopersPage]: {
    load: () => import('./DevelopersPage').then(m => m.DevelopersPage),
    as: 'page',
    isInEvening: true,
    BarStart: null,
  },
  [PopupId.BalanceWarningPopup]: {
    load: () => import('../board/BalanceWarning').then(m => m.BalanceWarning),
    as: 'side',
  },
  [PopupId.ApiKeys]: { load: () => import('./ApiKeysDialog').then(m => m.ApiKeysDialog), as: 'dialog' },
  [PopupId.ApiAccess]: { load: () => import('../access/ApiAccess').then(m => m.ApiAccess), as: 'dialog' },
}
