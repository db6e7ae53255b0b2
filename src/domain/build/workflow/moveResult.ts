import type { FlowGraph } from '#/domain/workflows/model/FlowNode'
import { indexFlowNodes } from '#/domain/workflows/model/reach'
import { toSavedGraph } from '#/domain/workflows/model/toSavedGraph'
import type { SaveBody } from '#/foundation/api/records/apps'
import type { DraftState } from '../Draft'
import type { WorkflowRun } from './WorkflowRun'

// Every node of a run makes something. If the final mark moves afterwards, the result is there already.

/** Whether what was made of one says as much of the other. Names and places don't count. */
export function isTestedAlike(a: FlowGraph, b: FlowGraph, isMarkCounted = true): boolean {
  const isSame =
    a.edges === b.edges &&
    a.nodes.length === b.nodes.length &&
    a.nodes.every(({ data }, index) => data === b.nodes[index].data)
  return isSame || testedPartOf(a, isMarkCounted) === testedPartOf(b, isMarkCounted)
}

function testedPartOf(graph: FlowGraph, isMarkCounted: boolean): string {
  const { vertexes, edges } = toSavedGraph(graph)
  const nodes = vertexes.map(({ title: _, extra: __, isFinal, ...node }) => [node, isMarkCounted && isFinal])
  return JSON.stringify([nodes, edges])
}

/** The result that the server shall take for the app's from now on, in place of which other. */
export function findMovedResult(content: FlowGraph, run?: WorkflowRun): SaveBody['nodeInfo'] {
  const { finalNode } = indexFlowNodes(content.nodes)
  if (!run || !finalNode || finalNode.id === run.resultNodeId) return undefined
  const idOf = (nodeId: string) => run.tasks.find(task => task.nodeId === nodeId)?.generation?.id
  const [sourceImageId, targetImageId] = [idOf(run.resultNodeId), idOf(finalNode.id)]
  if (!sourceImageId || !targetImageId || !isTestedAlike(content, run.graph, false)) return undefined
  return { sourceImageId, targetImageId }
}

/** The server has heard of it: the app's works show the other result. */
export function noteMovedResult(
  { run, works, coverId }: DraftState<FlowGraph>,
  sent: DraftState<FlowGraph>,
): Partial<DraftState<FlowGraph>> {
  const moved = findMovedResult(sent.content, sent.run)
  const { finalNode } = indexFlowNodes(sent.content.nodes)
  const target = run?.tasks.find(({ nodeId }) => nodeId === finalNode?.id)?.generation
  if (!moved || !run || !target || run.task !== sent.run?.task) return {}
  const { sourceImageId } = moved
  return {
    run: { ...run, resultNodeId: finalNode?.id ?? '' },
    works: { ...works, items: works.items.map(work => (work.id === sourceImageId ? target : work)) },
    ...(coverId === sourceImageId && { coverId: '' }),
  }
}
