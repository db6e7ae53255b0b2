/*
 * Carries a task from payment to result. `startTask` checks the limit, charges, stores the row and
 * returns its trace id; timers then lead through `play` and `finish` to `settle` or `fail`. The
 * state in `world.tasks` steers this: 40 waits, 30 runs, 10 is done, 20 has failed, and 0 drops
 * out of the list and is not played on. Each stage tells the user's sidebar room how things stand,
 * while results go to rooms named after the trace.
 */
import { randomInt, randomUUID } from 'node:crypto'
import sharp from 'sharp'
import type { Id, TraceId } from '#/foundation/api/records/common'
import type { TaskNotifyMessage } from '#/foundation/api/records/posts'
import { currentTime, dateText } from './clock'
import { CODE, Refusal } from './codes'
import { createImage } from './createImage'
import { openDraft } from './drafts'
import { isForbidden } from './isForbidden'
import type { Platform } from './Platform'
import { charge, findLevel, giveBack, isMember } from './rights'
import { showImage, showTask } from './show/showImage'
import type { Image, Job, StoredContent, TaskRow, User } from './World'

/**
 * These delays follow one another: 0.05 s until the task is announced, 1.2 s until it runs, then
 * its own duration. `randomInt(3)` adds 0, 1 or 2, so a picture takes 6 to 8 s and a video 14 to
 * 16 s.
 */
const ANNOUNCE_SECONDS = 0.05
const WAITING_SECONDS = 1.2
const PICTURE_SECONDS = 6
const VIDEO_SECONDS = 14
const SPREAD_SECONDS = 3
const ORDINARY_FAILURE = 310000

/**
 * Gives testers a failure on demand: "Failing light" matches, "unfailing" doesn't, as the word has
 * to start there.
 */
const FAILING_WORD = /\bfail/i

export type Order = Pick<
  TaskRow,
  'type' | 'appId' | 'appVersionId' | 'creationInfo' | 'sourceType' | 'job'
> & {
  param: object
  cost: number
  /** Test runs stay out of the task list. */
  isHidden?: boolean
}

export function notify({ realtime }: Platform, userId: Id, message: TaskNotifyMessage) {
  realtime.send('sidebar_base', userId, 'notify', message)
}

export function listTasks({ world }: Platform, user: User): TaskRow[] {
  return Object.values(world.tasks)
    .filter(task => task.userId === user.id && !task.isHidden && task.state !== 0)
    .sort((a, b) => (a.id < b.id ? 1 : -1))
}

/**
 * Failed tasks don't count, nor do hidden ones, which `listTasks` has already left out.
 */
export function countUnread(platform: Platform, user: User): number {
  return listTasks(platform, user).filter(({ state, isRead }) => state === 10 && !isRead).length
}

export function announceUnread(platform: Platform, user: User) {
  notify(platform, user.id, { unReadInfoResp: { count: countUnread(platform, user) } })
}

/** Takes the credits and starts a task. Its messages follow by themselves. */
export function startTask(
  platform: Platform,
  user: User,
  { param, cost, isHidden = false, ...order }: Order,
): TraceId {
  const { world } = platform
  // 30 and above takes in waiting as well as running tasks, hidden ones included. The check comes
  // before the charge, so a refused order costs nothing.
  const running = Object.values(world.tasks).filter(task => task.userId === user.id && task.state >= 30)
  if (running.length >= findLevel(platform, user).limit) {
    // Enhancing a picture may be hidden too, but is refused like an ordinary order, not like a
    // test.
    const isTest = isHidden && order.job.event !== 'optimize_image'
    const code = isTest ? CODE.TOO_MANY_TESTS : isMember(user) ? CODE.BUSY_MEMBER : CODE.BUSY
    throw new Refusal(code, 'Please wait until one of your pictures is finished')
  }
  const isVideo = order.job.result.kind === 'clip'
  const traceId = randomUUID().replaceAll('-', '')
  // The charge falls while the row is being built: if it throws, no task has been stored. What
  // `charge` returns is kept as `cost`, so that `fail` can hand exactly that back.
  const task: TaskRow = {
    ...order,
    id: platform.createId(),
    traceId,
    userId: user.id,
    state: 40,
    isRead: false,
    isHidden,
    param: JSON.stringify(param),
    seconds: (isVideo ? VIDEO_SECONDS : PICTURE_SECONDS) + randomInt(SPREAD_SECONDS),
    createDate: dateText(),
    cost: charge(platform, user, cost),
    imageIds: [],
  }
  world.tasks[traceId] = task
  platform.later(ANNOUNCE_SECONDS, () => {
    if (!isHidden)
      notify(platform, user.id, { taskCreate: [{ ...showTask(platform, task), isHidden: false }] })
    play(platform, task)
  })
  return traceId
}

