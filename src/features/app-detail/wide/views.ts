/*
 * Ties the app page and the dialog after publishing to their wide views, each imported when its
 * load function is called.
 */
import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const appDetailWideViews: WideViews = {
  [PopupId.AppDetailPage]: {
    load: () => import('./AppPage').then(m => m.AppPage),
    as: 'page',
    isOver: true,
    alsoAt: { '/app/:pubId': {} },
  },
  [PopupId.AppPublished]: { load: () => import('./AppPublished').then(m => m.AppPublished), as: 'dialog' },
}
