import { useUserStore } from '#/account/useUserStore'
import type { FlowNode } from './FlowNode'
import { type FlowNodeType, InputNodeType, OutputNodeType } from './nodeTypes'

const NODE_TYPE_LIMITS: Record<FlowNodeType, number> = {
  [InputNodeType.Image]: 5,
  [InputNodeType.Text]: 5,
  [OutputNodeType.Image]: 5,
  [OutputNodeType.Text]: 5,
  [OutputNodeType.Canvas]: 5,
  [OutputNodeType.Video]: 5,
  [OutputNodeType.LongVideo]: 1,
}

/** Some creators may build large workflows, and join films. The server refuses to save those of others. */
export function canAddNodeOfType(nodes: FlowNode[], type: FlowNodeType): boolean {
  const isLarge = useUserStore.getState().getIsLVNodeCreatable()
  if (type === OutputNodeType.LongVideo && !isLarge) return false
  if (isLarge && (type === OutputNodeType.Image || type === OutputNodeType.Video)) return true
  return nodes.filter(node => node.type === type).length < NODE_TYPE_LIMITS[type]
}
