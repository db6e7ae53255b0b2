import type { FlowPort } from '#/foundation/api/records/workflows'
import type { FlowGraph, FlowNode } from './FlowNode'
import { findConnectableNodes, indexFlowNodes } from './reach'

/** A port as others name it: by its node where it has no title, and in its colour. */
export interface PortEntry extends FlowPort {
  nodeId: string
  title: string
  color?: string
}

/** What cards, chips and panels say of the lines. */
export interface RelationMaps {
  /** Every output port. */
  outputMap: Map<string, PortEntry>
  /** By input port, the output that feeds it. */
  inoutMap: Map<string, PortEntry>
  /** By output port, the inputs that it feeds. */
  outinMap: Map<string, PortEntry[]>
}

export function buildRelationMaps({ nodes, edges }: FlowGraph): RelationMaps {
  const inputMap = new Map(listPorts(nodes, 'input').map(port => [port.id, port]))
  const outputMap = nameOutputs(nodes)
  const inoutMap: RelationMaps['inoutMap'] = new Map()
  const outinMap: RelationMaps['outinMap'] = new Map()
  for (const { sourceHandle, targetHandle } of edges) {
    const [output, input] = [outputMap.get(sourceHandle), inputMap.get(targetHandle)]
    if (!output || !input) continue
    inoutMap.set(targetHandle, output)
    outinMap.set(sourceHandle, [...(outinMap.get(sourceHandle) ?? []), input])
  }
  return { outputMap, inoutMap, outinMap }
}

/** What other nodes can give to this one, for its panel to choose from. */
export function listSources(graph: FlowGraph, nodeId: string, type: FlowPort['type']): PortEntry[] {
  const { finalNode } = indexFlowNodes(graph.nodes)
  const sources = new Set(findConnectableNodes(graph, nodeId).map(({ id }) => id))
  const isOffered = (port: PortEntry) =>
    port.type === type && sources.has(port.nodeId) && port.nodeId !== finalNode?.id
  return [...buildRelationMaps(graph).outputMap.values()].filter(isOffered)
}

const listPorts = (nodes: FlowNode[], side: 'input' | 'output'): PortEntry[] =>
  nodes.flatMap(({ id, data }) =>
    data[side].map(port => ({
      ...port,
      nodeId: id,
      title: port.title || data.title,
      color: data.colors[port.id],
    })),
  )

/** All cards of a board ask for them. */
const known = new WeakMap<FlowNode[], RelationMaps['outputMap']>()

/** Every output port. Those of several nodes that are called alike have the name of their node before it. */
export function nameOutputs(nodes: FlowNode[]): RelationMaps['outputMap'] {
  const before = known.get(nodes)
  if (before) return before
  const ports = listPorts(nodes, 'output')
  const owners = new Map<string, Set<string>>()
  for (const { title, nodeId } of ports) owners.set(title, (owners.get(title) ?? new Set()).add(nodeId))
  const titles = new Map(nodes.map(({ id, data }) => [id, data.title]))
  const name = ({ title, nodeId }: PortEntry) => {
    const owner = titles.get(nodeId)
    return owner === title || owners.get(title)?.size === 1 ? title : `${owner} · ${title}`
  }
  const named = new Map(ports.map(port => [port.id, { ...port, title: name(port) }]))
  known.set(nodes, named)
  return named
}
