import type { FlowGraph, FlowNode } from '#/domain/workflows/model/FlowNode'
import { buildAdjacency, findReached, indexFlowNodes } from '#/domain/workflows/model/reach'
import { withData } from '#/domain/workflows/model/settle'
import { toSavedGraph } from '#/domain/workflows/model/toSavedGraph'
import type { SaveBody } from '#/foundation/api/records/apps'
import type { DraftState } from '../Draft'
import type { WorkflowRun } from './WorkflowRun'

// Every node of a run makes something. If the final mark moves afterwards, the result is there already.

/** Whether what was made of one says as much of the other. Names and places don't count. */
export function isTestedAlike(a: FlowGraph, b: FlowGraph): boolean {
  if (a.nodes.length !== b.nodes.length) return false
  // Few nodes change at a time, and there may be hundreds.
  const isChanged = (_: FlowNode, index: number) => a.nodes[index].data !== b.nodes[index].data
  const changedPartOf = ({ nodes, edges }: FlowGraph) =>
    testedPartOf({ nodes: nodes.filter(isChanged), edges })
  return (a.edges === b.edges && !a.nodes.some(isChanged)) || changedPartOf(a) === changedPartOf(b)
}

function testedPartOf(graph: FlowGraph): string {
  const { vertexes, edges } = toSavedGraph(graph)
  return JSON.stringify([vertexes.map(({ title: _, extra: __, ...node }) => node), edges])
}

/** The node with all that leads to it, whichever of them is final: what it makes depends on nothing else. */
function partBefore({ nodes, edges }: FlowGraph, nodeId: string): FlowGraph {
  const { nodeMap } = indexFlowNodes(nodes)
  const node = nodeMap.get(nodeId)
  const part = node ? findReached(node, buildAdjacency(edges, nodeMap, 'in')).add(node) : new Set<FlowNode>()
  const ids = new Set([...part].map(({ id }) => id))
  return {
    nodes: nodes.filter(other => part.has(other)).map(other => withData(other, { isFinal: false })),
    edges: edges.filter(({ target }) => ids.has(target)),
  }
}

/** The result that the server shall take for the app's from now on, in place of which other. */
export function findMovedResult(content: FlowGraph, run?: WorkflowRun): SaveBody['nodeInfo'] {
  const { finalNode } = indexFlowNodes(content.nodes)
  if (!run || !finalNode || finalNode.id === run.resultNodeId) return undefined
  const idOf = (nodeId: string) => run.tasks.find(task => task.nodeId === nodeId)?.generation?.id
  const [sourceImageId, targetImageId] = [idOf(run.resultNodeId), idOf(finalNode.id)]
  if (!sourceImageId || !targetImageId) return undefined
  const isThere = isTestedAlike(partBefore(content, finalNode.id), partBefore(run.graph, finalNode.id))
  return isThere ? { sourceImageId, targetImageId } : undefined
}

/** The server has followed: the app's works show the other result. */
export function noteMovedResult(
  { app, run, works, coverId }: DraftState<FlowGraph>,
  sent: DraftState<FlowGraph>,
): Partial<DraftState<FlowGraph>> {
  const moved = findMovedResult(sent.content, sent.run)
  const { finalNode } = indexFlowNodes(sent.content.nodes)
  const target = run?.tasks.find(({ nodeId }) => nodeId === finalNode?.id)?.generation
  // It only does so for results of the version that the app still has.
  if (!moved || !run || target?.appVersionId !== app.versionId || run.task !== sent.run?.task) return {}
  const { sourceImageId } = moved
  return {
    run: { ...run, resultNodeId: finalNode?.id ?? '' },
    works: { ...works, items: works.items.map(work => (work.id === sourceImageId ? target : work)) },
    ...(coverId === sourceImageId && { coverId: '' }),
    needTest: false,
  }
}
