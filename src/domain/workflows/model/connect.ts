import { changeItem } from '#/domain/forms/model/changeItems'
import { createFormItem } from '#/domain/forms/model/createFormItem'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { genUniqueId } from '#/domain/forms/model/genUniqueId'
import type { FlowPort } from '#/foundation/api/records/workflows'
import { addLinkElement, createLinkId } from './addLinkElement'
import { createLlmImage, createPrompt } from './createFlowNode'
import type { FlowEdge, FlowGraph, FlowNode, FlowPrompt } from './FlowNode'
import { leadDown } from './leadDown'
import { nextNumber } from './nextNumber'
import { OutputNodeType, PortType } from './nodeTypes'
import { buildAdjacency, findReached, indexFlowNodes } from './reach'
import { settle, withData } from './settle'

/** From an output to an input, or to the place where a node gets a new one. */
export type Connection = Pick<FlowEdge, 'source' | 'sourceHandle' | 'target' | 'targetHandle'>

export const placeholderPortId = (nodeId: string) => `dummy-${nodeId}`

/** So many inputs of a kind may a node have. Films have as many places as there are. */
const INPUT_LIMITS: Partial<Record<FlowNode['type'], Partial<Record<FlowPort['type'], number>>>> = {
  [OutputNodeType.Image]: { [PortType.Image]: 4, [PortType.Text]: 10 },
  [OutputNodeType.Text]: { [PortType.Image]: 1, [PortType.Text]: 10 },
  [OutputNodeType.Canvas]: { [PortType.Image]: 4, [PortType.Text]: 10 },
  [OutputNodeType.Video]: { [PortType.Text]: 10 },
}

interface Plan {
  target: FlowNode
  type: FlowPort['type']
  /** What the source is called, and its colour. */
  title: string
  color?: string
  /** Without one, the target gets a new port. */
  port?: string
}

/**
 * Whether two ports may be joined. `movedId` names a line that would leave its place for it. Asked while a line is drawn, so
 * that one sees before the drop where it fits.
 */
export const canConnect = (graph: FlowGraph, connection: Connection, movedId?: string): boolean =>
  planConnection(graph, connection, movedId) !== undefined

/** The graph with one more line, or with a line in another place. Nothing where it isn't allowed. */
export function connect(graph: FlowGraph, connection: Connection, movedId?: string): FlowGraph | undefined {
  const plan = planConnection(graph, connection, movedId)
  if (!plan) return undefined
  const { port = createPortId(plan) } = plan
  const changed = plan.port ? takeFromLine(plan.target, port) : addInput(plan, port)
  const edge: FlowEdge = { ...connection, targetHandle: port, id: movedId ?? genUniqueId(), type: 'custom' }
  const isMoved = graph.edges.some(({ id }) => id === movedId)
  const joined = settle({
    nodes: graph.nodes.map(node => (node === plan.target ? changed : node)),
    edges: isMoved ? graph.edges.map(other => (other.id === movedId ? edge : other)) : [...graph.edges, edge],
  })
  return leadDown(joined, plan.target.id)
}

/** The graph without these lines. */
export function disconnect(graph: FlowGraph, edgeIds: string[]): FlowGraph {
  const edges = graph.edges.filter(({ id }) => !edgeIds.includes(id))
  return edges.length === graph.edges.length ? graph : settle({ ...graph, edges })
}

function planConnection(graph: FlowGraph, connection: Connection, movedId?: string): Plan | undefined {
  const { nodeMap } = indexFlowNodes(graph.nodes)
  const [source, target] = [nodeMap.get(connection.source), nodeMap.get(connection.target)]
  const output = source?.data.output.find(({ id }) => id === connection.sourceHandle)
  if (!source || !target || !output || source === target) return undefined
  if ('isFinal' in source.data && source.data.isFinal) return undefined
  const edges = graph.edges.filter(({ id }) => id !== movedId)
  if (findReached(target, buildAdjacency(edges, nodeMap)).has(source)) return undefined

  const { type } = output
  const plan = {
    target,
    type,
    title: output.title || source.data.title,
    color: source.data.colors[output.id],
  }
  const linked = new Set(edges.map(({ targetHandle }) => targetHandle))
  const isFree = (port: FlowPort) => port.type === type && !linked.has(port.id)
  if (connection.targetHandle !== placeholderPortId(target.id)) {
    const port = target.data.input.find(({ id }) => id === connection.targetHandle)
    const takesLine = port && isFree(port) && (isOpen(port) || target.type !== OutputNodeType.Canvas)
    return takesLine ? { ...plan, port: port.id } : undefined
  }
  const port = target.data.input.find(input => isFree(input) && isOpen(input))
  if (port) return { ...plan, port: port.id }
  return hasRoom(target, type) ? plan : undefined
}

