import type { Path } from '#/foundation/api/records/common'
import type { SizeId } from '#/foundation/api/records/forms'
import type { GenerateParams, NodeParams } from '#/foundation/api/records/runs'
import type { TaskType } from '#/foundation/api/records/tasks'
import type { FlowVertex } from '#/foundation/api/records/workflows'
import { isRecord } from './Call'
import { findClip } from './clips/findClip'
import { CODE, Refusal } from './codes'
import { type RunWishes, readForm, readFormRun, readGraph, SIZES } from './formAnswers'
import { seedOf } from './ids'
import type { Platform } from './Platform'
import { pickLook } from './placeFiles'
import type { Order } from './tasks'
import type { App, Job, StoredContent } from './World'

const MAX_PARAM_LENGTH = 200_000
const MAX_TEXT_LENGTH = 10_000
/** The shape in which all films were recorded. */
const CLIP_SIZE: SizeId = '2'
const PARAM_FIELDS = [
  'appId',
  'versionId',
  'cnet',
  'description',
  'styleId',
  'size',
  'digitalAvatarId',
  'artisticWord',
  'videoSpecs',
  'video',
  'nodeParam',
]

/** Reads the body of a run into an order for a task. Only the texts and names in it count. */
export function orderRun(
  platform: Platform,
  app: App,
  body: Record<string, unknown>,
  { isTest = false } = {},
): Omit<Order, 'cost'> {
  const inputs = app.type === 'node' ? [body.nodeParam] : [body.cnet, body.description]
  if (!inputs.every(Array.isArray)) throw new Refusal(CODE.BAD_PARAMETER, 'This run lacks its inputs')
  const param: Record<string, unknown> = { appId: app.id, versionId: app.versionId }
  for (const name of PARAM_FIELDS)
    if (body[name] !== undefined && body[name] !== null) param[name] ??= body[name]
  if (JSON.stringify(param).length > MAX_PARAM_LENGTH)
    throw new Refusal(CODE.BAD_PARAMETER, 'This is more than one run can take')
  const texts = Array.isArray(param.description) ? param.description.filter(isRecord) : []
  if (texts.some(({ value }) => String(value ?? '').length > MAX_TEXT_LENGTH))
    throw new Refusal(CODE.BAD_PARAMETER, 'This text is too long')
  const folder = `assets/images/app_${app.id}/${app.versionId}/`
  const names = { appId: app.id, appVersionId: app.versionId, sourceType: 0 } as const
  if (app.type === 'node') {
    const { nodes, prompt, sizeId } = planGraph(platform, app, param as NodeParams)
    const result = nodes.find(({ isFinal }) => isFinal)?.result ?? {
      kind: 'picture',
      sketch: createSketch(prompt),
    }
    const job: Job = { prompt, result, folder, event: 'node_app_finish', nodes }
    return { ...names, type: 70, creationInfo: sizeText(result, sizeId), param, job }
  }
  const items = readForm(app.form)
  const wishes = readFormRun(app.id, items, param as unknown as GenerateParams)
  const group = items.find(item => item.type === 'groupPhoto')
  if (group?.type === 'groupPhoto')
    param.groupPhoto = { id: group.id, imageUrl: group.imgData, path: group.path }
  const isVideo = wishes.isVideo || app.appCategory !== '0'
  const job: Job = {
    prompt: wishes.prompt,
    result: imagine(platform, { ...wishes, isVideo }, chooseFilm(platform, app, wishes, isTest)),
    folder,
    event: 'generate_image',
    nodes: [],
  }
  const type: TaskType = app.appCategory === '2' ? 15 : isVideo ? 14 : 10
  return { ...names, type, creationInfo: sizeText(job.result, wishes.sizeId), param, job }
}

function sizeText({ kind }: StoredContent, sizeId: SizeId): string {
  const { width, height } = SIZES[kind === 'clip' ? CLIP_SIZE : sizeId]
  return `size:${width}*${height}`
}

function createSketch(prompt: string, sizeId: SizeId = '1') {
  return { seed: seedOf(`${prompt}${Date.now()}`), prompt, ...SIZES[sizeId] }
}

