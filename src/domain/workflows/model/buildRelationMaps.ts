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
  const listPorts = (side: 'input' | 'output') =>
    new Map(nodes.flatMap(({ id, data }) => data[side].map(port => [port.id, nameEntry(id, data, port)])))
  const [inputMap, outputMap] = [listPorts('input'), listPorts('output')]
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

const nameEntry = (nodeId: string, { title, colors }: FlowNode['data'], port: FlowPort): PortEntry => ({
  ...port,
  nodeId,
  title: port.title || title,
  color: colors[port.id],
})
