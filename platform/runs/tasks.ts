/*
 * Carries a task from payment to its last message. startTask checks the limit, charges and stores
 * the row; play moves it from state 40 to 30 and, through a flow or a timed result, on to settle
 * (10) or fail (20), which gives the credits back. State 0 takes a task out of this, so play looks
 * at the state again after each wait. The waits live in timers but the rows in world.tasks, which
 * lets resumeTasks begin play afresh. Hidden tasks send their result, but no news for the task
 * list.
 */
import { randomInt, randomUUID } from 'node:crypto'
import type { Id, TraceId } from '#/foundation/api/records/common'
import type { TaskNotifyMessage } from '#/foundation/api/records/posts'
import { openDraft } from '../content/drafts'
import type { Failure } from '../flows/Flow'
import { runFlow } from '../flows/runFlow'
import type { TaskRow, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { CODE, Refusal } from '../serving/codes'
import { showImage, showTask } from '../show/showImage'
import { charge, findLevel, giveBack, isMember } from '../users/rights'
import { currentTime, dateText } from '../util/clock'
import { findRefusal, ORDINARY_FAILURE } from './findRefusal'
import { isFilm } from './isFilm'
import { keepResult } from './keepResult'

const ANNOUNCE_SECONDS = 0.05
const WAITING_SECONDS = 1.2
const PICTURE_SECONDS = 6
const VIDEO_SECONDS = 14
/**
 * randomInt leaves out its upper bound, so pictures take 6, 7 or 8 seconds and films 14, 15 or 16,
 * unless the order brings its own time.
 */
const SPREAD_SECONDS = 3

export type Order = Pick<
  TaskRow,
  'type' | 'appId' | 'appVersionId' | 'creationInfo' | 'sourceType' | 'job'
> & {
  param: object
  cost: number
  /** Test runs stay out of the task list. */
  isHidden?: boolean
  /** How long it will take, where that is known. */
  seconds?: number
}

export function notify({ realtime }: Platform, userId: Id, message: TaskNotifyMessage) {
  realtime.send('sidebar_base', userId, 'notify', message)
}

export function listTasks({ world }: Platform, user: User): TaskRow[] {
  // Whoever deletes a task's pictures has no more use for it.
  const isLeft = ({ imageIds }: TaskRow) =>
    imageIds.length === 0 || imageIds.some(id => !world.images[id]?.isDeleted)
  // Ids are compared as text, with the greatest first.
  return Object.values(world.tasks)
    .filter(task => task.userId === user.id && !task.isHidden && task.state !== 0 && isLeft(task))
    .sort((a, b) => (a.id < b.id ? 1 : -1))
}

export function countUnread(platform: Platform, user: User): number {
  // Because this goes through listTasks, hidden tasks and those whose pictures are all deleted add
  // nothing; failed ones, at 20, do not count either.
  return listTasks(platform, user).filter(({ state, isRead }) => state === 10 && !isRead).length
}

export function announceUnread(platform: Platform, user: User) {
  notify(platform, user.id, { unReadInfoResp: { count: countUnread(platform, user) } })
}

/** Takes the credits and starts a task. Its messages follow by themselves. */
export function startTask(
  platform: Platform,
  user: User,
  { param, cost, isHidden = false, seconds, ...order }: Order,
): TraceId {
  const { world } = platform
  // Both 40 and 30 count, so waiting tasks and hidden tests use up the limit as well.
  const running = Object.values(world.tasks).filter(task => task.userId === user.id && task.state >= 30)
  // The refusal comes before charge is called, so a run turned away here costs nothing. With a
  // limit of 2, the third task at once is refused.
  if (running.length >= findLevel(platform, user).limit) {
    // An enhancement may be hidden too, yet it is answered with the ordinary busy codes.
    const isTest = isHidden && order.job.event !== 'optimize_image'
    const code = isTest ? CODE.TOO_MANY_TESTS : isMember(user) ? CODE.BUSY_MEMBER : CODE.BUSY
    throw new Refusal(code, 'Please wait until one of your pictures is finished')
  }
  const isVideo = order.job.result !== undefined && isFilm(order.job.result)
  const traceId = randomUUID().replaceAll('-', '')
  const task: TaskRow = {
    ...order,
    id: platform.createId(),
    traceId,
    userId: user.id,
    state: 40,
    isRead: false,
    isHidden,
    param: JSON.stringify(param),
    seconds: seconds ?? (isVideo ? VIDEO_SECONDS : PICTURE_SECONDS) + randomInt(SPREAD_SECONDS),
    createDate: dateText(),
    cost: charge(platform, user, cost),
    imageIds: [],
  }
  // From here on the row no longer depends on the timer: at state 40 resumeTasks would pick it up.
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
  // A task that was already at 30 waits again and runs from its beginning. Those at 0, 10 and 20
  // are left alone.
  for (const task of Object.values(platform.world.tasks)) if (task.state >= 30) play(platform, task)
}

function play(platform: Platform, task: TaskRow) {
  platform.later(WAITING_SECONDS, () => {
    // Going on with a task set to 0 during the wait would bring it back to 30.
    if (task.state === 0) return
    task.state = 30
    task.startDate = currentTime()
    announceState(platform, task)
    const { flow, result } = task.job
    const end = (failure?: Failure) => (failure ? fail(platform, task, failure) : settle(platform, task))
    if (flow)
      return runFlow(platform, task, flow, failure => {
        // Whoever tries again needs it; the kept world is small without.
        if (!failure) task.job.flow = undefined
        end(failure)
      })
    // A refusal is found now but told only after task.seconds, like any other outcome, and no file
    // is prepared or kept for it.
    const refusal = findRefusal(task.job.prompt)
    if (result && !refusal) platform.files.prepare(result)
    platform.later(task.seconds, async () => {
      // The state may have changed during this second wait; then no picture is kept and no end is
      // announced.
      if (task.state !== 30) return
      end(refusal ?? (await finish(platform, task)))
    })
  })
}

function announceState(platform: Platform, task: TaskRow) {
  if (!task.isHidden) notify(platform, task.userId, { taskState: [showTask(platform, task)] })
}

async function finish(platform: Platform, task: TaskRow): Promise<Failure | undefined> {
  try {
    if (task.job.result) await keepResult(platform, task, task.job.result)
    return undefined
  } catch (error) {
    // The error ends here and becomes a failure, so that fail can return the credits; thrown
    // further, it would leave the task at 30.
    console.error(error)
    return ORDINARY_FAILURE
  }
}

function settle(platform: Platform, task: TaskRow) {
  const { world } = platform
  const user = world.users[task.userId]
  // This has to come before announceUnread, because countUnread looks for state 10.
  task.state = 10
  const app = Object.hasOwn(world.apps, task.appId) ? world.apps[task.appId] : undefined
  // Only a test of the version that the draft has now clears the flag; one of another version
  // changes nothing.
  if (task.isHidden && app?.userId === user.id && task.appVersionId === openDraft(app).versionId) {
    app.needsTest = false
  }
  sendResult(platform, task)
  announceState(platform, task)
  if (!task.isHidden) announceUnread(platform, user)
  platform.taskEnded(task)
}

function fail(platform: Platform, task: TaskRow, failure: Failure) {
  const { traceId, job } = task
  task.state = 20
  task.failure = failure
  // The amount is what charge answered when the task began, not the cost that was ordered.
  giveBack(platform, platform.world.users[task.userId], task.cost)
  const room = job.event === 'node_app_finish' ? 'node_app_base' : 'task_base'
  // A failure uses the same room and event as a success, with an empty list and the failure as an
  // extra argument.
  platform.realtime.send(room, traceId, job.event, { traceId, imageResp: [] }, failure)
  announceState(platform, task)
  platform.taskEnded(task)
}

function sendResult(platform: Platform, task: TaskRow) {
  const { realtime, world } = platform
  const { traceId, job } = task
  const images = task.imageIds.map(id => world.images[id])
  const user = world.users[task.userId]
  if (job.event === 'optimize_image') {
    // An enhancement is answered with one object instead of a list. Taking the first image needs
    // one to be there: keepResult has added it before settle is reached.
    const [{ id, appId, appVersionId, image }] = images
    const sourceId = job.sourceImageId ?? ''
    const imageResp = { id, sourceId, imageId: id, appId, appVersionId, image }
    return realtime.send('task_base', traceId, job.event, { traceId, imageResp })
  }
  const room = job.event === 'node_app_finish' ? 'node_app_base' : 'task_base'
  const imageResp = images.map(image => showImage(platform, image, user))
  realtime.send(room, traceId, job.event, { traceId, imageResp })
}
