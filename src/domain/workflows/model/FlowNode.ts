import { genUniqueId } from '#/domain/forms/model/genUniqueId'
import type { ActionTemplate, AudioTemplate } from '#/foundation/api/records/forms'
import type { FlowPort, FlowVertex, SavedFlowGraph } from '#/foundation/api/records/workflows'
import {
  type FlowDataType,
  type FlowNodeType,
  InputNodeType,
  invalidTypeError,
  OutputNodeType,
} from './nodeTypes'

export type FlowPortItem = FlowPort & { dataType: FlowDataType }
export type Position = { x: number; y: number }

type LlmInfo = NonNullable<FlowVertex['llmInfo']>
type CanvasInfo = NonNullable<FlowVertex['canvasInfo']>
/** With the records that it names by id, for display; they are not saved. */
export type VideoInfo = NonNullable<FlowVertex['videoInfo']> & {
  audios: AudioTemplate[]
  actions: ActionTemplate[]
}
export type MergeInfo = NonNullable<FlowVertex['mergeInfo']> & { audios: AudioTemplate[] }

export type FlowNodeData = {
  id: string
  type: FlowNodeType
  title: string
  /** Colour names by output port. */
  colors: Record<string, string>
  input: FlowPortItem[]
  output: FlowPortItem[]
  /** Suggestions of a text input. */
  exampleList?: string[]
  /** The node whose result is the app's result; one at most. */
  isFinal?: boolean
  /** Stored form of an image node. */
  form?: string
  llmInfo?: LlmInfo
  canvasInfo?: CanvasInfo
  videoInfo?: VideoInfo
  mergeInfo?: MergeInfo
}

export type FlowNode = {
  id: string
  type: FlowNodeType
  position: Position
  width?: number
  data: FlowNodeData
}

export type FlowEdge = {
  id: string
  source: string
  sourceHandle: string
  target: string
  targetHandle: string
  type: 'custom'
}

export type FlowGraph = { nodes: FlowNode[]; edges: FlowEdge[] }
export type SavedEdge = SavedFlowGraph['edges'][number]

const NEW_NODES: Record<FlowNodeType, () => Pick<FlowNodeData, 'title'> & Partial<FlowNodeData>> = {
  [InputNodeType.Image]: () => ({ title: 'InputImage' }),
  [InputNodeType.Text]: () => ({ title: 'InputText' }),
  [OutputNodeType.Image]: () => ({ title: 'OutputImage', isFinal: false, form: '' }),
  [OutputNodeType.Text]: () => ({
    title: 'OutputText',
    isFinal: false,
    llmInfo: { prompt: null, images: [], outputConfig: [] },
  }),
  [OutputNodeType.Canvas]: () => ({
    title: 'OutputCanvas',
    isFinal: false,
    canvasInfo: { size: { w: 1024, h: 1024 }, canvasJson: '{}' },
  }),
  [OutputNodeType.Video]: () => ({
    title: 'OutputVideo',
    isFinal: false,
    videoInfo: {
      prompt: null,
      selectAudioId: '',
      useAi: true,
      duration: '5',
      frames: [],
      audios: [],
      action: { selectId: null },
      actions: [],
    },
  }),
  [OutputNodeType.LongVideo]: () => ({
    title: 'Output Long Video',
    isFinal: false,
    mergeInfo: { selectAudioId: '', seq: [], audios: [] },
  }),
}

/** A node of the graph; fields given here go over those of a new one. */
export function createFlowNode(
  type: FlowNodeType,
  fields: Partial<FlowNodeData> = {},
  layout: Partial<Pick<FlowNode, 'position' | 'width'>> = {},
): FlowNode {
  if (!Object.hasOwn(NEW_NODES, type)) throw invalidTypeError(type)
  const data = { id: genUniqueId(), colors: {}, input: [], output: [], ...NEW_NODES[type](), ...fields, type }
  return { id: data.id, position: { x: 0, y: 0 }, ...layout, type, data }
}
