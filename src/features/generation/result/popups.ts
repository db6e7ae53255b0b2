/*
 * Describes the popup for viewing results; its component is imported only when `load` is called.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PopupRows } from '#/navigation/popupRow'

export const resultPopups: PopupRows = {
  [PopupId.TaskView]: {
    load: () => import('./TaskView').then(m => m.TaskView),
    container: 'mask',
    options: { maskStyle: { background: 'transparent' } },
  },
}
