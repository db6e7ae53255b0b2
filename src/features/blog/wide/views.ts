/*
 * Ties the blog's popup id to its wide page, whose code is imported only when load is called.
 */
import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const blogWideViews: WideViews = {
  [PopupId.BlogPage]: { load: () => import('./BlogPage').then(m => m.BlogPage), as: 'whole' },
}
