/*
 * Turns the editor's graph back into the saved form, the counterpart of toEditorGraph. The targets
 * of all edges are gathered first, because only they tell whether an empty slot is in use. Then
 * writeNode writes each node, with writeSettings undoing what was read for its type and naming the
 * free slots, whose input ports have to go too.
 */
import { writeDrawing } from '#/domain/canvases/model/readDrawing'
import { serializeForm } from '#/domain/forms/model/serializeForm'
import type { FlowVertex, SavedFlowGraph } from '#/foundation/api/records/workflows'
import { textOf } from '#/foundation/util/storedText'
import type { FlowEdge, FlowGraph, FlowNode } from './FlowNode'
import { OutputNodeType } from './nodeTypes'
import { divideSlots } from './slots'

/** The graph as the server keeps and runs it: without what is there for its editor alone. */
export function toSavedGraph({ nodes, edges }: FlowGraph): SavedFlowGraph {
  const linked = new Set(edges.map(({ targetHandle }) => targetHandle))
  return { vertexes: nodes.map(node => writeNode(node, linked)), edges: edges.map(writeEdge) }
}

function writeNode(node: FlowNode, linked: Set<string>): FlowVertex {
  const { position, width, data } = node
  const { colors, exampleList, ...fields } = data as typeof data & { exampleList?: string[] }
  // For types without slots free is undefined, and all input ports are kept. For a film with
  // slot1_n linked and slot2_n empty and unlinked, free is ['slot2_n']: the frames keep only the
  // first, and the port slot2_n is dropped from input.
  const { free, ...settings } = writeSettings(node, linked)
  return {
    ...fields,
    ...settings,
    input: free ? data.input.filter(({ id }) => !free.includes(id)) : data.input,
    extra: JSON.stringify({ position, width, ...(exampleList?.length && { exampleList }), colors }),
  } as FlowVertex
}

/** With the ids of the free slots, which are not saved. */
function writeSettings(
  { type, data }: FlowNode,
  linked: Set<string>,
): Partial<FlowVertex> & { free?: string[] } {
  switch (type) {
    case OutputNodeType.Image:
      return { form: textOf(data.form, items => JSON.stringify(serializeForm(items).form)) }
    case OutputNodeType.Text: {
      const { llmInfo } = data
      // Whether a picture is still uploading matters only while editing.
      const images = llmInfo.images.map(({ isUploading: _, ...image }) => image)
      return { llmInfo: { ...llmInfo, images } }
    }
    case OutputNodeType.Canvas: {
      const { drawing, ...info } = data.canvasInfo
      return { canvasInfo: { ...info, canvasJson: writeDrawing(drawing) } }
    }
    case OutputNodeType.Video: {
      // Both lists were looked up by id on reading. The ids stay in videoInfo, so the lists can be
      // found again.
      const { audios: _, actions: __, ...videoInfo } = data.videoInfo
      const { used, free } = divideSlots(videoInfo.frames, linked)
      return { videoInfo: { ...videoInfo, frames: used }, free }
    }
    case OutputNodeType.LongVideo: {
      const { audios: _, ...mergeInfo } = data.mergeInfo
      const { used, free } = divideSlots(mergeInfo.seq, linked)
      return { mergeInfo: { ...mergeInfo, seq: used }, free }
    }
    default:
      return {}
  }
}

const writeEdge = ({
  id,
  source,
  target,
  sourceHandle,
  targetHandle,
}: FlowEdge): SavedFlowGraph['edges'][number] => ({
  id,
  from: source,
  to: target,
  fromItem: sourceHandle,
  toItem: targetHandle,
})
