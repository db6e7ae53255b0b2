import { TaskState } from '#/features/generation/model/taskTypes'
import { useTaskStore } from '#/features/generation/tasks/useTaskStore'
import type { Id, Task, TraceId } from '#/foundation/api/records'
import { taskPendApi } from '#/foundation/api/taskPendApi'
import { wait } from '#/foundation/util/wait'

const ATTEMPTS = 5
const RETRY_MS = 3000
/** The clocks of the server and the phone may differ. */
const CLOCK_TOLERANCE_MS = 60_000

/** Tasks that some run of this page has been told of, or has found. */
const knownTraceIds = new Set<TraceId>()

export const markTaskKnown = (traceId: TraceId) => void knownTraceIds.add(traceId)

/**
 * To be called before a run is sent. If no answer comes, the result tells whether the server has made a task all the
 * same: paid work must not pass for a failure.
 */
export function watchForTask(appId: Id): () => Promise<TraceId | undefined> {
  const sentAt = Date.now()
  const earlier = new Set(useTaskStore.getState().tasks.map(({ id }) => id))

  const isLost = ({ id, traceId, images, state, startDate = 0 }: Task) =>
    images[0]?.appId === appId &&
    !earlier.has(id) &&
    !knownTraceIds.has(traceId) &&
    (state >= TaskState.GOING || startDate > sentAt - CLOCK_TOLERANCE_MS)

  return async () => {
    for (let attempt = 0; attempt < ATTEMPTS; attempt++) {
      if (attempt) await wait(RETRY_MS)
      const reply = await taskPendApi.getPendingTaskList().catch(() => undefined)
      if (reply?.code !== 0) continue
      const task = reply.data.list.find(isLost)
      if (task) markTaskKnown(task.traceId)
      return task?.traceId
    }
  }
}
