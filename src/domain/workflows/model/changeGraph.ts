import { createFlowNode } from './createFlowNode'
import type { FlowGraph, FlowNode, FlowNodeOf, Position } from './FlowNode'
import { canAddNodeOfType } from './nodeLimits'
import { type FlowNodeType, isInputNodeType, OutputNodeType } from './nodeTypes'
import { appendNode, dropNode, placeNodes } from './placeNodes'
import { replaceNodes, settle, withData } from './settle'

// What a creator does to a workflow, apart from its lines. Each answers a settled graph.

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

/** What makes something to see. One of them gives the app's result. */
export const listMakers = ({ nodes }: Pick<FlowGraph, 'nodes'>): FlowNode[] =>
  nodes.filter(({ type }) => MAKERS.includes(type))
const MAKERS: FlowNodeType[] = [OutputNodeType.Image, OutputNodeType.Canvas, OutputNodeType.Video]

/** Whether the creator has yet to say which of several gives it. */
export const isFinalOpen = (graph: Pick<FlowGraph, 'nodes'>): boolean =>
  listMakers(graph).length > 1 && !graph.nodes.some(({ data }) => 'isFinal' in data && data.isFinal)

/** Whether a node's result may become that of the app: it is something to see, and nothing is made of it. */
export const canBeFinal = ({ edges }: FlowGraph, { id, type }: Pick<FlowNode, 'id' | 'type'>): boolean =>
  !isInputNodeType(type) && type !== OutputNodeType.Text && !edges.some(({ source }) => source === id)
