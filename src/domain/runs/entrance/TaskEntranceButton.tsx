/*
 * Draws the button that leads to the user's tasks, with a face that follows the task store: an
 * icon, a spinner, a countdown or the latest finished picture. A press passes requireLogin and
 * reaches openTasks, which loads an empty list first, then opens or closes the tasks and writes
 * the new status to the store. Face, label and class names are drawn from there again. With
 * hasColumn the button toggles the column; without it the tasks open as a popup.
 */
import { type ReactNode, useState } from 'react'
import { createPortal } from 'react-dom'
import { requireLogin } from '#/account/requireLogin'
import type { RunTask } from '#/domain/runs/model/readTasks'
import { readTaskTime } from '#/domain/runs/model/taskDisplay'
import { TaskState } from '#/domain/runs/model/taskTypes'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { i18n } from '#/foundation/i18n/i18n'
import { ElementId, TrackClickClass } from '#/foundation/markers'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { failureText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { openStack } from '#/navigation/popupStack'
import { classNames } from '#/ui-kit/classNames'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { useProcessingCountdown } from '#/ui-kit/hooks/useProcessingCountdown'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { TransparencyBackdrop } from '#/ui-kit/media/TransparencyBackdrop'
import styles from './TaskEntranceButton.module.css'

const ICON_PX = 24
const BADGE_PX = 16
const SPINNER_PX = 20
const FLYING_ICON_PX = 20

interface TaskEntranceButtonProps {
  /** Of the plain icon. */
  color?: string
  themeColor?: 'light' | 'dark'
  /** Opens and closes the column of tasks that wide windows have. */
  hasColumn?: boolean
  /** Called after the button has opened the tasks. */
  onClick?: () => void
  /**
   * findLanding looks for the default id, so a button with another one is not found as the place
   * where tasks land.
   */
  id?: string
}

/** Leads to the user's results, and shows what the latest one is doing. */
export function TaskEntranceButton({
  color,
  themeColor,
  hasColumn = false,
  onClick,
  id = ElementId.taskEntrance,
}: TaskEntranceButtonProps) {
  const entranceTask = useTaskStore(state => state.entranceTask)
  // Hands back the store's own record, so this selector causes a render only when a different
  // record is found.
  const runningTask = useTaskStore(({ tasks }) => tasks.find(({ state }) => state === TaskState.GOING))
  // Without a column this stays false whatever the store says, so the status cannot change the
  // face there.
  const isColumnOpen = useTaskStore(state => hasColumn && state.taskViewStatus !== 'close')
  // News is held back while the entrance task is pending: a noticeCount of 3 shows as 0 until that
  // ends, then as 3.
  const newsCount = useTaskStore(state => (entranceTask?.isPending ? 0 : state.noticeCount))

  const [isAwaited, setIsAwaited] = useState(false)

  async function openTasks() {
    const { getTasks, updateTaskViewStatus, taskViewStatus } = useTaskStore.getState()
    // Right after a sign-in the list is still on its way.
    if (!useTaskStore.getState().tasks.length) {
      setIsAwaited(true)
      await getTasks()
      setIsAwaited(false)
    }
    // Read afresh, since the state taken before the wait does not change when getTasks fills the
    // store.
    const { tasks, paging } = useTaskStore.getState()
    const [latest] = tasks
    if (!latest) {
      // An empty list can mean a failed load or no tasks yet, and the toast tells which. Either
      // way nothing opens and onClick is not called.
      if (paging.isFailed) Toast.error(failureText('Module_Loading_Failed_Toast'))
      else Toast.info(i18n.get('Task_Empty_Toast'))
      return
    }
    if (!hasColumn) openStack(PopupId.TaskView, { inTask: true })
    // Any status but 'close' counts as open, so it goes to 'close'; only 'close' turns into
    // 'sidebar'.
    updateTaskViewStatus(taskViewStatus === 'close' ? 'sidebar' : 'close')
    // The first task of the list counts as the latest, and becomes the current one on closing as
    // well.
    useTaskStore.setState({ currentTaskId: latest.id })
    onClick?.()
  }

  // The first match wins: open column, first load, pending task, finished picture. The plain icon
  // is left for everything else.
  function renderFace(): ReactNode {
    const icon = <SvgIcon icon="base-task" size={ICON_PX} color={color} />
    if (isColumnOpen) return icon
    if (isAwaited) return <Spinner size={SPINNER_PX} color="currentColor" />
    if (entranceTask?.isPending) {
      // A pending task that is not itself going gives its place to the first one that is. If none
      // is, there is nothing to count down and the icon stays.
      const shown = entranceTask.state === TaskState.GOING ? entranceTask : runningTask
      return shown ? <TaskCountdownRing task={shown} /> : icon
    }
    const pictureUrl = entranceTask?.isSuccess && entranceTask.images[0]?.stillUrl
    if (!pictureUrl) return icon
    return (
      <span className={styles.picture}>
        <TransparencyBackdrop size={10} radius={12} sameLayer />
        <img src={cdnImageUrl(pictureUrl, { resize: '300' })} alt="" />
        <SvgIcon icon="base-checkBox-select" size={BADGE_PX} className={styles.done} />
      </span>
    )
  }

  // Three news add (3) to the spoken name, because the visible count is hidden from screen
  // readers.
  const name = i18n.get('Tasks_RecentPage_Title')
  return (
    <button
      type="button"
      id={id}
      aria-label={newsCount > 0 ? `${name} (${newsCount})` : name}
      aria-expanded={hasColumn ? isColumnOpen : undefined}
      className={classNames(
        styles.entrance,
        themeColor === 'dark' && styles.dark,
        newsCount > 0 && !hasColumn && styles.news,
        isColumnOpen ? TrackClickClass.TASK_BUTTON_TO_CLOSE : TrackClickClass.TASK_BUTTON_TO_OPEN,
      )}
      onClick={() => requireLogin('none', () => void openTasks())}
    >
      {renderFace()}
      {hasColumn && newsCount > 0 && (
        <b className={styles.count} aria-hidden>
          {newsCount}
        </b>
      )}
      <FlyingTask />
    </button>
  )
}

/** The seconds that a running task still needs, in a frame that fills up. */
function TaskCountdownRing({ task }: { task: RunTask }) {
  const { countdown, percent } = useProcessingCountdown(readTaskTime(task))
  // Rounds down, so 12.9 reads 12s, and the last part of a second already shows the spinner.
  const seconds = Math.floor(countdown)
  // Extra time in the queue would only worry.
  const isUncounted = seconds === 0 || countdown > (task.originProcessTime || task.processTime)
  if (isUncounted) return <Spinner size={SPINNER_PX} color="currentColor" />
  return (
    <span className={styles.ring}>
      <svg viewBox="0 0 40 40" aria-hidden="true">
        <rect x="4" y="4" width="32" height="32" rx="10" className={styles.ground} />
        <path
          d="M20 2H26A12 12 0 0 1 38 14V26A12 12 0 0 1 26 38H14A12 12 0 0 1 2 26V14A12 12 0 0 1 14 2Z"
          className={styles.passed}
          pathLength="100"
          strokeDasharray={`${percent * 100} 100`}
        />
      </svg>
      <bdi aria-hidden="true">{seconds}s</bdi>
    </span>
  )
}

/** Waits, unseen, for `flyTaskToEntrance`. */
function FlyingTask() {
  // Lies in the body but comes and goes with the button. flyTaskToEntrance does nothing when it
  // finds no such element.
  return createPortal(
    <span id={ElementId.flyingTask} className={styles.flying} hidden aria-hidden="true">
      <SvgIcon icon="base-task" size={FLYING_ICON_PX} />
    </span>,
    document.body,
  )
}