/** Goes on with the tasks that a stopped platform left behind. */
export function resumeTasks(platform: Platform) {
  // Waiting and running tasks both begin again with the waiting time. Nothing is charged a second
  // time.
  for (const task of Object.values(platform.world.tasks)) if (task.state >= 30) play(platform, task)
}

function play(platform: Platform, task: TaskRow) {
  platform.later(WAITING_SECONDS, () => {
    // The state may have become 0 during the wait.
    if (task.state === 0) return
    task.state = 30
    task.startDate = currentTime()
    announceState(platform, task)
    // Work on the file starts while the task's time runs. A forbidden prompt is spared it, because
    // `finish` will refuse that one.
    if (!isForbidden(task.job.prompt)) platform.files.prepare(task.job.result)
    platform.later(task.seconds, () => finish(platform, task))
  })
}

function announceState(platform: Platform, task: TaskRow) {
  if (!task.isHidden) notify(platform, task.userId, { taskState: [showTask(platform, task)] })
}

async function finish(platform: Platform, task: TaskRow) {
  // Only a task that still runs may end; otherwise it could be settled, or paid back, after its
  // state was changed elsewhere.
  if (task.state !== 30) return
  const { prompt } = task.job
  if (isForbidden(prompt))
    return fail(platform, task, CODE.UNSAFE_CONTENT, 'This content is against our guidelines')
  if (FAILING_WORD.test(prompt))
    return fail(platform, task, ORDINARY_FAILURE, 'This picture could not be made')
  try {
    // One node after the other, so that `imageIds` follows the order of the nodes. A job without
    // nodes keeps its single result instead.
    for (const node of task.job.nodes) await finishNode(platform, task, node)
    if (!task.job.nodes.length) await keepResult(platform, task, task.job.result, {})
  } catch (error) {
    console.error(error)
    return fail(platform, task, ORDINARY_FAILURE, 'This picture could not be made')
  }
  settle(platform, task)
}

function settle(platform: Platform, task: TaskRow) {
  const { world } = platform
  const user = world.users[task.userId]
  // The state has to be set before `announceUnread`, which counts tasks in state 10.
  task.state = 10
  const app = Object.hasOwn(world.apps, task.appId) ? world.apps[task.appId] : undefined
  // Only a test of the version that the draft has now clears the flag; a run of an earlier version
  // proves nothing about it.
  if (task.isHidden && app?.userId === user.id && task.appVersionId === openDraft(app).versionId) {
    app.needsTest = false
  }
  sendResult(platform, task)
  announceState(platform, task)
  if (!task.isHidden) announceUnread(platform, user)
  platform.taskEnded(task)
}

function fail(platform: Platform, task: TaskRow, code: number, msg: string) {
  const { traceId, job } = task
  task.state = 20
  task.failure = { code, msg }
  giveBack(platform, platform.world.users[task.userId], task.cost)
  const room = job.event === 'node_app_finish' ? 'node_app_base' : 'task_base'
  // Each node has a room of its own and hears of the failure there, before the room of the whole
  // run does.
  for (const { id } of job.nodes) {
    const nodeResult = { traceId, nodeId: id, imageResp: [], llmResp: [] }
    platform.realtime.send('node_app_base', `${traceId}_${id}`, 'node_app_chain', nodeResult, { code, msg })
  }
  platform.realtime.send(room, traceId, job.event, { traceId, imageResp: [] }, { code, msg })
  announceState(platform, task)
  platform.taskEnded(task)
}

