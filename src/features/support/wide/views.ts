/*
 * Gives the wide layout its lazily loaded not-found view, shown as a page.
 */
import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const supportWideViews: WideViews = {
  [PopupId.NotFoundPage]: {
    load: () => import('#/ui-kit/feedback/NotFoundPage').then(m => m.NotFoundPage),
    as: 'page',
  },
}
