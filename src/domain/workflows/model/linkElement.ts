import { addLinkElement, createLinkId } from './addLinkElement'
import { LINK_TYPES } from './canvasLinks'
import { connect, hasRoom } from './connect'
import type { FlowEdge, FlowGraph } from './FlowNode'
import { OutputNodeType } from './nodeTypes'
import { replaceNodes, settle, withData } from './settle'

/**
 * Shows on a canvas what another node gives: in a new element, or in place of one that is there. A link then has another source;
 * a picture or text becomes a link that looks like it. Nothing where that isn't allowed.
 */
export function linkElement(
  graph: FlowGraph,
  canvasId: string,
  source: Pick<FlowEdge, 'source' | 'sourceHandle'>,
  elementId?: string,
): FlowGraph | undefined {
  const canvas = graph.nodes.find(({ id }) => id === canvasId)
  const giver = graph.nodes.find(({ id }) => id === source.source)
  const output = giver?.data.output.find(({ id }) => id === source.sourceHandle)
  if (canvas?.type !== OutputNodeType.Canvas || !giver || !output) return undefined
  const { drawing } = canvas.data.canvasInfo
  if (typeof drawing === 'string') return undefined

  const element = drawing.children?.find(({ attrs }) => attrs.id === elementId)
  if (element && LINK_TYPES[String(element.attrs.name)]) {
    const present = graph.edges.find(({ targetHandle }) => targetHandle === elementId)
    return connect(graph, { ...source, target: canvasId, targetHandle: String(elementId) }, present?.id)
  }
  const { type } = output
  if (!hasRoom(canvas, type)) return undefined
  const id = createLinkId(type)
  const link = { id, type, title: output.title || giver.data.title, insteadOf: element && elementId }
  const drawn = withData(canvas, { canvasInfo: addLinkElement(canvas.data.canvasInfo, link) })
  const linked = settle(
    replaceNodes(
      graph,
      graph.nodes.map(node => (node === canvas ? drawn : node)),
    ),
  )
  return connect(linked, { ...source, target: canvasId, targetHandle: id })
}
