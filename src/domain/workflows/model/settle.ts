import { fitArtboard } from '#/domain/canvases/model/elements'
import { ColorPool } from '#/domain/forms/model/ColorPool'
import type { FormItem } from '#/domain/forms/model/FormItem'
import type { FlowPort } from '#/foundation/api/records/workflows'
import { buildRelationMaps } from './buildRelationMaps'
import { drawLinks } from './canvasLinks'
import type { FlowEdge, FlowGraph, FlowNode } from './FlowNode'
import { OutputNodeType } from './nodeTypes'
import { inputPorts, outputPorts } from './ports'
import { settleClips, settleFrames } from './slots'

/**
 * Brings up to date what follows from the settings of the nodes: their ports and colours, and the lines between them. A line
 * without a port at both ends leaves. What is settled already stays the very same.
 */
export function settle(graph: FlowGraph): FlowGraph {
  const nodes = settleOutputs(graph.nodes).map(settleInputs)
  const edges = dropLoose(nodes, graph.edges)
  const linked = new Set(edges.map(({ targetHandle }) => targetHandle))
  const settled = settleLinks(nodes, edges).map(node => settleInputs(settleSlots(node, linked)))
  return replaceNodes(edges === graph.edges ? graph : { ...graph, edges }, settled)
}

/** The same graph if all its nodes are the same. */
export function replaceNodes(graph: FlowGraph, nodes: FlowNode[]): FlowGraph {
  return nodes.every((node, index) => node === graph.nodes[index]) && nodes.length === graph.nodes.length
    ? graph
    : { ...graph, nodes }
}

/** A node with other data; the very same if they are. */
export function withData<Node extends FlowNode>(node: Node, data: Partial<Node['data']>): Node {
  const present: Record<string, unknown> = node.data
  const isSame = Object.entries(data).every(([name, value]) => present[name] === value)
  return isSame ? node : { ...node, data: { ...node.data, ...data } }
}

function settleOutputs(nodes: FlowNode[]): FlowNode[] {
  let pool: ColorPool | undefined
  const takeColor = () => {
    // Those of outputs that are gone can be had again.
    pool ??= new ColorPool(
      nodes.flatMap(node => outputPorts(node).flatMap(({ id }) => node.data.colors[id] ?? [])),
    )
    return pool.takeColor()
  }
  return nodes.map(node => {
    const output = keepPorts(node.data.output, outputPorts(node))
    const { colors } = node.data
    const names = Object.keys(colors)
    const isColored = names.length === output.length && output.every(({ id }) => colors[id])
    if (isColored) return withData(node, { output })
    const settled = Object.fromEntries(output.map(({ id }) => [id, colors[id] ?? takeColor()]))
    return withData(node, { output, colors: settled })
  })
}

/** Nodes that nobody has touched since need no second look. */
const settledInputs = new WeakSet<FlowNode['data']>()

function settleInputs(node: FlowNode): FlowNode {
  if (settledInputs.has(node.data)) return node
  const settled = withData(node, { input: keepPorts(node.data.input, inputPorts(node)) })
  settledInputs.add(settled.data)
  return settled
}

/** Ports that say the same as before stay as they are. */
function keepPorts(before: FlowPort[], present: FlowPort[]): FlowPort[] {
  const kept = present.map(port => {
    const earlier = before.find(({ id }) => id === port.id)
    return earlier && isAlike(earlier, port) ? earlier : port
  })
  return kept.length === before.length && kept.every((port, index) => port === before[index]) ? before : kept
}

const PORT_FIELDS = ['type', 'title', 'text', 'imageUrl', 'path', 'position', 'cnetId'] as const

const isAlike = (a: FlowPort, b: FlowPort) =>
  PORT_FIELDS.every(field => (a[field] ?? '') === (b[field] ?? ''))

/** A picture that a node holds itself takes the place of another node's. */
const holdsPicture = ({ type }: FlowNode, port: FlowPort) =>
  (type === OutputNodeType.Image || type === OutputNodeType.Text) && Boolean(port.imageUrl)

function dropLoose(nodes: FlowNode[], edges: FlowEdge[]): FlowEdge[] {
  const place = (node: string, port: string) => `${node} ${port}`
  const outputs = new Set(nodes.flatMap(({ id, data }) => data.output.map(port => place(id, port.id))))
  const inputs = new Set(
    nodes.flatMap(node =>
      node.data.input.flatMap(port => (holdsPicture(node, port) ? [] : place(node.id, port.id))),
    ),
  )
  const held = edges.filter(
    ({ source, sourceHandle, target, targetHandle }) =>
      outputs.has(place(source, sourceHandle)) && inputs.has(place(target, targetHandle)),
  )
  return held.length === edges.length ? edges : held
}

/** Canvases show where their links lead. */
function settleLinks(nodes: FlowNode[], edges: FlowEdge[]): FlowNode[] {
  if (!nodes.some(({ type }) => type === OutputNodeType.Canvas)) return nodes
  const { inoutMap } = buildRelationMaps({ nodes, edges })
  return nodes.map(node =>
    node.type === OutputNodeType.Canvas
      ? withData(node, { canvasInfo: fitArtboard(drawLinks(node.data.canvasInfo, inoutMap)) })
      : node,
  )
}

function settleSlots(node: FlowNode, linked: Set<string>): FlowNode {
  if (node.type === OutputNodeType.Image) {
    return withData(node, { form: settlePictures(node.data.form, linked) })
  }
  if (node.type === OutputNodeType.Video) {
    const { videoInfo } = node.data
    const frames = settleFrames(node.id, videoInfo.frames, linked)
    return frames === videoInfo.frames ? node : withData(node, { videoInfo: { ...videoInfo, frames } })
  }
  if (node.type === OutputNodeType.LongVideo) {
    const { mergeInfo } = node.data
    const seq = settleClips(node.id, mergeInfo.seq, linked)
    return seq === mergeInfo.seq ? node : withData(node, { mergeInfo: { ...mergeInfo, seq } })
  }
  return node
}

/** Without a line, the place of a picture waits for one of the creator's. */
function settlePictures(form: FormItem[], linked: Set<string>): FormItem[] {
  const isWrong = (item: FormItem) =>
    item.type === 'cnet' && !item.imgData && item.isLock === linked.has(item.id)
  return form.some(isWrong)
    ? form.map(item => (isWrong(item) ? { ...item, isLock: !item.isLock } : item))
    : form
}
