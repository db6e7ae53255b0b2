import type { FlowNode } from '#/domain/workflows/model/FlowNode'
import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'

/** Nothing builds on the app's result: says so to whoever tries. */
export const tellIsResult = ({ data }: FlowNode) =>
  Toast.info(i18n.get('Workflow_Flow_IsResult_Toast', { name: data.title }))
