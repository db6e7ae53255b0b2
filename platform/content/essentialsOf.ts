/*
 * Reduces an app to a string, so that two apps can be compared with ===. Forms become lists of
 * traits through readItem, and workflows become their nodes plus their links, with the form of
 * each node read in the same way. What is not listed here makes no difference to the result.
 */
import type { FormItem } from '#/foundation/api/records/forms'
import type { FlowVertex } from '#/foundation/api/records/workflows'
import type { App } from '../keeping/World'
import { readForm, readGraph } from '../runs/formAnswers'

/** What two forms are told apart by, whoever wrote them down. */
function essentialsOf(items: FormItem[]): string {
  return JSON.stringify(items.map(readItem).filter(traits => traits !== undefined))
}

function readItem(item: FormItem): unknown[] | undefined {
  switch (item.type) {
    case 'description':
    case 'videoGen': {
      const text = item.type === 'description' ? item.text : item.prompt
      const inputs = (item.inputs ?? []).map(({ title, value, tags }) => [title, value, tags])
      // A description without text is left out, but an empty videoGen still counts.
      return text || item.type === 'videoGen' ? [item.type, text, inputs] : undefined
    }
    case 'cnet':
      return [item.type, item.imgData, item.isLock, item.position, item.cnets]
    case 'groupPhoto':
      return [item.type, item.imgData]
    case 'style':
      // With nothing selected, the first style stands for the choice, so both ways of writing it
      // down give the same string.
      return [item.type, item.selectId || item.ids[0]]
    case 'size':
      return [item.type, item.sizeId]
    default:
      return undefined
  }
}

/** What makes an app what it is: its form, or its nodes and how they are linked. */
export function essenceOf({ type, form, node }: Pick<App, 'type' | 'form' | 'node'>): string {
  if (type === 'form') return essentialsOf(readForm(form))
  const { vertexes, edges } = readGraph(node)
  // Links name nodes by their place in the list, not by id: one from the first node to the third
  // reads "0-2". Sorting makes the order of the links irrelevant, while the order of the nodes
  // still counts.
  const places = new Map(vertexes.map(({ id }, index) => [id, index]))
  const lines = edges.map(({ from, to }) => `${places.get(from)}-${places.get(to)}`)
  return JSON.stringify([vertexes.map(readNode), lines.sort()])
}

function readNode({ type, isFinal, form, llmInfo, videoInfo, mergeInfo, canvasInfo }: FlowVertex): unknown[] {
  const outputs = llmInfo?.outputConfig.map(({ title, description }) => [title, description])
  // Missing and empty choices both end up as '', so they do not tell two nodes apart.
  const film = [
    videoInfo?.duration,
    videoInfo?.selectAudioId || mergeInfo?.selectAudioId,
    videoInfo?.action?.selectId,
  ]
  const words = [llmInfo?.prompt?.text, videoInfo?.prompt?.text, canvasInfo?.canvasJson]
  return [
    type,
    Boolean(isFinal),
    essentialsOf(readForm(form)),
    outputs,
    film.map(choice => choice || ''),
    words,
  ]
}