/** What a run will give: words, style, size and input pictures decide it, and chance moves the rest. */
function imagine({ catalogue, files }: Platform, wishes: RunWishes, clipSeed?: number): StoredContent {
  const sketch = createSketch(wishes.prompt, wishes.sizeId)
  const inputs = wishes.inputs.filter(path => files.find(path))
  if (wishes.isVideo)
    return { kind: 'clip', seed: clipSeed ?? sketch.seed, ...(inputs[0] ? { photo: inputs[0] } : {}) }
  const style = catalogue.styles.styles.find(({ id }) => id === wishes.styleId)
  const { swaps, lettering, writing } = wishes
  return {
    kind: 'picture',
    sketch: { ...sketch, ...(style ? pickLook(style) : {}), inputs, swaps, lettering, writing },
  }
}

/** While an app is built, its films follow its words; from then on they are those that it shows of itself. */
function chooseFilm(platform: Platform, app: App, { prompt, inputs }: RunWishes, isTest: boolean) {
  const source = app.forkedFrom ? platform.world.apps[app.forkedFrom] : undefined
  const shown = findSampleClip(platform, app) ?? (source && findSampleClip(platform, source))
  return (isTest ? findClip(prompt, inputs.length > 0) : undefined) ?? shown
}

/** A run gives the film that the app shows of itself, with whoever was given in it. */
function findSampleClip({ files }: Platform, { id, samples: [sample] }: App): number | undefined {
  const content = sample && files.find(`assets/images/app_${id}/${sample.appVersionId}/${sample.image}`)
  return content?.kind === 'clip' ? content.seed : undefined
}

/** The work nodes that lead to the final one, each after all that feed it. */
function planGraph(platform: Platform, app: App, { nodeParam }: NodeParams) {
  const { vertexes, edges } = readGraph(app.node)
  const answers = new Map<string, { text?: string; file?: Path }>()
  for (const given of Array.isArray(nodeParam) ? nodeParam.filter(isRecord) : []) {
    answers.set(String(given.id), readAnswer(app, given.param))
  }
  const finalNode = vertexes.find(({ isFinal }) => isFinal) ?? vertexes.at(-1)
  const ordered: FlowVertex[] = []
  const seen = new Set<FlowVertex>()
  const visit = (node: FlowVertex | undefined) => {
    if (!node || seen.has(node)) return
    seen.add(node)
    for (const { from } of edges.filter(({ to }) => to === node.id))
      visit(vertexes.find(({ id }) => id === from))
    ordered.push(node)
  }
  visit(finalNode)
  const prompts: string[] = []
  let sizeId: SizeId = '1'
  const nodes: Job['nodes'] = []
  for (const node of ordered) {
    const fed = edges.filter(({ to }) => to === node.id).map(({ from }) => answers.get(from))
    const words = fed.flatMap(answer => answer?.text ?? [])
    const inputs = fed.flatMap(answer => answer?.file ?? [])
    if (node.type === '1010' || node.type === '1020') {
      prompts.push(answers.get(node.id)?.text ?? '')
      continue
    }
    const isFinal = node === finalNode
    if (node.type === '2020') {
      const texts = (node.llmInfo?.outputConfig ?? []).map(({ id, defaultContent }) => {
        return { id, text: [defaultContent, ...words].filter(Boolean).join(' ') }
      })
      answers.set(node.id, { text: texts.map(({ text }) => text).join(' ') })
      nodes.push({ id: node.id, isFinal, texts })
      continue
    }
    const isVideo = node.type === '2050' || node.type === '2060'
    const own = readFormRun(app.id, readForm(node.form), { cnet: [], description: [] })
    const prompt = [...words, own.prompt || node.videoInfo?.prompt?.text || node.title].join('; ')
    sizeId = own.sizeId
    nodes.push({
      id: node.id,
      isFinal,
      texts: [],
      result: imagine(
        platform,
        { ...own, prompt, inputs, isVideo },
        isFinal ? findSampleClip(platform, app) : undefined,
      ),
    })
  }
  return { nodes, sizeId, prompt: prompts.filter(Boolean).join('; ') }
}

function readAnswer(app: App, param: unknown): { text?: string; file?: Path } {
  try {
    const { text, imageUrl, path } = JSON.parse(String(param))
    if (typeof text === 'string') return { text }
    return { file: `${path || `assets/application/app_${app.id}/form/`}${imageUrl}` }
  } catch {
    return {}
  }
}
