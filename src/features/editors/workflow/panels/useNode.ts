import { useRef } from 'react'
import { useWorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { listSources, nameOutputs, type PortEntry } from '#/domain/workflows/model/buildRelationMaps'
import { changeNode } from '#/domain/workflows/model/changeGraph'
import { connect, disconnect } from '#/domain/workflows/model/connect'
import type { FlowGraph, FlowNode, FlowNodeOf } from '#/domain/workflows/model/FlowNode'
import type { FlowNodeType } from '#/domain/workflows/model/nodeTypes'
import type { FlowPort } from '#/foundation/api/records/workflows'

/** A node's settings and how they change. The panel is made anew for each node, so that nothing lands in another one. */
export function useNode<Type extends FlowNodeType>(nodeId: string) {
  const draft = useWorkflowDraft()
  const node = useWorkflowDraft(({ content }) => content.nodes.find(({ id }) => id === nodeId))
  return {
    node: node as FlowNodeOf<Type>,
    change: (
      update: (data: FlowNodeOf<Type>['data']) => Partial<FlowNodeOf<Type>['data']>,
      as: 'live' | 'step' = 'step',
    ) => draft.change(graph => changeNode<Type>(graph, nodeId, update), as),
  }
}

/** What feeds the inputs of a node, and what else could. */
export function useLinks(nodeId: string, type: FlowPort['type']) {
  const { change } = useWorkflowDraft()
  const graph = useWorkflowDraft(state => state.content)
  const offered = listSources(graph, nodeId, type)
  const isResult = ({ data }: FlowNode) => 'isFinal' in data && data.isFinal === true
  const find = (portId: string) => findLink(graph, nodeId, portId)
  return {
    offered,
    /** What would fit as well, but is the app's result: nothing builds on that. */
    result: graph.nodes.find(node => isResult(node) && node.data.output.some(port => port.type === type)),
    find,
    /** Another source takes the place of the one before. */
    link(portId: string, { nodeId: source, id: sourceHandle }: PortEntry) {
      const line = { source, sourceHandle, target: nodeId, targetHandle: portId }
      change(present => connect(present, line, findEdge(present, nodeId, portId)?.id) ?? present, 'step')
    },
    unlink(portId: string) {
      change(present => {
        const edge = findEdge(present, nodeId, portId)
        return edge ? disconnect(present, [edge.id]) : present
      }, 'step')
    },
  }
}

const findEdge = ({ edges }: FlowGraph, target: string, portId: string) =>
  edges.find(edge => edge.target === target && edge.targetHandle === portId)

/** The output that feeds an input, by its name and colour. */
const findLink = (graph: FlowGraph, nodeId: string, portId: string): PortEntry | undefined =>
  nameOutputs(graph.nodes).get(findEdge(graph, nodeId, portId)?.sourceHandle ?? '')

/** Remembers what fed the inputs of a prompt: one that comes back by undoing comes back with its line. */
export function useKnownLinks(nodeId: string) {
  const { getState } = useWorkflowDraft()
  const known = useRef(new Map<string, PortEntry>())
  return {
    note(portIds: string[]) {
      for (const id of portIds) {
        const link = findLink(getState().content, nodeId, id)
        if (link) known.current.set(id, link)
        else known.current.delete(id)
      }
    },
    restore(graph: FlowGraph, portIds: string[]): FlowGraph {
      return portIds.reduce((present, id) => {
        const link = known.current.get(id)
        const line = link && {
          source: link.nodeId,
          sourceHandle: link.id,
          target: nodeId,
          targetHandle: id,
        }
        return (line && connect(present, line)) ?? present
      }, graph)
    },
  }
}