function sendResult(platform: Platform, task: TaskRow) {
  const { realtime, world } = platform
  const { traceId, job } = task
  const images = task.imageIds.map(id => world.images[id])
  const user = world.users[task.userId]
  if (job.event === 'optimize_image') {
    // An enhancement answers with one object that names its source, where other events send a
    // list.
    const [{ id, appId, appVersionId, image }] = images
    const sourceId = job.sourceImageId ?? ''
    const imageResp = { id, sourceId, imageId: id, appId, appVersionId, image }
    return realtime.send('task_base', traceId, job.event, { traceId, imageResp })
  }
  const room = job.event === 'node_app_finish' ? 'node_app_base' : 'task_base'
  const imageResp = images.map(image => showImage(platform, image, user))
  realtime.send(room, traceId, job.event, { traceId, imageResp })
}

async function finishNode(platform: Platform, task: TaskRow, node: Job['nodes'][number]) {
  const { traceId } = task
  // A node may have texts only. A picture from a node that isn't final is kept as a step.
  const image = node.result && (await keepResult(platform, task, node.result, { isStep: !node.isFinal }))
  const imageResp = image ? [showImage(platform, image, platform.world.users[task.userId])] : []
  const llmResp = node.texts.map(text => ({ ...text, state: 0 }))
  const result = { traceId, nodeId: node.id, imageResp, llmResp }
  platform.realtime.send('node_app_base', `${traceId}_${node.id}`, 'node_app_chain', result)
}

/** Puts a finished file into its place and remembers the picture. */
async function keepResult(
  platform: Platform,
  task: TaskRow,
  content: StoredContent,
  { isStep = false }: { isStep?: boolean },
): Promise<Image> {
  const { world, files } = platform
  const { job } = task
  const shortId = platform.createShortId()
  const isVideo = content.kind === 'clip'
  // JPEG knows no transparency, so a see-through picture has to become a PNG.
  const isSeeThrough = content.kind === 'processed' && (await files.isSeeThrough(content))
  const name = `${shortId}.${isVideo ? 'mp4' : isSeeThrough ? 'png' : 'jpg'}`
  files.place(`${job.folder}${name}`, content)
  // A clip gets a still under the same short id: "ab.mp4" goes with "ab.jpg". The theme colour is
  // taken from that still.
  if (isVideo) files.place(`${job.folder}${shortId}.jpg`, { ...content, kind: 'clipCover' })
  const shown = `${job.folder}${isVideo ? `${shortId}.jpg` : name}`
  const source = job.sourceImageId ? world.images[job.sourceImageId] : undefined
  const isEnhanced = job.event === 'optimize_image'
  // Outside an app's folder, the app and version ids don't tell where the file lies, so the
  // picture carries its whole path.
  const isTool = !job.folder.startsWith('assets/images/app_')
  const image = createImage({
    id: platform.createId(),
    shortId,
    userId: task.userId,
    traceId: task.traceId,
    appId: task.appId,
    appVersionId: task.appVersionId,
    image: name,
    ...(isVideo ? { cover: `${shortId}.jpg` } : {}),
    ...(isTool ? { path: `${job.folder}${name}` } : {}),
    param: task.param,
    creationInfo: task.creationInfo,
    sourceType: task.sourceType,
    themeColor: await findThemeColor(platform, shown),
    createDate: dateText(),
    ...(isEnhanced && source ? { relatedId: source.id } : {}),
    isEnhanced,
    isTest: task.isHidden,
    isStep,
  })
  world.images[image.id] = image
  // The link goes both ways: the new picture already names its source.
  if (isEnhanced && source) source.relatedId = image.id
  // Steps are remembered in the world but are not among the task's results.
  if (!isStep) task.imageIds.push(image.id)
  return image
}

async function findThemeColor({ files }: Platform, path: string): Promise<string> {
  const file = await files.open(path)
  if (!file) throw new Error(`No picture at ${path}`)
  const { dominant } = await sharp(file.path).stats()
  // Each part fills two hex digits: 255, 128, 10 becomes "ff800a". Without the padding, 10 would
  // shorten it to five.
  return [dominant.r, dominant.g, dominant.b].map(part => part.toString(16).padStart(2, '0')).join('')
}
