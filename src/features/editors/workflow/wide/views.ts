/*
 * Lists the workflow builder as a wide view and imports its code when load is called.
 */
import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const workflowBuilderWideViews: WideViews = {
  [PopupId.WorkflowBuilder]: {
    load: () => import('../WorkflowBuilder').then(m => m.WorkflowBuilder),
    as: 'whole',
  },
}
