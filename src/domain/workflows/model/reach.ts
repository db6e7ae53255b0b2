import type { FlowEdge, FlowGraph, FlowNode } from './FlowNode'
import { isInputNodeType } from './nodeTypes'

type Direction = 'out' | 'in'
/** The neighbours of each node, in the order of the lines: two lines to the same one count twice. */
type Adjacency = Map<FlowNode, FlowNode[]>

export function indexFlowNodes(nodes: FlowNode[]) {
  return {
    finalNode: nodes.findLast(({ data }) => 'isFinal' in data && data.isFinal),
    inputsSet: new Set(nodes.filter(({ type }) => isInputNodeType(type))),
    nodeMap: new Map(nodes.map(node => [node.id, node])),
  }
}

/** "out" leads to what a node feeds, "in" to what feeds it. */
export function buildAdjacency(
  edges: FlowEdge[],
  nodeMap: Map<string, FlowNode>,
  direction: Direction = 'out',
): Adjacency {
  const graph: Adjacency = new Map([...nodeMap.values()].map(node => [node, []]))
  for (const { source, target } of edges) {
    const [from, to] = direction === 'out' ? [source, target] : [target, source]
    const [node, neighbour] = [nodeMap.get(from), nodeMap.get(to)]
    if (node && neighbour) graph.get(node)?.push(neighbour)
  }
  return graph
}

/** The nodes in an order in which each comes after all that lead to it. Those of circles are left out. */
export function sortByLines(graph: Adjacency): FlowNode[] {
  const degrees = new Map([...graph.keys()].map(node => [node, 0]))
  for (const node of [...graph.values()].flat()) degrees.set(node, (degrees.get(node) ?? 0) + 1)
  const sorted = [...graph.keys()].filter(node => degrees.get(node) === 0)
  for (const node of sorted) {
    for (const neighbour of graph.get(node) ?? []) {
      const degree = (degrees.get(neighbour) ?? 0) - 1
      degrees.set(neighbour, degree)
      if (degree === 0) sorted.push(neighbour)
    }
  }
  return sorted
}

export const hasCycle = (graph: Adjacency) => sortByLines(graph).length < graph.size

/** All that can be reached from a node. The node itself is only there if a circle leads back to it. */
export function findReached(source: FlowNode, graph: Adjacency): Set<FlowNode> {
  const reached = new Set<FlowNode>()
  const waiting = [...(graph.get(source) ?? [])].reverse()
  for (let node = waiting.pop(); node; node = waiting.pop()) {
    if (reached.has(node)) continue
    reached.add(node)
    waiting.push(...(graph.get(node) ?? []).toReversed())
  }
  return reached
}

/** The nodes that a line may join to this one without closing a circle: "in", as targets of its outputs; "out", as sources. */
export function findConnectableNodes(
  { nodes, edges }: FlowGraph,
  nodeId: string,
  direction: Direction = 'out',
): FlowNode[] {
  const { nodeMap } = indexFlowNodes(nodes)
  const source = nodeMap.get(nodeId)
  if (!source) return nodes
  const reached = findReached(source, buildAdjacency(edges, nodeMap, direction))
  return nodes.filter(node => node !== source && !reached.has(node))
}
