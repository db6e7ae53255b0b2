import { useCreditsStore } from '#/account/useCreditsStore'
import { TaskState } from '#/domain/runs/model/taskTypes'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { socketClient } from '#/foundation/realtime/socketClient'
import { timerManager } from '#/foundation/util/timerManager'

/** A running task of which nothing was heard for so long is asked after. */
const SILENCE_LIMIT_MS = 600_000
const CONNECTION_CHECK_MS = 2000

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
    for (const { id, state } of getState().tasks) {
      const isWatched = timerManager.getTimer(id) !== undefined
      if (state === TaskState.GOING && !isWatched) timerManager.startTimer(id, SILENCE_LIMIT_MS)
      if (state !== TaskState.GOING && isWatched) timerManager.removeTimer(id)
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
