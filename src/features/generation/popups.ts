/*
 * Maps two popup ids to their container and a loader that imports the component only when it is
 * called.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PopupRows } from '#/navigation/popupRow'

export const runPopups: PopupRows = {
  [PopupId.AppResult]: {
    load: () => import('./wait/AppResult').then(m => m.AppResult),
    container: 'fullPage',
  },
  [PopupId.TaskAction]: {
    load: () => import('./tasks/TaskAction').then(m => m.TaskAction),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
}
