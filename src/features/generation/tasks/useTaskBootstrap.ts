import { useEffect } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { readTasks } from '#/domain/runs/model/readTasks'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import type { ShortId } from '#/foundation/api/records/common'
import { taskPendApi } from '#/foundation/api/taskPendApi'
import { contentEvents } from '#/foundation/events/contentEvents'
import { platform } from '#/foundation/platform/platform'
import { watchUser } from '#/foundation/state/currentUser'
import { reportUnheardRuns } from './reportTaskEnd'

/** Loads the tasks of whoever signs in. Mounted once. */
export function useTaskBootstrap() {
  const userId = useUserStore(({ userState }) => userState.userId)

  useEffect(() => {
    if (userId) loadUserTasks()
  }, [userId])

  useEffect(() => {
    return contentEvents.on('appDeleted', forgetApp)
  }, [])
}

export async function loadUserTasks() {
  const { tasks, getTasks } = useTaskStore.getState()
  // In a browser the connection lives on in the background and has told everything.
  if (tasks.length) return platform.isInApp ? getTasks(true).then(reportUnheardRuns) : undefined

  const isSameUser = watchUser()
  await getTasks()
  reportUnheardRuns()
  // Asked afterwards: what the list still shows as running may have ended by now.
  const entrance = await taskPendApi.getTaskEntranceInfo().catch(() => undefined)
  if (!isSameUser()) return
  const { unReadNum = 0, latestNonWaitTask = null } = entrance?.data ?? {}
  const [unread] = unReadNum > 0 && latestNonWaitTask ? readTasks([latestNonWaitTask]) : []
  const running = useTaskStore.getState().tasks.find(({ isPending }) => isPending)
  const entranceTask = running && running.id !== unread?.id ? running : unread
  if (entranceTask) useTaskStore.setState({ noticeCount: unReadNum, entranceTask })
}

/** The results of a deleted app stay, but lead nowhere any more. */
function forgetApp({ shortId }: { shortId: ShortId }) {
  useTaskStore.getState().changeTasks(({ images }) =>
    images[0]?.appInfo?.shortId === shortId
      ? {
          images: images.map(image => ({
            ...image,
            conversation: undefined,
            appInfo: image.appInfo && { ...image.appInfo, state: 0 },
          })),
        }
      : undefined,
  )
}
