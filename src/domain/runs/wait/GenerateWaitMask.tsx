import { useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { ProgressBar } from '#/ui-kit/feedback/ProgressBar'
import { type ProcessingBarProps, useProcessingCountdown } from '#/ui-kit/hooks/useProcessingCountdown'
import styles from './GenerateWaitMask.module.css'

export interface GenerateWaitMaskProps {
  time: ProcessingBarProps
  /** The task stands in the queue: nothing is counted yet. */
  generateDisabled: boolean
  /** Whole seconds are enough. */
  isBrief?: boolean
  /** What is happening meanwhile, step by step. */
  story?: string[]
  className?: string
}

/** What is happening to a task now, the seconds it still needs, and how far it is. */
export function GenerateWaitMask({
  time,
  generateDisabled,
  isBrief,
  story = [],
  className,
}: GenerateWaitMaskProps) {
  const { countdown, duration, percent } = useProcessingCountdown(time)
  const { originalEstimatedTime } = time
  const [hasBegun, setHasBegun] = useState(false)
  const isCounting =
    hasBegun || (!generateDisabled && originalEstimatedTime > 0 && countdown <= originalEstimatedTime)
  // A new estimate does not send a running task back into the queue.
  if (isCounting && !hasBegun) setHasBegun(true)

  function renderStage(): string {
    if (isCounting && countdown > 0) return i18n.get('Business_GenerateLoading_Text')
    if (isCounting) return i18n.get('Business_ResultComingLoading_Text')
    // Time beyond the estimate is spent in the queue.
    const isNext = !generateDisabled && originalEstimatedTime > 0
    return i18n.get(isNext ? 'App_Generate_Pending' : 'AppDetails_GenerateWait')
  }

  const isRunning = isCounting && countdown > 0
  // As everywhere else that the task is counted.
  const seconds = Math.floor(countdown)
  const step = isRunning && story[Math.min(story.length - 1, Math.floor(percent * story.length))]
  return (
    <div className={classNames(styles.progress, className)}>
      <h2 className={styles.stage} aria-live="polite">
        {step || renderStage()}
      </h2>
      <p className={styles.seconds}>
        {step && !isBrief && `${renderStage()} `}
        {isRunning && isBrief && seconds > 0 && i18n.get('Tasks_TimeLeft_Text', { number: seconds })}
        {isRunning && !isBrief && (
          <bdi>
            {countdown.toFixed(1)} {i18n.get('Unit_S')}
          </bdi>
        )}
      </p>
      <ProgressBar
        running={isCounting}
        duration={duration}
        durationPercent={percent}
        className={styles.bar}
      />
    </div>
  )
}
