import { useEffect } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { taskContexts } from '#/analytics/context/taskContexts'
import type { UserId } from '#/foundation/api/records/common'
import type { TaskNotifyMessage } from '#/foundation/api/records/posts'
import { ElementId } from '#/foundation/markers'
import { socketClient } from '#/foundation/realtime/socketClient'
import { applyTaskMessage } from './applyTaskMessage'
import { watchLostMessages } from './watchLostMessages'

/** Time for the new task to fly to the entrance before it shows there. */
const FLIGHT_MS = 400

/** Keeps the tasks of the signed-in user up to date. Mounted once, for the life of the page. */
export function useTaskNotifySocket() {
  const userId = useUserStore(({ userState }) => userState.userId)
  useEffect(() => (userId ? followTasks(userId) : undefined), [userId])
}

/** Follows a user's tasks until the returned function is called. */
export function followTasks(userId: UserId) {
  const delays = new Set<ReturnType<typeof setTimeout>>()
  const leave = socketClient.join(userId, 'sidebar_base', 'notify').listen(({ data }) => {
    answerState(data)
    const delay = setTimeout(() => {
      delays.delete(delay)
      applyTaskMessage(data)
      const light = document.getElementById(ElementId.flyingLight)
      if (light) light.style.display = 'none'
    }, FLIGHT_MS)
    delays.add(delay)
  })
  const stopWatching = watchLostMessages()
  return () => {
    leave()
    stopWatching()
    delays.forEach(clearTimeout)
  }
}

function answerState({ taskState = [] }: TaskNotifyMessage) {
  for (const { traceId, processTime } of taskState) {
    taskContexts.note(traceId, { generateEstimateTime: processTime })
  }
  const [subject] = taskState
  if (subject) {
    socketClient.emit('active', { event: 'notify', taskId: subject.id, taskState: subject.state })
  }
}
