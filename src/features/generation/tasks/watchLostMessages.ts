import { useCreditsStore } from '#/account/useCreditsStore'
import { timeLeft } from '#/domain/runs/model/readTasks'
import { TaskState } from '#/domain/runs/model/taskTypes'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { watchConnection } from '#/foundation/realtime/watchConnection'
import { timerManager } from '#/foundation/util/timerManager'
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

  const followTimers = () => {
    for (const task of getState().tasks) {
      const isWatched = timerManager.getTimer(task.id) !== undefined
      const isGoing = task.state === TaskState.GOING
      if (isGoing && !isWatched) timerManager.startTimer(task.id, Math.max(ASK_AGAIN_MS, timeLeft(task)))
      if (!isGoing && isWatched) timerManager.removeTimer(task.id)
    }
  }
  const onTimeout = (key: string) => {
    if (!getState().tasks.some(({ id }) => id === key)) return
    timerManager.removeTimer(key)
    reload()
  }

  const stopWatching = watchConnection(isFirst => {
    // The list has come before the first connection: only what was running then can have ended unheard.
    if (!isFirst || getState().tasks.some(({ isPending }) => isPending)) reload()
  })

  followTimers()
  const unsubscribe = subscribe((state, previous) => {
    if (state.tasks !== previous.tasks) followTimers()
  })
  timerManager.addTimeoutListener(onTimeout)
  return () => {
    stopWatching()
    unsubscribe()
    timerManager.removeTimeoutListener(onTimeout)
  }
}
