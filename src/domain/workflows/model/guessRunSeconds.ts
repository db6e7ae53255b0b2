/*
 * Estimates a run by giving each node an end time, sources before the nodes they feed, and reading
 * that of the final node.
 */
import type { FlowGraph } from './FlowNode'
import { OutputNodeType } from './nodeTypes'
import { buildAdjacency, indexFlowNodes, sortByLines } from './reach'
import { getPossibleOutputs } from './validateFlowGraph'

const START = 3
const USUAL: Record<string, number> = {
  [OutputNodeType.Image]: 8,
  [OutputNodeType.Text]: 3,
  [OutputNodeType.Canvas]: 2,
  [OutputNodeType.Video]: 14,
  [OutputNodeType.LongVideo]: 4,
}

/** About how long a run takes: the nodes of the longest way to the result, one after the other. */
export function guessRunSeconds(graph: FlowGraph): number {
  const { nodeMap, finalNode } = indexFlowNodes(graph.nodes)
  const running = new Set(getPossibleOutputs(graph))
  const sources = buildAdjacency(graph.edges, nodeMap, 'in')
  const ends = new Map<string, number>()
  for (const node of sortByLines(buildAdjacency(graph.edges, nodeMap))) {
    // A node waits for its slowest source. A text node feeding a final video ends at 3 + 3 = 6,
    // the video at 6 + 14 = 20.
    const begins = Math.max(START, ...(sources.get(node) ?? []).map(({ id }) => ends.get(id) ?? 0))
    ends.set(node.id, begins + (running.has(node) ? USUAL[node.type] : 0))
  }
  // Without a final node, only the start remains.
  return ends.get(finalNode?.id ?? '') ?? START
}
