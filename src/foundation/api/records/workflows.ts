// An app's workflow, and drawings in it.
import type { FileName, Folder, Id, Json } from './common'
import type { FormItem } from './forms'
import type { ItemRef } from './runs'

export type SavedFlowGraph = {
  vertexes: FlowVertex[]
  edges: { id: string; from: string; to: string; fromItem: string; toItem: string }[]
} // nodes, ports
export type FlowPort = {
  id: string /*main output: "out_" + node id*/
  type: '10' | '20' | '30' /*image, text, video*/
  title?: string
  text?: string
  imageUrl?: FileName
  path?: Folder
  position?: number
  cnetId?: string
}
type FlowPrompt = { id: string; text: string; inputs: { id: string; title: string; color: string }[] }
export type FlowVertex = {
  id: string
  title: string
  type: '1010' | '1020' | '2010' | '2020' | '2040' | '2050' | '2060' // image in, text in, image, LLM, canvas, video, stitcher
  isFinal?: boolean
  input: FlowPort[]
  output: FlowPort[]
  extra: Json<{
    position: { x: number; y: number }
    width: number
    exampleList?: string[]
    colors: Record<string, string>
  }>
  form?: Json<FormItem[]>
  canvasInfo?: { size: { w: number; h: number }; canvasJson: Json<CanvasNode> }
  llmInfo?: {
    prompt: FlowPrompt | null
    images: (ItemRef & { title: string })[]
    outputConfig: { id: string; title: string; description: string; defaultContent?: string }[]
  }
  videoInfo?: {
    prompt: FlowPrompt | null
    selectAudioId: Id | ''
    useAi: boolean
    duration: string /*"2"-"7"*/
    frames: ItemRef[]
    action: { selectId?: Id | null }
  }
  mergeInfo?: { selectAudioId: Id | ''; seq: ItemRef[] }
}
export type CanvasNode = { className: string; attrs: Record<string, unknown>; children?: CanvasNode[] } // root "Layer", first child the artboard "Vindral:background:rect"
export type CanvasTemplate = {
  id: Id
  name: string
  size: 1 | 2 | 3 | 4 | 5 /*1024x1024 768x1024 576x1024 1024x768 1024x576*/
  coverImage: FileName
  isFavored: boolean
  content?: Json<{ json: Json<CanvasNode>; input: FlowPort[] }>
}
