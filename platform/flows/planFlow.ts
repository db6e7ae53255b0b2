/*
 * Plans a run from a saved graph. `findNeeded` walks back from the final node and lists the
 * sources first, `createStep` makes a waiting step of each, and `countSeconds` adds up times along
 * the edges. Both `countSeconds` and the running of the flow build on that order.
 */
import { randomInt } from 'node:crypto'
import type { FlowVertex, SavedFlowGraph } from '#/foundation/api/records/workflows'
import { CODE, Refusal } from '../serving/codes'
import { readerLocale } from '../users/localName'
import type { Flow, Given, Step } from './Flow'

const SECONDS: Record<string, number> = { 2010: 6, 2020: 2, 2040: 1, 2050: 12, 2060: 3 }
const SPREAD_SECONDS = 3

const isInput = ({ type }: FlowVertex) => type.startsWith('10')

/** The nodes that a run needs, each after all that feed it: the final one, and all before it that an input reaches. */
export function findNeeded({ vertexes, edges }: SavedFlowGraph): FlowVertex[] {
  const nodes = new Map(vertexes.map(node => [node.id, node]))
  const listSources = ({ id }: FlowVertex) =>
    edges.filter(({ to }) => to === id).flatMap(({ from }) => nodes.get(from) ?? [])
  // A node is absent before its visit, `undefined` while its sources are being visited, and a
  // boolean afterwards. Meeting `undefined` again means that the node feeds itself.
  const reached = new Map<FlowVertex, boolean | undefined>()
  const ordered: FlowVertex[] = []
  const visit = (node: FlowVertex): boolean => {
    if (reached.has(node)) {
      const known = reached.get(node)
      if (known === undefined) throw new Refusal(CODE.BAD_PARAMETER, 'This workflow runs in a circle')
      return known
    }
    reached.set(node, undefined)
    // `map` visits all sources before `some` looks at them. Asking `some` to visit would stop at
    // the first reached source and leave the others out of the plan.
    const isReached = listSources(node).map(visit).some(Boolean) || isInput(node)
    reached.set(node, isReached)
    if (isReached && !isInput(node)) ordered.push(node)
    return isReached
  }
  const last = vertexes.find(({ isFinal }) => isFinal) ?? vertexes.findLast(node => !isInput(node))
  if (!last) throw new Refusal(CODE.BAD_PARAMETER, 'This workflow makes nothing')
  // A final node that no input reaches is still run, without the nodes before it.
  if (!visit(last)) ordered.push(last)
  return ordered
}

export function planFlow(graph: SavedFlowGraph, answers: Map<string, Given>, seed: number): Flow {
  const { vertexes, edges } = graph
  const needed = findNeeded(graph)
  const given: Flow['given'] = {}
  for (const node of vertexes.filter(isInput)) {
    const answer = answers.get(node.id)
    // One answer serves each output port of its input node, since edges name ports and not nodes.
    if (answer) for (const { id } of node.output) given[id] = answer
  }
  return {
    seed,
    reader: readerLocale(),
    given,
    steps: needed.map(node => createStep(node, edges, node === needed.at(-1))),
  }
}

function createStep(node: FlowVertex, edges: SavedFlowGraph['edges'], isFinal: boolean): Step {
  const { id, isFinal: _, extra: __, ...kept } = node
  return {
    id,
    isFinal,
    node: kept,
    feeds: edges
      .filter(({ to }) => to === id)
      .map(({ from, fromItem, toItem }) => ({ port: toItem, from, output: fromItem })),
    seconds: (SECONDS[node.type] ?? 1) + randomInt(SPREAD_SECONDS),
    state: 'waiting',
  }
}

/** How long a run takes whose nodes work side by side. */
export function countSeconds({ steps }: Flow): number {
  // In the test flow, with the least times, the writer ends at 2, the poster at 8 and the picture
  // at 6. The sheet ends at 9, one second after the later of the two.
  const ends = new Map<string, number>()
  for (const { id, feeds, seconds } of steps)
    ends.set(id, seconds + Math.max(0, ...feeds.map(({ from }) => ends.get(from) ?? 0)))
  return Math.max(...ends.values())
}
