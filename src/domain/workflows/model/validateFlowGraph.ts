import type { TextKey } from '#/foundation/i18n/i18n'
import type { FlowGraph, FlowNode } from './FlowNode'
import { buildAdjacency, findReached, hasCycle, indexFlowNodes } from './reach'

/** What keeps a workflow from running: somebody has to fill something in, and a way leads from there to the result. */
export function validateFlowGraph(graph: FlowGraph): TextKey | undefined {
  const { finalNode, inputsSet, nodeMap } = indexFlowNodes(graph.nodes)
  if (!finalNode) return 'Workflow_Toast_FinalNeeded'
  if (hasCycle(buildAdjacency(graph.edges, nodeMap))) return 'Workflow_Toast_Cycle'
  const sources = findReached(finalNode, buildAdjacency(graph.edges, nodeMap, 'in'))
  return [...inputsSet].some(input => sources.has(input)) ? undefined : 'Workflow_Toast_Break'
}

/** Whether the result counts on a node that no input leads to: a run passes it by. */
export function isPassedBy(graph: FlowGraph, node: FlowNode): boolean {
  const { finalNode, inputsSet, nodeMap } = indexFlowNodes(graph.nodes)
  if (!finalNode || inputsSet.has(node)) return false
  const before = findReached(finalNode, buildAdjacency(graph.edges, nodeMap, 'in'))
  return before.has(node) && !getPossibleOutputs(graph).includes(node)
}

/** The nodes that a run makes something at: the final one, and all before it that an input leads to. */
export function getPossibleOutputs({ nodes, edges }: FlowGraph): FlowNode[] {
  const { finalNode, inputsSet, nodeMap } = indexFlowNodes(nodes)
  if (!finalNode) return []
  const sources = buildAdjacency(edges, nodeMap, 'in')
  const targets = buildAdjacency(edges, nodeMap)
  const fed = new Set([...inputsSet].flatMap(input => [...findReached(input, targets)]))
  const before = [...findReached(finalNode, sources)]
  return [finalNode, ...before.filter(node => node !== finalNode && !inputsSet.has(node) && fed.has(node))]
}
