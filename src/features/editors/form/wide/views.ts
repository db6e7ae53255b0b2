/*
 * Tells the wide layout how to load both builder screens on demand, and whether each fills the
 * page or opens as a dialog.
 */
import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const formBuilderWideViews: WideViews = {
  [PopupId.FormBuilder]: { load: () => import('../FormBuilder').then(m => m.FormBuilder), as: 'whole' },
  [PopupId.BuildUpgrade]: { load: () => import('../BuildUpgrade').then(m => m.BuildUpgrade), as: 'dialog' },
}
