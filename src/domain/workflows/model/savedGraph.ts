import type { FormItem } from '#/domain/forms/model/FormItem'
import { serializeForm } from '#/domain/forms/model/serializeForm'
import type { FlowPort, FlowVertex, SavedFlowGraph } from '#/foundation/api/records/workflows'
import { LogCategory, logger } from '#/foundation/log/logger'
import {
  createFlowNode,
  type FlowEdge,
  type FlowGraph,
  type FlowNode,
  type FlowNodeData,
  type FlowPortItem,
  type MergeInfo,
  type Position,
  type SavedEdge,
  type VideoInfo,
} from './FlowNode'
import { OutputNodeType, portDataType } from './nodeTypes'

const DEFAULT_WIDTH = 100
const SAVED_PORT_FIELDS = ['id', 'text', 'imageUrl', 'path', 'type', 'title', 'position', 'cnetId']

/** What the builder keeps beside the graph, by node id. */
export type FlowSideData = {
  flowFormMap?: Record<string, FormItem[]>
  outputTextDataMap?: Record<string, FlowVertex['llmInfo']>
  outputVideoDataMap?: Record<string, VideoInfo>
  outputLongVideoDataMap?: Record<string, MergeInfo>
}

type Extra = {
  position: Position
  width: number
  exampleList?: string[]
  colors: Record<string, string>
}

/**
 * The saved graph of an app: empty for a missing text, nothing for an unreadable one.
 * To show the app, an empty graph will do; to save it, it must not.
 */
export function parseSavedGraph(text?: string): SavedFlowGraph | undefined {
  if (!text) return { vertexes: [], edges: [] }
  try {
    const { vertexes = [], edges = [] }: Partial<SavedFlowGraph> = JSON.parse(text)
    if (Array.isArray(vertexes) && Array.isArray(edges)) return { vertexes, edges }
    throw new Error('The saved graph has no list of nodes')
  } catch (error) {
    logger.error(LogCategory.APP_BUILD_FLOW, 'The saved graph cannot be read', error)
  }
}

/** Throws for a node or port type that this client does not know. */
export function readSavedGraph({ vertexes, edges }: SavedFlowGraph): FlowGraph {
  return { nodes: vertexes.map(readVertex), edges: edges.map(readEdge) }
}

export function writeSavedGraph({ nodes, edges }: FlowGraph, sideData: FlowSideData = {}): SavedFlowGraph {
  return { vertexes: nodes.map(node => writeVertex(node, sideData)), edges: edges.map(writeEdge) }
}

/** Layout, colours and examples of a saved node; an unreadable text gives the defaults. */
export function readExtra(text?: string): Extra {
  const defaults: Extra = { position: { x: 0, y: 0 }, width: DEFAULT_WIDTH, colors: {} }
  try {
    return { ...defaults, ...JSON.parse(text || '{}') }
  } catch {
    return defaults
  }
}

function readVertex({ extra, input = [], output = [], ...vertex }: FlowVertex): FlowNode {
  const { position, width, colors, exampleList } = readExtra(extra)
  const { type, videoInfo, mergeInfo, ...fields } = vertex
  return createFlowNode(
    type,
    {
      ...fields,
      ...(videoInfo && { videoInfo: { ...videoInfo, audios: [], actions: [] } }),
      ...(mergeInfo && { mergeInfo: { ...mergeInfo, audios: [] } }),
      ...(exampleList && { exampleList }),
      colors,
      input: input.map(readPort),
      output: output.map(readPort),
    },
    { position, width },
  )
}

const readPort = (port: FlowPort): FlowPortItem => ({ ...port, dataType: portDataType(port) })

function readEdge({ id, from, to, fromItem, toItem }: SavedEdge): FlowEdge {
  return { id, source: from, target: to, sourceHandle: fromItem, targetHandle: toItem, type: 'custom' }
}

function writeEdge({ id, source, target, sourceHandle, targetHandle }: FlowEdge): SavedEdge {
  return { id, from: source, to: target, fromItem: sourceHandle ?? '', toItem: targetHandle ?? '' }
}

function writeVertex({ data, position, width }: FlowNode, sideData: FlowSideData): FlowVertex {
  const { id, title, type, isFinal, colors, exampleList } = data
  const [output, input] = toSavedPorts(data)
  return {
    id,
    title,
    type,
    ...(isFinal !== undefined && { isFinal }),
    ...writeSettings(data, sideData),
    output,
    input,
    extra: JSON.stringify({ position, width, ...(exampleList?.length && { exampleList }), colors }),
    ...writeTextAndMerge(data, sideData),
  }
}

function writeSettings({ id, type, ...data }: FlowNodeData, sideData: FlowSideData): Partial<FlowVertex> {
  if (type === OutputNodeType.Canvas) return { canvasInfo: data.canvasInfo }
  if (type === OutputNodeType.Image) {
    const items = sideData.flowFormMap?.[id]
    return { form: items?.length ? JSON.stringify(serializeForm(items).form) : data.form }
  }
  if (type !== OutputNodeType.Video) return {}
  const { audios, actions, ...videoInfo } = sideData.outputVideoDataMap?.[id] ?? data.videoInfo ?? {}
  return { videoInfo: videoInfo as FlowVertex['videoInfo'] }
}

/** Only the builder's own data count here: what a node came with is not saved again. */
function writeTextAndMerge({ id, type }: FlowNodeData, sideData: FlowSideData): Partial<FlowVertex> {
  const llmInfo = sideData.outputTextDataMap?.[id]
  if (type === OutputNodeType.Text && llmInfo) return { llmInfo }
  const merge = sideData.outputLongVideoDataMap?.[id]
  if (type !== OutputNodeType.LongVideo || !merge) return {}
  const { audios, ...mergeInfo } = merge
  return { mergeInfo }
}

/** A node's ports as they are saved: its outputs, then its inputs. */
export const toSavedPorts = ({ output, input }: Pick<FlowNodeData, 'output' | 'input'>) => [
  output.map(writePort),
  input.map(writePort),
]

function writePort(port: FlowPortItem): FlowPort {
  const fields = Object.entries(port).filter(
    ([key, value]) => SAVED_PORT_FIELDS.includes(key) && value !== undefined,
  )
  return Object.fromEntries(fields) as FlowPort
}
