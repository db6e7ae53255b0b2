/*
 * Turns a saved workflow into the nodes and edges that the editor works on, the counterpart of
 * toSavedGraph. Every vertex goes through readVertex, which unpacks its extra, has readSettings
 * read the part that belongs to its type, and checks its ports. The lookups supply the audio and
 * motion templates, which the saved settings name only by id. An unknown type of node or port or
 * an unreadable form throws, and since nothing here catches that, no partial graph comes out.
 */
import type { CanvasInfo } from '#/domain/canvases/model/Drawing'
import { readDrawing } from '#/domain/canvases/model/readDrawing'
import { type FormLookups, readForm } from '#/domain/forms/model/parseForm'
import { readAction } from '#/domain/forms/model/readAction'
import type { AudioTemplate } from '#/foundation/api/records/forms'
import type { FlowPort, FlowVertex, SavedFlowGraph } from '#/foundation/api/records/workflows'
import { withText } from '#/foundation/util/storedText'
import {
  completeImageForm,
  createCanvasInfo,
  createLlmInfo,
  createMergeInfo,
  createVideoInfo,
} from './createFlowNode'
import type { FlowEdge, FlowGraph, FlowNode, VideoInfo } from './FlowNode'
import { InputNodeType, invalidTypeError, OutputNodeType, PortType } from './nodeTypes'
import { readExtra } from './savedGraph'

/**
 * A saved workflow, ready to be changed. Fails where it holds something that this client doesn't know or can't read: saved
 * over, it would be lost.
 */
export function toEditorGraph({ vertexes, edges }: SavedFlowGraph, lookups: FormLookups = {}): FlowGraph {
  return { nodes: vertexes.map(vertex => readVertex(vertex, lookups)), edges: edges.map(readEdge) }
}

function readVertex({ extra, ...vertex }: FlowVertex, lookups: FormLookups): FlowNode {
  const { id, type, input = [], output = [] } = vertex
  const { position, width, colors, exampleList } = readExtra(extra)
  // The order counts: what readSettings returns replaces the raw fields of the same name, such as
  // the text of a form. The id and type stay in data as well, because writeNode saves them from
  // there and not from the node.
  const data = {
    ...vertex,
    ...readSettings(vertex, lookups),
    input: input.map(checkPort),
    output: output.map(checkPort),
    colors,
    ...(exampleList && { exampleList }),
  }
  return { id, type, position, width, data } as FlowNode
}

function readSettings(vertex: Omit<FlowVertex, 'extra'>, lookups: FormLookups) {
  switch (vertex.type) {
    case InputNodeType.Image:
    case InputNodeType.Text:
      return {}
    case OutputNodeType.Image:
      return { form: readNodeForm(vertex.form ?? '', lookups) }
    case OutputNodeType.Text:
      return { llmInfo: vertex.llmInfo ?? createLlmInfo(vertex.id) }
    case OutputNodeType.Canvas:
      return { canvasInfo: vertex.canvasInfo ? readCanvas(vertex.canvasInfo) : createCanvasInfo() }
    case OutputNodeType.Video:
      return { videoInfo: readVideo(vertex.videoInfo, lookups) }
    case OutputNodeType.LongVideo: {
      const { mergeInfo = createMergeInfo() } = vertex
      return { mergeInfo: { ...mergeInfo, audios: findAudio(mergeInfo, lookups) } }
    }
    default:
      throw invalidTypeError(vertex.type)
  }
}

function readNodeForm(text: string, lookups: FormLookups) {
  const form = readForm(text, lookups)
  if (!form) throw new Error('The form of a node cannot be read')
  const complete = completeImageForm(form)
  // Getting the same object back means that nothing had to be added, so the form still matches its
  // text and keeps it. A completed form differs from that text and goes without.
  return complete === form ? withText(form, text) : complete
}

function readCanvas({ canvasJson, ...info }: NonNullable<FlowVertex['canvasInfo']>): CanvasInfo {
  return { ...info, drawing: readDrawing(canvasJson) }
}

/** A motion template brings its own words. */
function readVideo(info: FlowVertex['videoInfo'], lookups: FormLookups): VideoInfo {
  if (!info) return createVideoInfo()
  // A template without a cover counts as not found: actions is then empty and the saved prompt
  // stays. The words of a found one replace the saved text only where both prompts exist.
  const action = lookups.actionTemplateArr?.find(({ id, cover }) => cover && id === info.action?.selectId)
  return {
    ...info,
    ...(action?.prompt && info.prompt && { prompt: { ...info.prompt, text: action.prompt } }),
    audios: findAudio(info, lookups),
    actions: action ? [readAction(action)] : [],
  }
}

/**
 * An unknown id or missing lookups give an empty list and no error. The id itself stays in the
 * settings, so saving doesn't lose the choice.
 */
const findAudio = (
  { selectAudioId }: { selectAudioId: string },
  { audioArr = [] }: FormLookups,
): AudioTemplate[] => audioArr.filter(({ id }) => id === selectAudioId)

/**
 * Widened to string[], so that includes can be asked about any saved text.
 */
const PORT_TYPES: string[] = Object.values(PortType)

function checkPort(port: FlowPort): FlowPort {
  if (!PORT_TYPES.includes(port.type)) throw invalidTypeError('never')
  return port
}

/**
 * The type is there for the editor alone: writeEdge leaves it out again.
 */
const readEdge = ({ id, from, to, fromItem, toItem }: SavedFlowGraph['edges'][number]): FlowEdge => ({
  id,
  source: from,
  sourceHandle: fromItem,
  target: to,
  targetHandle: toItem,
  type: 'custom',
})
