/*
 * Stands between stored forms and the runs made from them. `answerForm` and `answerGraph` turn
 * plain answers into run parameters, matching them by order; `readFormRun` goes the other way and
 * joins parameters with the creator's form into wishes for a picture or film, matching them by id.
 * The order of the items therefore matters when a form is filled, and their ids when it is read.
 * Stored forms and graphs that cannot be parsed count as empty instead of failing.
 */
import type { Id, Path } from '#/foundation/api/records/common'
import type { CnetSetting, FormItem, SizeId } from '#/foundation/api/records/forms'
import type { GenerateParams, NodeParams } from '#/foundation/api/records/runs'
import type { SavedFlowGraph } from '#/foundation/api/records/workflows'
import { toEnglishPrompt } from '../content/phrases'
import type { Control, Sketch } from '../pictures/Sketch'

export const SIZES: Record<SizeId, { width: number; height: number }> = {
  1: { width: 1024, height: 1024 },
  2: { width: 768, height: 1024 },
  3: { width: 512, height: 1024 },
  4: { width: 1024, height: 768 },
  5: { width: 1024, height: 512 },
  6: { width: 1024, height: 576 },
  7: { width: 576, height: 1024 },
}

function isSizeId(value: unknown): value is SizeId {
  // `hasOwn` keeps inherited names such as 'constructor' from passing as sizes. The number 1 is
  // refused, the text '1' is not.
  return typeof value === 'string' && Object.hasOwn(SIZES, value)
}

/** Reads a stored form; a damaged one has no items. */
export function readForm(form: string | undefined): FormItem[] {
  try {
    // Parsing an empty text throws, so a missing form ends in the catch as a damaged one does.
    const items: unknown = JSON.parse(form ?? '')
    return Array.isArray(items) ? items : []
  } catch {
    return []
  }
}

export function readGraph(node: string | undefined): SavedFlowGraph {
  try {
    const graph = JSON.parse(node ?? '')
    return Array.isArray(graph?.vertexes)
      ? { vertexes: graph.vertexes, edges: graph.edges ?? [] }
      : EMPTY_GRAPH
  } catch {
    return EMPTY_GRAPH
  }
}

/**
 * One object stands for every unreadable graph, so callers must not change it.
 */
const EMPTY_GRAPH: SavedFlowGraph = { vertexes: [], edges: [] }

type FilledFile = {
  name: string
  folder: string
  cover: { name: string; folder: string }
  /**
   * A function, so that an avatar is looked up only when a `digital` item asks for one.
   */
  findAvatar: () => Id
}

/**
 * Turns answers in the order of the form into run parameters: one text for every variable, one file for every
 * open picture, video or avatar, one text for open word art.
 */
export function answerForm(
  items: FormItem[],
  answers: string[],
  findFile: (name: string) => FilledFile,
): Omit<GenerateParams, 'appId' | 'versionId'> {
  // Answers are taken off the front one by one; the copy leaves the caller's list whole.
  const rest = [...answers]
  const params: GenerateParams = { cnet: [], description: [] }
  for (const item of items) {
    if (item.type === 'description' || item.type === 'videoGen') {
      const inputs = item.inputs ?? []
      // A locked text still takes answers for its variables. Without variables it takes none, and
      // using one up here would shift all later answers.
      if (!inputs.length && item.isLock) continue
      // Two variables take two answers under their own ids; a text without variables takes one
      // under the id of the item.
      const ids = inputs.length ? inputs.map(input => input.id) : [item.id]
      for (const id of ids) params.description.push({ id, value: rest.shift() ?? '' })
    } else if (item.type === 'groupPhoto') {
      // Stands before the test of `isLock`: the group photo comes from the form and uses up no
      // answer.
      params.groupPhoto = { id: item.id, imageUrl: item.imgData, path: item.path }
    } else if (item.isLock) {
    } else if (item.type === 'cnet' && !item.refIds.length && rest.length) {
      // Pictures with `refIds` take no answer, and once the answers run out, further pictures are
      // left out.
      const file = findFile(rest.shift() ?? '')
      const position = item.position === undefined ? {} : { position: item.position }
      params.cnet.push({ id: item.id, imageUrl: file.name, path: file.folder, ...position })
    } else if (item.type === 'digital') {
      params.digitalAvatarId = findFile(rest.shift() ?? '').findAvatar()
    } else if (item.type === 'video') {
      const { name, folder, cover } = findFile(rest.shift() ?? '')
      const media = { mediaUrl: name, mediaPath: folder, imageUrl: cover.name, imagePath: cover.folder }
      params.video = [{ id: item.id, ...media }]
    } else if (item.type === 'wordArt') {
      const { artType, visibility, family } = item
      params.artisticWord = {
        id: item.id,
        imageUrl: '',
        artType,
        visibility,
        family,
        text: rest.shift() ?? '',
      }
    }
  }
  return params
}

