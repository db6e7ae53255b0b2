import type { CanvasInfo } from '#/domain/canvases/model/Drawing'
import type { FormItem } from '#/domain/forms/model/FormItem'
import type { ActionTemplate, AudioTemplate } from '#/foundation/api/records/forms'
import type { FlowPort, FlowVertex } from '#/foundation/api/records/workflows'
import type { FlowNodeType } from './nodeTypes'

/** A workflow while it is edited: plain data, replaced and never changed in place. */
export interface FlowGraph {
  nodes: FlowNode[]
  edges: FlowEdge[]
}

export type FlowNode = { [T in FlowNodeType]: FlowNodeOf<T> }[FlowNodeType]

/** A node of one type: `FlowNodeOf<'2010'>`. */
export interface FlowNodeOf<T extends FlowNodeType> {
  id: string
  type: T
  position: Position
  /** The share of its row that an input node has. */
  width: number
  data: NodeBase & { type: T } & NodeSettings[T]
}

export type Position = { x: number; y: number }

export interface FlowEdge {
  id: string
  source: string
  sourceHandle: string
  target: string
  targetHandle: string
  type: 'custom'
}

type NodeBase = {
  id: string
  title: string
  /** Colour names by output port. */
  colors: Record<string, string>
  /**
   * Both follow from the settings: `settle` sees to it. Only the files of a canvas's own pictures stand nowhere else: whoever
   * draws one adds its input.
   */
  input: FlowPort[]
  output: FlowPort[]
}

/** What a creator sets, by the type of the node. */
interface NodeSettings {
  '1010': Record<never, never>
  '1020': {
    /** Suggestions for who fills it in. */
    exampleList?: string[]
  }
  '2010': Final & { form: FormItem[] }
  '2020': Final & { llmInfo: LlmInfo }
  '2040': Final & { canvasInfo: CanvasInfo }
  '2050': Final & { videoInfo: VideoInfo }
  '2060': Final & { mergeInfo: MergeInfo }
}

/** The node whose result is the app's result; one at most. */
type Final = { isFinal?: boolean }

type Saved<Field extends keyof FlowVertex> = NonNullable<FlowVertex[Field]>

export type FlowPrompt = NonNullable<Saved<'llmInfo'>['prompt']>
export type LlmInfo = Omit<Saved<'llmInfo'>, 'images'> & {
  images: (Saved<'llmInfo'>['images'][number] & { isUploading?: boolean })[]
}
/** With the records that it names by id, for display; they are not saved. */
export type VideoInfo = Saved<'videoInfo'> & { audios: Partial<AudioTemplate>[]; actions: ActionTemplate[] }
export type MergeInfo = Saved<'mergeInfo'> & { audios: Partial<AudioTemplate>[] }

/** A place for a picture or a film of another node. Free ones are there for the editor alone. */
export type Slot = Saved<'mergeInfo'>['seq'][number]
