import { useCreditsStore } from '#/account/useCreditsStore'
import { timeLeft } from '#/domain/runs/model/readTasks'
import { TaskState } from '#/domain/runs/model/taskTypes'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import type { Id } from '#/foundation/api/records/common'
import { watchConnection } from '#/foundation/realtime/watchConnection'
import { reportUnheardRuns } from './reportTaskEnd'

/** The answer may get lost, and the clocks may differ a little. */
const ASK_AGAIN_MS = 60_000

/**
 * What the server said while the connection was down is never said again. After a break, and when a task runs
 * too long, the list and the credits are loaded anew: the server's word counts. Returns the undo.
 */
export function watchLostMessages() {
  const { getState, subscribe } = useTaskStore
  const reload = () => {
    void getState().getTasks(true).then(reportUnheardRuns)
    void useCreditsStore.getState().fetchProperty()
  }

  /** For each running task, by its id. */
  const timers = new Map<Id, ReturnType<typeof setTimeout>>()
  const stopTimer = (id: Id) => {
    clearTimeout(timers.get(id))
    timers.delete(id)
  }
  const askAbout = (taskId: Id) => {
    timers.delete(taskId)
    if (getState().tasks.some(({ id }) => id === taskId)) reload()
  }
  const followTimers = () => {
    for (const task of getState().tasks) {
      if (task.state !== TaskState.GOING) stopTimer(task.id)
      else if (!timers.has(task.id))
        timers.set(task.id, setTimeout(askAbout, Math.max(ASK_AGAIN_MS, timeLeft(task)), task.id))
    }
  }

  const stopWatching = watchConnection(isFirst => {
    // The list has come before the first connection: only what was running then can have ended unheard.
    if (!isFirst || getState().tasks.some(({ isPending }) => isPending)) reload()
  })

  followTimers()
  const unsubscribe = subscribe((state, previous) => {
    if (state.tasks !== previous.tasks) followTimers()
  })
  return () => {
    stopWatching()
    unsubscribe()
    for (const id of [...timers.keys()]) stopTimer(id)
  }
}
