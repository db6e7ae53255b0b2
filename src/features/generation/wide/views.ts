/*
 * Links two popup ids to viewers, whose code is imported only when their load function is called.
 */
import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const generationWideViews: WideViews = {
  [PopupId.TaskView]: { load: () => import('./TaskViewer').then(m => m.TaskViewer), as: 'viewer' },
  [PopupId.ResultViewer]: { load: () => import('./ResultViewer').then(m => m.ResultViewer), as: 'viewer' },
}
