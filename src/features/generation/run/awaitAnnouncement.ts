import { useTaskStore } from '#/features/generation/tasks/useTaskStore'
import type { TraceId } from '#/foundation/api/records'
import { watchUser } from '#/foundation/state/currentUser'
import { wait } from '#/foundation/util/wait'

/** A new task is announced at once; so long may its message be late. */
const ANNOUNCEMENT_LIMIT_MS = 3000

/** Asks the server for an accepted task whose announcement got lost: it must appear where the user is. */
export async function awaitAnnouncement(traceId: TraceId): Promise<void> {
  const isSameUser = watchUser()
  await wait(ANNOUNCEMENT_LIMIT_MS)
  const { tasks, loadTasks } = useTaskStore.getState()
  if (isSameUser() && !tasks.some(task => task.traceId === traceId)) await loadTasks(true)
}
