/*
 * Renders a play button while isPaused is true and nothing otherwise; it keeps no state, so the
 * owner has to change isPaused after onClick.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './PlayOverlay.module.css'

interface PlayOverlayProps {
  isPaused: boolean
  onClick: () => void
  className?: string
}

/** The large mark on a video that rests. */
export function PlayOverlay({ isPaused, onClick, className }: PlayOverlayProps) {
  if (!isPaused) return null
  return (
    <button
      type="button"
      aria-label={i18n.get('Common_Play_Action')}
      className={classNames(styles.overlay, className)}
      onClick={event => {
        // A handler around the button that toggles playback would otherwise get the same click and
        // undo the start.
        event.stopPropagation()
        onClick()
      }}
    >
      <SvgIcon icon="base-play" size={36} />
    </button>
  )
}
