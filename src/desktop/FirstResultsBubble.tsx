/*
 * Watches the task store until the first six tasks are all finished `GENERATE` runs, then shows a
 * bubble to that user once. A map in local storage, keyed by user id, remembers who was told, and
 * `shownTo` holds whom the bubble on screen is for. Opening the task column takes it away.
 */
import { useEffect, useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { TaskType } from '#/domain/runs/model/taskTypes'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { i18n } from '#/foundation/i18n/i18n'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { GuideBubble } from '#/ui-kit/feedback/GuideBubble'
import styles from './FirstResultsBubble.module.css'

const FIRST_RESULTS = 6

/** Beside the tasks' entrance of wide windows: says once, after somebody's first results, where these are found. */
export function FirstResultsBubble() {
  const userId = useUserStore(state => state.userState.userId ?? '')
  const isColumnOpen = useTaskStore(state => state.taskViewStatus !== 'close')
  // The selector returns a boolean, so task updates that leave the answer unchanged cause no new
  // render. Five tasks fail on length, even if all are done.
  const isDue = useTaskStore(({ tasks }) => {
    const latest = tasks.slice(0, FIRST_RESULTS)
    return (
      latest.length === FIRST_RESULTS && latest.every(task => task.isDone && task.type === TaskType.GENERATE)
    )
  })
  const [shownTo, setShownTo] = useState('')

  useEffect(() => {
    if (!isDue || !userId) return
    const told = encryptedLocalStorage.getItem<Record<string, true>>(STORAGE_KEYS.POPOVER_USER_MAP) ?? {}
    if (told[userId]) return
    // Noted before it is shown, so a reload while the bubble is open does not bring it back.
    // Spreading `told` keeps the other users' entries.
    encryptedLocalStorage.setItem(STORAGE_KEYS.POPOVER_USER_MAP, { ...told, [userId]: true })
    setShownTo(userId)
  }, [isDue, userId])
  useEffect(() => {
    if (isColumnOpen) setShownTo('')
  }, [isColumnOpen])

  return (
    <div role="status" className={styles.place}>
      {shownTo !== '' && shownTo === userId && (
        <div className={styles.bubble}>
          <GuideBubble position="rightTop" type="task" withFloat arrowOffset={{ right: 17 }}>
            {i18n.get('Onboarding_Rawimageisdone_Text')}
          </GuideBubble>
        </div>
      )}
    </div>
  )
}
