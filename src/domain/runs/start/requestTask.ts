import { TaskState } from '#/domain/runs/model/taskTypes'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import type { ApiResponse, TraceId } from '#/foundation/api/records/common'
import type { Task } from '#/foundation/api/records/tasks'
import type { Reply } from '#/foundation/api/reply'
import { taskPendApi } from '#/foundation/api/taskPendApi'
import { watchUser } from '#/foundation/state/currentUser'
import { serverClock } from '#/foundation/util/serverClock'
import { wait } from '#/foundation/util/wait'

const ATTEMPTS = 5
const RETRY_MS = 3000
/** Dates of the server are whole seconds. */
const CLOCK_TOLERANCE_MS = 2000
/** A new task is announced at once; so long may its message be late. */
const ANNOUNCEMENT_LIMIT_MS = 3000

type TaskReply = Pick<ApiResponse<TraceId>, 'code' | 'msg' | 'data'>

/** Tasks that some request of this page has been told of, or has found. */
const knownTraceIds = new Set<TraceId>()

/**
 * Sends a request that makes a task, and makes good what gets lost on the way. Without an answer the task may have been
 * made all the same: paid work must not pass for a failure. Without its announcement nobody would see it. `isOurs` knows
 * the tasks that such a request makes. Fails like the request.
 */
export async function requestTask(
  request: () => Reply<TraceId>,
  isOurs: (task: Task) => boolean,
): Promise<TaskReply> {
  const isSameUser = watchUser()
  const findLostTask = watchForTask(isOurs, isSameUser)
  const isOffline = !navigator.onLine
  const reply = await request().catch(async (problem: unknown): Promise<TaskReply> => {
    // An error of our own means that nothing was sent, or that the server has refused.
    const traceId = isOffline || problem instanceof Error ? undefined : await findLostTask()
    if (!traceId) throw problem
    return { code: 0, msg: '', data: traceId }
  })
  if (reply.code === 0) {
    knownTraceIds.add(reply.data)
    void awaitAnnouncement(reply.data, isSameUser)
  }
  return reply
}

/** To be called before the request is sent. The result asks the server for the task that has come since. */
function watchForTask(isOurs: (task: Task) => boolean, isSameUser: () => boolean) {
  const sentAt = serverClock.now()
  const earlier = new Set(useTaskStore.getState().tasks.map(({ id }) => id))
  const isLost = (task: Task) =>
    isOurs(task) &&
    !earlier.has(task.id) &&
    !knownTraceIds.has(task.traceId) &&
    (task.state >= TaskState.GOING || (task.startDate ?? 0) > sentAt - CLOCK_TOLERANCE_MS)

  return async (): Promise<TraceId | undefined> => {
    let hasAnswered = false
    for (let attempt = 0; attempt < ATTEMPTS; attempt++) {
      if (attempt) await wait(RETRY_MS)
      if (!isSameUser()) return
      const reply = await taskPendApi.getPendingTaskList().catch(() => undefined)
      if (reply?.code !== 0) continue
      const task = reply.data.list.find(isLost)
      if (task) {
        knownTraceIds.add(task.traceId)
        return task.traceId
      }
      // A phone that changes networks loses the line at once, while the server is still at work.
      if (hasAnswered) return
      hasAnswered = true
    }
  }
}

async function awaitAnnouncement(traceId: TraceId, isSameUser: () => boolean) {
  await wait(ANNOUNCEMENT_LIMIT_MS)
  const { tasks, getTasks } = useTaskStore.getState()
  if (isSameUser() && !tasks.some(task => task.traceId === traceId)) await getTasks(true)
}
