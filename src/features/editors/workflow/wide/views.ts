import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const workflowBuilderWideViews: WideViews = {
  [PopupId.WorkflowBuilder]: { as: 'whole' },
}
