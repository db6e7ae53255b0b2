/*
 * Lists the social popups in the general table of popup rows, loaded on demand; unlike the phone
 * table, the entry for a profile sets no `covers`.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PopupRows } from '#/navigation/popupRow'

export const socialPopups: PopupRows = {
  [PopupId.PersonalPopup]: {
    load: () => import('./profile/page/PersonalPopup').then(m => m.PersonalPopup),
    container: 'fullPage',
  },
  [PopupId.CancelFollowPopup]: {
    load: () => import('./follow/CancelFollowPopup').then(m => m.CancelFollowPopup),
    container: 'mask',
    options: { center: true },
  },
}