/** The same for a workflow: one answer per input node. */
export function answerGraph(
  graph: SavedFlowGraph,
  answers: string[],
  findFile: (name: string) => FilledFile,
): NodeParams['nodeParam'] {
  return graph.vertexes
    .filter(node => node.type === '1010' || node.type === '1020')
    .map((node, index) => {
      // The index counts input nodes only, as the others are filtered out first: with inputs at
      // the first and third vertex, `answers[1]` belongs to the third.
      const answer = answers[index] ?? ''
      if (node.type === '1020') return { id: node.id, param: JSON.stringify({ text: answer }) }
      const { name, folder } = findFile(answer)
      return { id: node.id, param: JSON.stringify({ imageUrl: name, path: folder }) }
    })
}

export type RunWishes = Pick<
  Sketch,
  'controls' | 'hasClearFaces' | 'swaps' | 'lettering' | 'writing' | 'print'
> & {
  prompt: string
  styleId: Id | ''
  sizeId: SizeId
  /**
   * The group photo comes first, then the pictures in the order of the form, then avatar and video
   * cover.
   */
  inputs: Path[]
  /** Of a film: what is to be seen, and how it moves. */
  film?: { scene: string; moves: string }
}

/** What a run of a form app asks for: the creator's fixed parts together with the answers. */
export function readFormRun(appId: Id, items: FormItem[], params: GenerateParams): RunWishes {
  // Ids become strings here, so that a numeric id in a run still finds its item.
  const values = new Map(
    listOf(params.description).map(({ id, value }) => [String(id), toEnglishPrompt(String(value ?? ''))]),
  )
  const texts: string[] = []
  const film = { scene: '', moves: '' }
  const inputs: Path[] = []
  // `inputs` is the very array filled below. Size '1' and the empty style remain if the form has
  // no item for them.
  const wishes: RunWishes = { prompt: '', styleId: '', sizeId: '1', inputs }
  const given = new Map(listOf(params.cnet).map(picture => [String(picture.id), picture]))
  const formFolder = `assets/application/app_${appId}/form/`
  const group = items.find(item => item.type === 'groupPhoto')
  // Looked up before the loop, since a face picture may stand before the group photo in the form.
  const faceBoxes = group?.type === 'groupPhoto' ? group.maskBox : []
  for (const item of items) {
    if (item.type === 'description' || item.type === 'videoGen') {
      const text = item.type === 'description' ? item.text : item.prompt
      // An answer under the item's own id replaces the creator's text; the variables are then
      // filled in whichever was taken.
      const filled = fillText(values.get(item.id) ?? toEnglishPrompt(text ?? ''), item.inputs ?? [], values)
      texts.push(filled)
      film[item.type === 'description' ? 'scene' : 'moves'] = filled
    } else if (item.type === 'cnet') {
      // A locked item keeps the creator's picture, whatever the run sends under its id.
      const picture = item.isLock ? { imageUrl: item.imgData, path: item.path } : given.get(item.id)
      if (!picture?.imageUrl) continue
      const photo = `${picture.path || formFolder}${picture.imageUrl}`
      inputs.push(photo)
      const control = readControl(item.cnets)
      // Controls are kept by path, so for a photo used twice the later control wins.
      if (control) wishes.controls = { ...wishes.controls, [photo]: control }
      // Compared with undefined because 0 is a valid position, that of the first box.
      const box = item.position === undefined ? undefined : faceBoxes[item.position]
      if (box) wishes.swaps = [...(wishes.swaps ?? []), { photo, box }]
    } else if (item.type === 'groupPhoto') {
      if (item.imgData) inputs.unshift(`${item.path || formFolder}${item.imgData}`)
    } else if (item.type === 'wordArt') {
      const text = item.isLock ? item.text : (params.artisticWord?.text ?? '')
      texts.push(text)
      const isHidden = item.artType === HIDDEN_WORD
      if (text) wishes.writing = { text, family: item.family, isHidden, ...readPlace(item.canvasInfo) }
      const { imageUrl, path } = params.artisticWord ?? {}
      if (imageUrl)
        wishes.lettering = {
          word: `${path || formFolder}${imageUrl}`,
          isHidden: item.artType === HIDDEN_WORD,
        }
    } else if (item.type === 'style') {
      // Empty texts fall through as well: first the run's style unless locked, then the creator's
      // choice, then the first on offer.
      wishes.styleId = (!item.isLock && params.styleId) || item.selectId || item.ids[0] || ''
    } else if (item.type === 'size') {
      const chosen = item.isLock ? item.sizeId : params.size?.sizeId
      // A size that SIZES does not know, such as '9', gives way to the one in the form.
      wishes.sizeId = isSizeId(chosen) ? chosen : item.sizeId
    }
    if (item.type === 'others') wishes.hasClearFaces = item.faceOptimization === 'true'
    // The object is shared and goes on filling, so scene and moves may come in either order.
    if (FILM_ITEMS.has(item.type)) wishes.film = film
    if (item.type === 'animate') film.moves = item.prompt
  }
  if (params.digitalAvatarId)
    inputs.push(`assets/digital_avatar/origin/cover_image/${params.digitalAvatarId}`)
  const [video] = listOf(params.video)
  if (video?.imageUrl)
    inputs.push(`${video.imagePath || video.path || 'assets/application/form/'}${video.imageUrl}`)
  // Empty texts would leave stray separators: 'a cat', '' and 'at night' give 'a cat; at night'.
  wishes.prompt = texts.filter(Boolean).join('; ')
  return wishes
}

