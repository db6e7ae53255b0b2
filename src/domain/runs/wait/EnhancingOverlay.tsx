import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { useProcessingCountdown } from '#/ui-kit/hooks/useProcessingCountdown'
import styles from './overlays.module.css'

const USUAL_S = 13
/** What happens when this many seconds are left, and more. */
const STAGES: [secondsLeft: number, text: TextKey][] = [
  [5, 'Business_EnhancingLoading_Text'],
  [1, 'Business_SavingImageLoading_Text'],
]

interface EnhancingOverlayProps {
  /** In milliseconds. An overlay that comes back goes on from there. */
  startTime: number
  /** Seconds that it takes, as far as one knows. */
  duration?: number
  className?: string
}

/** Lies over a picture of which a sharper copy is being made. */
export function EnhancingOverlay({ startTime, duration = USUAL_S, className }: EnhancingOverlayProps) {
  const { countdown } = useProcessingCountdown({
    startDate: String(startTime),
    actualDisplayTime: duration,
    originalEstimatedTime: duration,
  })
  const [, text = 'Business_ComingLoading_Text'] = STAGES.find(([left]) => countdown > left) ?? []
  return (
    <div className={classNames(styles.enhancing, className)} data-tone="night">
      <Spinner size={32} color="currentColor" />
      <p role="status">{i18n.get(text)}</p>
      {countdown > 0 && (
        <bdi className={styles.seconds}>
          {countdown.toFixed(1)} {i18n.get('Unit_S')}
        </bdi>
      )}
    </div>
  )
}
