import { useUserStore } from '#/account/useUserStore'
import { createFlowNode } from './createFlowNode'
import type { FlowGraph, FlowNode, FlowNodeOf, Position } from './FlowNode'
import { type FlowNodeType, InputNodeType, OutputNodeType } from './nodeTypes'
import { appendNode, dropNode, placeNodes } from './placeNodes'
import { replaceNodes, settle, withData } from './settle'

// What a creator does to a workflow, apart from its lines. Each answers a settled graph.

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

/** Adds a new node where it was dropped, or behind all others. Nothing if it has no place there, or there are enough of them. */
export function addNode(graph: FlowGraph, type: FlowNodeType, at?: Position): FlowGraph | undefined {
  if (!canAddNodeOfType(graph.nodes, type)) return undefined
  const node = createFlowNode(type, graph.nodes)
  const placed = at ? dropNode(graph, node, at) : appendNode(graph, node)
  if (!placed) return undefined
  // Joined films are what the others are there for.
  return settle(type === OutputNodeType.LongVideo ? changeNodeMarkFinal(placed, node.id, true) : placed)
}

/** Removes nodes with all their lines. The others close the gap. */
export const deleteNodes = (graph: FlowGraph, nodeIds: string[]): FlowGraph =>
  placeNodes(
    settle(
      replaceNodes(
        graph,
        graph.nodes.filter(({ id }) => !nodeIds.includes(id)),
      ),
    ),
  )

/** Changes what a creator has set in one node. Its id is taken once: whatever takes time may end when another one is open. */
export const changeNode = <T extends FlowNodeType>(
  graph: FlowGraph,
  nodeId: string,
  change: (data: FlowNodeOf<T>['data']) => Partial<FlowNodeOf<T>['data']>,
): FlowGraph =>
  settle(
    replaceNodes(
      graph,
      graph.nodes.map(node =>
        node.id === nodeId
          ? withData<FlowNode>(node, change(node.data as FlowNodeOf<T>['data']) as Partial<FlowNode['data']>)
          : node,
      ),
    ),
  )

/** The result of the final node is that of the app. There is one at most. */
export const changeNodeMarkFinal = (graph: FlowGraph, nodeId: string, isFinal: boolean): FlowGraph =>
  replaceNodes(
    graph,
    graph.nodes.map(node => {
      if (!('isFinal' in node.data)) return node
      const isMarked = isFinal && node.id === nodeId
      return Boolean(node.data.isFinal) === isMarked ? node : withData(node, { isFinal: isMarked })
    }),
  )
