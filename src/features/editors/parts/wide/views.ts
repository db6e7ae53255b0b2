/*
 * Loads the publishing view on demand and shows it as a dialog.
 */
import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const editorPartWideViews: WideViews = {
  [PopupId.PublishApp]: {
    load: () => import('../publish/PublishApp').then(m => m.PublishApp),
    as: 'dialog',
  },
}
