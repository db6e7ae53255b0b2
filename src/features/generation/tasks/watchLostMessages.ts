import { useCreditsStore } from '#/account/useCreditsStore'
import { timeLeft } from '#/domain/runs/model/TaskRecord'
import { TaskState } from '#/domain/runs/model/taskTypes'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { socketClient } from '#/foundation/realtime/socketClient'
import { timerManager } from '#/foundation/util/timerManager'

const CONNECTION_CHECK_MS = 2000
/** The answer may get lost, and the clocks may differ a little. */
const ASK_AGAIN_MS = 60_000

/**
 * What the server said while the connection was down is never said again. After a break, and when a task runs
 * too long, the list and the credits are loaded anew: the server's word counts. Returns the undo.
 */
export function watchLostMessages() {
  const { getState, subscribe } = useTaskStore
  const reload = () => {
    void getState().getTasks(true)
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

  let connectionId = socketClient.getConnectionId()
  const check = setInterval(() => {
    const currentId = socketClient.getConnectionId()
    if (!currentId || currentId === connectionId) return
    const isFirst = connectionId === undefined
    connectionId = currentId
    // The list has come before the first connection: only what was running then can have ended unheard.
    if (!isFirst || getState().tasks.some(({ isPending }) => isPending)) reload()
  }, CONNECTION_CHECK_MS)

  followTimers()
  const unsubscribe = subscribe((state, previous) => {
    if (state.tasks !== previous.tasks) followTimers()
  })
  timerManager.addTimeoutListener(onTimeout)
  return () => {
    clearInterval(check)
    unsubscribe()
    timerManager.removeTimeoutListener(onTimeout)
  }
}
