import { useTaskStore } from '#/features/generation/tasks/useTaskStore'
import type { Id, TraceId } from '#/foundation/api/records'

/** Tasks that some run of this page has been told of, or has found. */
const knownTraceIds = new Set<TraceId>()

export const markTaskKnown = (traceId: TraceId) => void knownTraceIds.add(traceId)

/**
 * To be called before a run is sent. If no answer comes, the result tells whether the server has made a task all the
 * same: paid work must not pass for a failure.
 */
export function watchForTask(appId: Id): () => Promise<TraceId | undefined> {
  const earlier = new Set(useTaskStore.getState().tasks.map(({ id }) => id))

  return async () => {
    await useTaskStore.getState().loadTasks(true)
    const lost = useTaskStore
      .getState()
      .tasks.find(
        ({ id, traceId, images }) =>
          !earlier.has(id) && !knownTraceIds.has(traceId) && images[0]?.appId === appId,
      )
    if (lost) markTaskKnown(lost.traceId)
    return lost?.traceId
  }
}
