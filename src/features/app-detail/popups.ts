/*
 * Adds the app page and its action sheet to the form's popups; a row here replaces one of the same
 * id from `runFormPopups`.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PopupRows } from '#/navigation/popupRow'
import { runFormPopups } from './form/popups'

export const appDetailPopups: PopupRows = {
  ...runFormPopups,
  [PopupId.AppDetailPage]: {
    load: () => import('./page/AppDetailPage').then(m => m.AppDetailPage),
    container: 'zoomPage',
  },
  [PopupId.AppAction]: {
    load: () => import('./page/AppAction').then(m => m.AppAction),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
}
