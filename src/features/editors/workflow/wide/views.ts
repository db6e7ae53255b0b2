import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/navigation/screenRow'

export const workflowBuilderWideViews: WideViews = {
  [PopupId.WorkflowBuilder]: { as: 'whole' },
}
