/*
 * Answers the requests that start work for a user and those that show or change the user's task
 * list. A run request finds its app, checks what the user may do and goes through run, which sets
 * the price and passes an order from orderRun to startTask; the trace id goes back to the client.
 * Enhancements and retries skip orderRun and build their order from a stored picture or task.
 * Checks come before startTask, so a refused request starts nothing. Posts, tasks, pictures and
 * run counts are changed in place in the platform's world and the user's row.
 */
import type { Id, TraceId } from '#/foundation/api/records/common'
import type { SimilarStyles } from '#/foundation/api/records/tasks'
import { openDraft } from '../content/drafts'
import { retryFlow } from '../flows/retryFlow'
import type { App, TaskRow, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { orderRun } from '../runs/runApp'
import { announceUnread, countUnread, listTasks, notify, startTask } from '../runs/tasks'
import type { Api } from '../serving/Api'
import type { Call } from '../serving/Call'
import { CODE, Refusal } from '../serving/codes'
import { canBeOpened, findApp, findOwnApp, isPublished, listPublicApps, mayRead } from '../show/showApp'
import { findOwnImage, folderOf, showTask, stillOf } from '../show/showImage'
import { showBrief } from '../show/showUser'
import { countRuns } from '../users/deeds'
import { checkFreeRuns, checkMember, findLevel, isMember } from '../users/rights'

const MAX_RESOLUTION = 3

/** Runs of apps, enhancements and the task list. */
export function answerGeneration({ open, get, post, patch }: Api, platform: Platform) {
  const { world } = platform

  post('/api/resources/v1/images/generate', call => {
    const { user } = call
    const app = findApp(platform, call.text('appId'))
    // The publication check stands first because the later conditions read fields of an app that
    // may not have been found.
    if (!isPublished(app) || !mayRead(app, user) || app.state === 20) {
      throw new Refusal(CODE.APP_DISABLED, 'This app cannot be run at the moment')
    }
    // An author may run their own members' app without being a member.
    if (app.isForMembers && !isMember(user) && app.userId !== user.id) {
      throw new Refusal(CODE.FREE_RUN_LIMIT, 'This app is for members')
    }
    checkFreeRuns(user, app.id)
    const traceId = run(call, app)
    // Counted after run has returned, so a run refused on the way, for its resolution for
    // instance, leaves both the user's count and the app's as they were.
    user.runs[app.id] = (user.runs[app.id] ?? 0) + 1
    countRuns(platform, app)
    // A run that comes from no post looks up the key "undefined", finds nothing and counts for no
    // post.
    const source = world.posts[String(call.record('postParam').postId)]
    if (source) source.useTotal++
    return traceId
  })

  post('/api/resources/v1/images/test', call => {
    const tool = findApp(platform, call.text('appId'))
    // A tool is run as it stands, whoever made it. Any other app must be the user's own, and its
    // draft is run instead of the published content.
    if (tool?.isTool) return run(call, tool, { isHidden: true })
    const app = findOwnApp(platform, call.text('appId'), call.user)
    const draft = openDraft(app)
    // The version is compared only when the client names one; a differing one means the form was
    // filled in for an older draft.
    if (call.has('versionId') && call.text('versionId') !== draft.versionId) {
      throw new Refusal(CODE.REFUSED, 'This app has changed meanwhile. Please open it again')
    }
    // The run comes before testedContent is set, so a refused test doesn't mark the draft's
    // content as tested.
    const traceId = run(call, draft, { isHidden: true })
    // What changes from now on is not what this run shows.
    app.testedContent = draft[app.type] ?? ''
    return traceId
  })

  function run(call: Call<User>, app: App, { isHidden = false } = {}) {
    const { resolution } = call.record('videoSpecs')
    // Gives a whole factor from 1 to 3: 2.7 becomes 2, 9 becomes 3, and a missing, unreadable or
    // negative value becomes 1.
    const factor = Math.min(MAX_RESOLUTION, Math.max(1, Math.trunc(Number(resolution)) || 1))
    // Tests the factor after rounding, so a request for 1.9 counts as 1 and needs no membership.
    if (factor > 1) checkMember(call.user)
    const order = orderRun(platform, app, call.body)
    // The floor of 1 applies before multiplying: an app with cost 0 at factor 3 costs 3. The
    // values after the spread win over fields of the same name in the order.
    return startTask(platform, call.user, { ...order, isHidden, cost: Math.max(1, app.cost) * factor })
  }

  post('/api/resources/v1/images/optimize', call => enhance(call.user, call.text('imageId')))
  post('/api/resources/v1/images/test/optimize', call => enhance(call.user, call.text('imageId'), true))

  function enhance(user: User, imageId: Id, isHidden = false): TraceId {
    const image = findOwnImage(platform, imageId, user)
    if (!findLevel(platform, user).benefits.includes('IMAGE_ENHANCEMENT')) {
      throw new Refusal(CODE.NO_ENHANCEMENT_RIGHT, 'Sharper pictures are part of every plan')
    }
    // A cover marks a film, which can't be enhanced; neither can a picture that already was.
    if (image.isEnhanced || image.cover)
      throw new Refusal(CODE.BAD_PARAMETER, 'This picture cannot be made sharper')
    const { appId, appVersionId, param, creationInfo, sourceType } = image
    // Every number in creationInfo is doubled, so 512 and 768 become 1024 and 1536. The stored
    // param is JSON text and has to be parsed for the order.
    return startTask(platform, user, {
      type: 20,
      appId,
      appVersionId,
      sourceType,
      creationInfo: creationInfo.replace(/\d+/g, side => String(Number(side) * 2)),
      param: JSON.parse(param),
      cost: 1,
      isHidden,
      job: {
        prompt: '',
        result: { kind: 'processed', process: 'enhance', of: stillOf(image) },
        folder: folderOf(image),
        event: 'optimize_image',
        sourceImageId: image.id,
      },
    })
  }

  post('/api/resources/v1/images/retry', call => {
    const task = findOwnTask(call.user, call.text('traceId'))
    if (task.state !== 20) throw new Refusal(CODE.REFUSED, 'This task has not failed')
    const { type, appId, appVersionId, creationInfo, sourceType, job, isHidden, cost } = task
    const param = JSON.parse(task.param)
    // A stored cost is divided into parts, while an order takes one number: parts of 3 and 2 give
    // a price of 5.
    const price = Object.values(cost).reduce((sum, part) => sum + part, 0)
    const order = { type, appId, appVersionId, creationInfo, sourceType, isHidden, param }
    // The job is copied to take the new flow, so the failed task's own job still points to the old
    // one. The retry becomes a separate task with its own trace id.
    const again = job.flow ? { ...job, flow: retryFlow(job.flow) } : job
    return startTask(platform, call.user, {
      ...order,
      job: again,
      seconds: job.flow && task.seconds,
      cost: price,
    })
  })

  function findOwnTask(user: User, traceId: TraceId): TaskRow {
    // The own-property test keeps a trace id such as "constructor" from finding something
    // inherited. Unknown tasks and those of others then get the same refusal.
    const task = Object.hasOwn(world.tasks, traceId) ? world.tasks[traceId] : undefined
    if (task?.userId !== user.id) throw new Refusal(CODE.NOT_YOURS, 'This task does not exist')
    return task
  }

  get('/api/resources/v1/task/task-pend/list', call => {
    return call.page(listTasks(platform, call.user), task => showTask(platform, task))
  })

  get('/api/resources/v1/task/task-pend/entrance-info', ({ user }) => {
    const latest = listTasks(platform, user).find(({ state }) => state !== 40)
    return {
      unReadNum: countUnread(platform, user),
      latestNonWaitTask: latest ? showTask(platform, latest) : null,
    }
  })

  const listNamed = (call: Call<User>) => {
    const ids = call.texts('taskIds')
    // Filtering the user's own list means that unknown ids and ids of other people's tasks are
    // passed over without an error.
    return listTasks(platform, call.user).filter(({ id }) => ids.includes(id))
  }

  patch('/api/resources/v1/task/task-pend/batchToRead', call => {
    for (const task of listNamed(call)) task.isRead = true
    announceUnread(platform, call.user)
  })

  post('/api/resources/v1/task/task-pend/delete', call => {
    const tasks = listNamed(call)
    for (const task of tasks) {
      // The row stays in world.tasks with state 0. Its pictures are marked as deleted unless they
      // have been published.
      task.state = 0
      for (const id of task.imageIds) if (!world.images[id].isPublished) world.images[id].isDeleted = true
    }
    notify(platform, call.user.id, { taskDelete: tasks.map(({ id }) => ({ taskId: id })) })
    announceUnread(platform, call.user)
  })

  open.get('/api/resources/v2/images/generate-similar-style-recommend', (call): SimilarStyles => {
    const target = findApp(platform, call.text('appId'))
    // Relatives share at least one label with the app asked for. With an unknown app no label can
    // match, and the reply has an empty list.
    const relatives = listPublicApps(platform).filter(app => {
      return app !== target && canBeOpened(app) && app.labels.some(label => target?.labels.includes(label))
    })
    const recommends = relatives.slice(0, 6).map(app => ({
      appId: app.id,
      shortId: app.shortId,
      name: app.name,
      sampleImage: app.samples[0],
      user: showBrief(world.users[app.userId]),
      useTotal: app.publication.useTotal,
      source: 'recommend' as const,
      componentFilter: false,
      recommendAppId: app.id,
      aiRecTraceInfo: '',
    }))
    return { recommends, abTestGroup: 'TestA', canGeneration: false }
  })
}
