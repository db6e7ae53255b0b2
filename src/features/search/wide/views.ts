/*
 * Registers the search results as a page whose code loads on demand.
 */
import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const searchWideViews: WideViews = {
  [PopupId.SearchWrapper]: {
    load: () => import('./ResultsPage').then(m => m.ResultsPage),
    as: 'page',
  },
}
