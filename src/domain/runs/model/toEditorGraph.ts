/*
 * Builds what the workflow editors need from the saved text of a graph. The text is parsed once;
 * the nodes read from it feed maps keyed by node id, one for each kind of output, while the run
 * form comes from the saved vertexes themselves. The form lookups turn stored ids of audios and
 * action templates into whole records.
 */
import { inputFormItems } from '#/domain/apps/model/appGraph'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { type FormLookups, parseForm } from '#/domain/forms/model/parseForm'
import type { FlowGraph, FlowNodeData, MergeInfo, VideoInfo } from '#/domain/workflows/model/FlowNode'
import { OutputNodeType } from '#/domain/workflows/model/nodeTypes'
import { type FlowSideData, parseSavedGraph, readSavedGraph } from '#/domain/workflows/model/savedGraph'
import { actionTemplateCoverUrl } from '#/foundation/media/assetUrls'
import { parseJsonArray } from '#/foundation/util/parseJson'

type EditorGraph = FlowGraph &
  Required<FlowSideData> & {
    /** Every colour in use, for the colour pool. */
    colorArray: string[]
    /** The run form of the input nodes. */
    consumeData: FormItem[]
  }

/** A workflow app as its editors show it. Throws for node and port types that this client doesn't know. */
export function toEditorGraph(node: string | undefined, { form }: { form: FormLookups }): EditorGraph {
  // Where the parser gives nothing, an empty graph takes its place, so the steps below need no
  // checks.
  const saved = parseSavedGraph(node) ?? { vertexes: [], edges: [] }
  const graph = readSavedGraph(saved)
  const data = graph.nodes.map(({ data }) => data)
  // A node whose reader returns undefined gets no key at all, so a lookup by its id finds nothing.
  const byId = <T>(type: OutputNodeType, read: (data: FlowNodeData) => T | undefined) =>
    Object.fromEntries(
      data
        .filter(node => node.type === type)
        .map(node => [node.id, read(node)] as const)
        .filter((entry): entry is [string, T] => entry[1] !== undefined),
    )
  return {
    ...graph,
    flowFormMap: byId(OutputNodeType.Image, node => (node.form ? parseForm(node.form, form) : undefined)),
    outputTextDataMap: byId(OutputNodeType.Text, node => node.llmInfo),
    outputVideoDataMap: byId(OutputNodeType.Video, node => node.videoInfo && fillVideo(node.videoInfo, form)),
    outputLongVideoDataMap: byId(
      OutputNodeType.LongVideo,
      node => node.mergeInfo && { ...node.mergeInfo, audios: findAudio(node.mergeInfo, form) },
    ),
    colorArray: data.flatMap(({ colors }) => Object.values(colors)),
    consumeData: inputFormItems(saved.vertexes),
  }
}

/**
 * The result is an empty list when the lookups hold no audios or none has the selected id.
 */
const findAudio = ({ selectAudioId }: VideoInfo | MergeInfo, { audioArr = [] }: FormLookups) =>
  audioArr.filter(({ id }) => id === selectAudioId)

/**
 * Returns a copy and leaves the saved info as it was. The template's prompt wins over the saved
 * text, even when it is empty, since ?? passes over only null and undefined.
 */
function fillVideo(info: VideoInfo, lookups: FormLookups): VideoInfo {
  // A template without a cover is passed over even if its id matches; the saved prompt then stays
  // and the actions are empty.
  const action = lookups.actionTemplateArr?.find(({ id, cover }) => cover && id === info.action?.selectId)
  // The cover is a JSON array kept as text, and its first entry alone is used.
  const [cover] = parseJsonArray<string>(action?.cover)
  return {
    ...info,
    prompt: info.prompt && { ...info.prompt, text: action?.prompt ?? info.prompt.text ?? '' },
    audios: findAudio(info, lookups),
    actions: action ? [{ ...action, cover: cover ? actionTemplateCoverUrl(cover) : '' }] : [],
  }
}
