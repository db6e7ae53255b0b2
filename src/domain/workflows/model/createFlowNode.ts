/*
 * Builds new workflow nodes with everything their type needs before they join a graph. One id runs
 * through the node, its data, its output port and, for an AI text node, the first entry of its
 * output settings. The factories for prompts, forms and media settings make fresh objects on each
 * call, so nodes don't share their lists. Position and width stay zero here, for the layout to
 * fill in.
 */
import { CANVAS_SIZES } from '#/domain/canvases/model/canvasSizes'
import type { CanvasInfo } from '#/domain/canvases/model/Drawing'
import { addDefaultFormItems, PICTURE_TYPES } from '#/domain/forms/model/addDefaultFormItems'
import { createDefaultStyle } from '#/domain/forms/model/createDefaultStyle'
import { createFormItem } from '#/domain/forms/model/createFormItem'
import { type FormItem, findItem } from '#/domain/forms/model/FormItem'
import { genUniqueId } from '#/domain/forms/model/genUniqueId'
import { settings } from '#/foundation/config/settings'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { parseJson } from '#/foundation/util/parseJson'
import { createPort } from './createPort'
import type { FlowNode, FlowNodeOf, FlowPrompt, LlmInfo, MergeInfo, VideoInfo } from './FlowNode'
import { nextNumber } from './nextNumber'
import {
  type FlowNodeType,
  InputNodeType,
  invalidTypeError,
  isInputNodeType,
  OUTPUT_TYPES,
  OutputNodeType,
  outputPortId,
} from './nodeTypes'

export const DEFAULT_NODE_NAMES: Record<FlowNodeType, TextKey> = {
  [InputNodeType.Image]: 'Workflow_NodeName_ImageInput',
  [InputNodeType.Text]: 'Workflow_NodeName_TextInput',
  [OutputNodeType.Image]: 'Workflow_NodeName_ImageOutput',
  [OutputNodeType.Text]: 'Workflow_NodeName_TextOutput',
  [OutputNodeType.Canvas]: 'Workflow_NodeName_Canvas',
  [OutputNodeType.Video]: 'Node_Video_Entrance',
  [OutputNodeType.LongVideo]: 'Workflow_Video_Stitcher',
}

/** A new node as one of these. Its inputs and colours come when the graph is settled. */
export function createFlowNode(type: FlowNodeType, nodes: FlowNode[] = []): FlowNode {
  // Own keys only: an inherited name such as "toString" would pass a check with `in`, and is
  // refused here.
  if (!Object.hasOwn(DEFAULT_NODE_NAMES, type)) throw invalidTypeError(type)
  const id = genUniqueId()
  const name = i18n.get(DEFAULT_NODE_NAMES[type])
  // Only titles of nodes of the same type are counted, and gaps stay open: after numbers 1 and 4
  // comes 5. Spreading `false` adds nothing, so input nodes have no `isFinal` at all.
  const data = {
    id,
    type,
    title: `${name}${nextNumber(
      name,
      nodes.filter(node => node.type === type).map(({ data }) => data.title),
    )}`,
    ...(!isInputNodeType(type) && { isFinal: false }),
    ...createSettings(type, id),
    output: [createPort(OUTPUT_TYPES[type], outputPortId(id))],
    input: [],
    colors: {},
  }
  return { id, type, position: { x: 0, y: 0 }, width: 0, data } as FlowNodeOf<FlowNodeType> as FlowNode
}

function createSettings(type: FlowNodeType, id: string) {
  switch (type) {
    case OutputNodeType.Image:
      return { form: createImageForm() }
    case OutputNodeType.Text:
      return { llmInfo: createLlmInfo(id) }
    case OutputNodeType.Canvas:
      return { canvasInfo: createCanvasInfo() }
    case OutputNodeType.Video:
      return { videoInfo: createVideoInfo() }
    case OutputNodeType.LongVideo:
      return { mergeInfo: createMergeInfo() }
    default:
      return {}
  }
}

const createImageForm = (): FormItem[] => [
  ...completeImageForm([]),
  { ...createFormItem('meta'), version: 2 },
]

/** The same form if it has a style, a size and the face setting, as every picture does. */
export function completeImageForm(form: FormItem[]): FormItem[] {
  // The style comes first, as the defaults are then added to a form that has one.
  const styled = findItem(form, 'style') ? form : [...form, createDefaultStyle(settings.workflowStyle)]
  const complete = addDefaultFormItems(styled, PICTURE_TYPES)
  // Additions show in the length. Without them the caller gets its own array back, and can tell by
  // identity that nothing changed.
  return complete.length > form.length ? complete : form
}

export const createPrompt = (): FlowPrompt => ({ id: genUniqueId(), text: '', inputs: [] })

/**
 * The first output takes the id that `createFlowNode` gives the port of the same node. With
 * another id, the settings and the port would no longer match.
 */
export const createLlmInfo = (nodeId: string): LlmInfo => ({
  prompt: createPrompt(),
  images: [],
  outputConfig: [createLlmOutputConfig([], outputPortId(nodeId))],
})

/** One more text that an AI text node answers with. */
export function createLlmOutputConfig(
  others: LlmInfo['outputConfig'],
  id = outputPortId(genUniqueId()),
): LlmInfo['outputConfig'][number] {
  // The space belongs to the name, since `nextNumber` accepts nothing but digits after it. Without
  // it, " 2" would not count, and each output would get number 1. With it, titles ending in 1 and
  // 3 lead to 4.
  const name = `${i18n.get('Workflow_NodeDetail_LLM_Output')} `
  const number = nextNumber(
    name,
    others.map(({ title }) => title),
  )
  return { id, title: `${name}${number}`, description: '' }
}

/** A picture that an AI text node is asked about. */
export const createLlmImage = (id = genUniqueId()): LlmInfo['images'][number] => ({
  id,
  path: '',
  imageUrl: '',
  title: 'image',
})

export const createCanvasInfo = (): CanvasInfo => ({ size: CANVAS_SIZES[1], drawing: {} })

export const createVideoInfo = (): VideoInfo => ({
  prompt: createPrompt(),
  selectAudioId: '',
  useAi: true,
  duration: '5',
  frames: [],
  audios: [],
  action: { selectId: null },
  actions: [],
})

export function createMergeInfo(): MergeInfo {
  // A default sound that parses to nothing leaves the list empty and the selection ''. Otherwise
  // the sound is both listed and selected, so the selected id is found in `audios`.
  const sound = parseJson<MergeInfo['audios'][number]>(settings.defaultSound) || undefined
  return { selectAudioId: sound?.id ?? '', seq: [], audios: sound ? [sound] : [] }
}
