/*
 * Shows the time a running task still needs as whole seconds in a filling frame, or as a spinner
 * when there is no sensible number to show.
 */
import type { TaskRecord } from '#/domain/runs/model/TaskRecord'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { useProcessingCountdown } from '#/ui-kit/hooks/processingCountdownHooks'
import { readTaskTime } from '../tasks/readTaskTime'
import styles from './TaskCountdownRing.module.css'

const SPINNER_PX = 20

/** The seconds that a running task still needs, in a frame that fills up. */
export function TaskCountdownRing({ task }: { task: TaskRecord }) {
  // The percent is a fraction of one: 0.25 draws a dash of 25 along a path whose length is set to
  // 100.
  const { countdown, percent } = useProcessingCountdown(readTaskTime(task))
  const seconds = Math.floor(countdown)
  // Extra time in the queue would only worry.
  const isUncounted = seconds === 0 || countdown > (task.originProcessTime || task.processTime)
  // With an original time of 30, a countdown of 45 gives the spinner and 29.6 reads 29s. An
  // original time of zero or none falls back to processTime.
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
      <bdi>{seconds}s</bdi>
    </span>
  )
}
