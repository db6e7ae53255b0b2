/*
 * Has the entrance for new apps loaded only when it is needed, as a dialog.
 */
import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const buildEntranceWideViews: WideViews = {
  [PopupId.BuildEntrance]: {
    load: () => import('../BuildEntrance').then(m => m.BuildEntrance),
    as: 'dialog',
  },
}
