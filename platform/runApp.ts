/*
 * Turns the body of a run into an order for a task, complete but for its cost. The body is first
 * cut down to known fields and measured. A node app then takes its flow from `orderFlow`; for
 * other apps the stored form and the answers are read together into wishes, from which the job,
 * the size and the type of the task follow. Input that cannot be used ends in a thrown `Refusal`
 * before any job is made.
 */
import type { SizeId } from '#/foundation/api/records/forms'
import type { GenerateParams } from '#/foundation/api/records/runs'
import type { TaskType } from '#/foundation/api/records/tasks'
import { checkLength } from './checkLength'
import { findClip } from './clips/findClip'
import { CODE, Refusal } from './codes'
import { orderFlow } from './flows/orderFlow'
import { type RunWishes, readForm, readFormRun, SIZES } from './formAnswers'
import { seedOf } from './ids'
import { imagine } from './imagine'
import { isRecord } from './isRecord'
import type { Platform } from './Platform'
import type { Order } from './tasks'
import type { App, Job } from './World'

const MAX_PARAM_LENGTH = 200_000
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
  // `??=` fills only what is still empty, so an `appId` in the body cannot displace the one of the
  // app.
  for (const name of PARAM_FIELDS)
    if (body[name] !== undefined && body[name] !== null) param[name] ??= body[name]
  // Measured after unknown fields are dropped, so only what is kept counts towards the limit.
  if (JSON.stringify(param).length > MAX_PARAM_LENGTH)
    throw new Refusal(CODE.BAD_PARAMETER, 'This is more than one run can take')
  // A node app may come without descriptions; then there is no text to check here.
  const texts = Array.isArray(param.description) ? param.description.filter(isRecord) : []
  for (const { value } of texts) checkLength(String(value ?? ''))
  const folder = `assets/images/app_${app.id}/${app.versionId}/`
  const names = { appId: app.id, appVersionId: app.versionId, sourceType: 0 } as const
  if (app.type === 'node') {
    const { flow, ...known } = orderFlow(platform, app, body.nodeParam)
    return {
      ...names,
      type: 70,
      ...known,
      param,
      job: { prompt: '', flow, folder, event: 'node_app_finish' },
    }
  }
  const items = readForm(app.form)
  const wishes = readFormRun(app.id, items, param as unknown as GenerateParams)
  // `groupPhoto` is missing from PARAM_FIELDS on purpose of this step: it is taken from the stored
  // form, not from the body.
  const group = items.find(item => item.type === 'groupPhoto')
  if (group?.type === 'groupPhoto')
    param.groupPhoto = { id: group.id, imageUrl: group.imgData, path: group.path }
  const isVideo = wishes.isVideo || app.appCategory !== '0'
  // The time is part of what the seed is made from, so the same words run again later do not
  // simply repeat it.
  const job: Job = {
    prompt: wishes.prompt,
    result: imagine(
      platform,
      app.id,
      { ...wishes, isVideo },
      { seed: seedOf(`${wishes.prompt}${Date.now()}`), clipSeed: chooseFilm(platform, app, wishes, isTest) },
    ),
    folder,
    event: 'generate_image',
  }
  // Category '2' is asked first because `isVideo` holds for it as well: it gives 15, other films
  // 14, pictures 10.
  const type: TaskType = app.appCategory === '2' ? 15 : isVideo ? 14 : 10
  return { ...names, type, creationInfo: sizeText(isVideo ? CLIP_SIZE : wishes.sizeId), param, job }
}

function sizeText(sizeId: SizeId): string {
  // Size '4', 1024 by 768, becomes `size:1024*768`.
  const { width, height } = SIZES[sizeId]
  return `size:${width}*${height}`
}

/** While an app is built, its films follow its words; from then on they are those that it shows of itself. */
function chooseFilm(platform: Platform, app: App, { prompt, inputs }: RunWishes, isTest: boolean) {
  const source = app.forkedFrom ? platform.world.apps[app.forkedFrom] : undefined
  // An app without a film of its own borrows that of the app it was forked from.
  const shown = findSampleClip(platform, app) ?? (source && findSampleClip(platform, source))
  // A test that finds no film for its words falls back on the shown one, which can be undefined
  // too.
  return (isTest ? findClip(prompt, inputs.length > 0) : undefined) ?? shown
}

/** A run gives the film that the app shows of itself, with whoever was given in it. */
function findSampleClip({ files }: Platform, { id, samples: [sample] }: App): number | undefined {
  // Only the first sample counts; without one, or if its file is no clip, there is no seed.
  const content = sample && files.find(`assets/images/app_${id}/${sample.appVersionId}/${sample.image}`)
  return content?.kind === 'clip' ? content.seed : undefined
}
