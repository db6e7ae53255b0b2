/*
 * Supplies the popup registry with the row of one centred mask, whose code loads on demand.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PopupRows } from '../popupRow'

export const guidePopups: PopupRows = {
  [PopupId.FullScreenLoading]: {
    load: () => import('./FullScreenLoading').then(m => m.FullScreenLoading),
    container: 'mask',
    options: { center: true },
  },
}