/** What the kinds of control take from a picture, by their ids. */
const CONTROLS: Record<string, Control['kind'] | undefined> = {
  ...{ 1: 'whole', 26: 'whole' },
  ...{ 18: 'person', 21: 'person', 27: 'person', 28: 'person' },
  ...{ 2: 'layout', 9: 'layout', 29: 'layout', 30: 'layout' },
  ...{ 5: 'pose', 31: 'pose' },
  ...{ 7: 'colours', 19: 'colours' },
}

/** Of several, the one that asks for most of the picture counts. */
const BY_WEIGHT: Control['kind'][] = ['whole', 'person', 'layout', 'pose', 'colours']

function readControl(settings: CnetSetting[]): Control | undefined {
  // Unknown and disabled kinds drop out before sorting, so they cannot win: ids 5 and 2 give
  // 'layout', as it stands before 'pose'. A strength that is missing, unreadable or 0 becomes 5.
  // With nothing left the result is undefined.
  return listOf(settings)
    .flatMap(({ cnetId, strength, disabled }) => {
      const kind = CONTROLS[cnetId]
      return kind && !disabled ? [{ kind, strength: Number(strength) || 5 }] : []
    })
    .toSorted((a, b) => BY_WEIGHT.indexOf(a.kind) - BY_WEIGHT.indexOf(b.kind))
    .at(0)
}

const HIDDEN_WORD = 1
/** Side of the frame in which word art is placed. */
const FRAME = 223

/** How high the creator put the word, and how much it is turned. */
function readPlace(canvasInfo: string): { height?: number; turn?: number } {
  try {
    const { y, height, angle } = JSON.parse(canvasInfo)
    // The middle of the word as a share of the frame: y 100 and height 23 give 111.5 / 223 = 0.5.
    // Unreadable numbers leave the height open and the turn at 0.
    return { height: (Number(y) + Number(height) / 2) / FRAME || undefined, turn: Number(angle) || 0 }
  } catch {
    return {}
  }
}

const FILM_ITEMS = new Set<FormItem['type']>(['videoGen', 'animate', 'faceSwap'])

/** What stands behind a speech bubble would be said in it. */
const BEHIND_BUBBLE = /, (speech bubble: \$\{[^}]+\}),\s(.+)$/

function fillText(
  text: string,
  inputs: { id: string; value: string }[],
  values: Map<string, string>,
): string {
  // The bubble moves first, while its placeholder is still there to be recognised: 'a cat, speech
  // bubble: ${a}, at sea' becomes 'a cat, at sea, speech bubble: ${a}'. Then each placeholder gets
  // its answer, even an empty one; only a missing answer brings in the creator's value.
  return inputs.reduce(
    (filled, { id, value }) => filled.replaceAll(`\${${id}}`, values.get(id) ?? toEnglishPrompt(value)),
    text.replace(BEHIND_BUBBLE, ', $2, $1'),
  )
}

/**
 * Run parameters may not have the shape their type promises: anything but a list counts as empty,
 * and entries that are no objects are dropped, so callers can take fields from each entry.
 */
function listOf<Item>(value: Item[] | undefined): Item[] {
  return Array.isArray(value) ? value.filter(item => item && typeof item === 'object') : []
}
