/*
 * Checks the body of a run and works out what it will give before any task exists. The fields that
 * count are copied into param, which the task keeps; a node app then gets a flow to carry out, any
 * other app a result from imagine or imagineFilm. Nothing is charged here: the order leaves
 * without a cost, which startTask needs.
 */
import type { GenerateParams } from '#/foundation/api/records/runs'
import type { TaskType } from '#/foundation/api/records/tasks'
import { orderFlow } from '../flows/orderFlow'
import { seedOf } from '../keeping/ids'
import type { App, Job } from '../keeping/World'
import type { Platform } from '../Platform'
import { CODE, Refusal } from '../serving/codes'
import { isRecord } from '../util/isRecord'
import { checkLength } from './checkLength'
import { readForm, readFormRun, SIZES } from './formAnswers'
import { imagine } from './imagine'
import { imagineFilm } from './imagineFilm'
import type { Order } from './tasks'

const MAX_PARAM_LENGTH = 200_000
/** The shape in which our scenes are played. */
const CLIP_SIZE = SIZES[2]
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
export function orderRun(platform: Platform, app: App, body: Record<string, unknown>): Omit<Order, 'cost'> {
  const inputs = app.type === 'node' ? [body.nodeParam] : [body.cnet, body.description]
  if (!inputs.every(Array.isArray)) throw new Refusal(CODE.BAD_PARAMETER, 'This run lacks its inputs')
  // The ids come from the app itself, and the ??= below does not replace them, so a body cannot
  // name another app or version.
  const param: Record<string, unknown> = { appId: app.id, versionId: app.versionId }
  for (const name of PARAM_FIELDS)
    if (body[name] !== undefined && body[name] !== null) param[name] ??= body[name]
  if (JSON.stringify(param).length > MAX_PARAM_LENGTH)
    throw new Refusal(CODE.BAD_PARAMETER, 'This is more than one run can take')
  const texts = Array.isArray(param.description) ? param.description.filter(isRecord) : []
  for (const { value } of texts) checkLength(String(value ?? ''))
  const folder = `assets/images/app_${app.id}/${app.versionId}/`
  const names = { appId: app.id, appVersionId: app.versionId, sourceType: 0 } as const
  if (app.type === 'node') {
    // The flow goes into the job, while the rest of what orderFlow answers joins the order itself.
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
  const group = items.find(item => item.type === 'groupPhoto')
  // This comes from the app's form, not from the body, and is added after the length was checked.
  if (group?.type === 'groupPhoto')
    param.groupPhoto = { id: group.id, imageUrl: group.imgData, path: group.path }
  const isFilm = wishes.film !== undefined || app.appCategory !== '0'
  // With the time in it, the same words sent again later get another seed.
  const seed = seedOf(`${wishes.prompt}${Date.now()}`)
  const result = isFilm
    ? imagineFilm(platform, app, items, wishes, seed)
    : imagine(platform, app.id, wishes, seed)
  const job: Job = { prompt: wishes.prompt, result, folder, event: 'generate_image' }
  // Category '2' is asked first: its runs count as films too and would otherwise get 14.
  const type: TaskType = app.appCategory === '2' ? 15 : isFilm ? 14 : 10
  // Only a picture carries its size in the sketch. A clip has the fixed one, a film the chosen
  // one: sizeId '7' gives size:576*1024.
  const size = result.kind === 'clip' ? CLIP_SIZE : SIZES[wishes.sizeId]
  const { width, height } = result.kind === 'picture' ? result.sketch : size
  return { ...names, type, creationInfo: `size:${width}*${height}`, param, job }
}