/** Nothing of its own stands there. */
const isOpen = ({ imageUrl, path, text }: FlowPort) => !imageUrl && !path && !text

/** Whether a node may have one more input of this kind. On a canvas, only links count: the rest is drawn there. */
export function hasRoom({ type, data }: FlowNode, kind: FlowPort['type']): boolean {
  if (type === OutputNodeType.Video && data.videoInfo.action?.selectId) return false
  if (type === OutputNodeType.Canvas && typeof data.canvasInfo.drawing === 'string') return false
  const counted = data.input.filter(
    port => port.type === kind && (type !== OutputNodeType.Canvas || isOpen(port)),
  )
  return counted.length < (INPUT_LIMITS[type]?.[kind] ?? 0)
}

const createPortId = ({ target, type }: Plan): string =>
  target.type === OutputNodeType.Canvas ? createLinkId(type) : genUniqueId()

/** A node's settings with one more input, which its ports will follow. */
function addInput({ target, type, title, color = '' }: Plan, id: string): FlowNode {
  switch (target.type) {
    case OutputNodeType.Image:
      return withData(target, { form: addFormInput(target.data.form, type, { id, color }) })
    case OutputNodeType.Text: {
      const { llmInfo } = target.data
      return withData(target, {
        llmInfo:
          type === PortType.Image
            ? { ...llmInfo, images: [...llmInfo.images, createLlmImage(id)] }
            : { ...llmInfo, prompt: addPromptInput(llmInfo.prompt, { id, color }) },
      })
    }
    case OutputNodeType.Video: {
      const { videoInfo } = target.data
      const prompt = addPromptInput(videoInfo.prompt, { id, color })
      return withData(target, { videoInfo: { ...videoInfo, prompt } })
    }
    case OutputNodeType.Canvas:
      return withData(target, { canvasInfo: addLinkElement(target.data.canvasInfo, { id, type, title }) })
    default:
      return target
  }
}

type NewInput = { id: string; color: string }

function addFormInput(form: FormItem[], type: FlowPort['type'], { id, color }: NewInput): FormItem[] {
  if (type === PortType.Image) return [...form, { ...createFormItem('cnet'), id, version: 2 }]
  const item = form.find(({ type }) => type === 'description')
  const description = item?.type === 'description' ? item : createFormItem('description')
  const { inputs } = description
  const title = nameInput(inputs)
  const input = { id, color, title, description: '', userValue: '', value: '', tags: [''] }
  const changed: FormItem = {
    ...description,
    text: `${description.text}\${${id}}`,
    inputs: [...inputs, { ...input, inputType: 0, allowCustomOption: false }],
  }
  return item ? form.map(other => (other === item ? changed : other)) : [...form, changed]
}

function addPromptInput(prompt: FlowPrompt | null, { id, color }: NewInput): FlowPrompt {
  const { inputs, text, ...others } = prompt ?? createPrompt()
  return { ...others, text: `${text}\${${id}}`, inputs: [...inputs, { id, color, title: nameInput(inputs) }] }
}

const nameInput = (inputs: { title: string }[]) =>
  `input ${nextNumber(
    'input ',
    inputs.map(({ title }) => title),
  )}`

/** The line takes the place of a picture that was set there. What is taken from the picture stays. */
function takeFromLine(node: FlowNode, port: string): FlowNode {
  if (node.type === OutputNodeType.Text) {
    const { llmInfo } = node.data
    const images = llmInfo.images.map(image =>
      image.id === port && image.imageUrl ? { ...image, imageUrl: '', path: '' } : image,
    )
    return withData(node, { llmInfo: { ...llmInfo, images } })
  }
  if (node.type !== OutputNodeType.Image) return node
  const { form } = node.data
  const isHeld = form.some(item => item.id === port && item.type === 'cnet' && item.imgData)
  return isHeld ? withData(node, { form: changeItem(form, { id: port, imgData: '', path: '' }) }) : node
}
