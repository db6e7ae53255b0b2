/*
 * Lays a tinted layer with a round spinner over its surroundings while isLoading is true, and
 * draws nothing otherwise. The translated words are there for the status role, the icon for the
 * eye.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon, type SvgIconProps } from '#/ui-kit/icons/SvgIcon'
import styles from './LoadingOverlay.module.css'

/**
 * Share of the disc that the icon fills: a spinner of 40 px holds an icon of 24.
 */
const ICON_PART = 0.6

interface LoadingOverlayProps {
  isLoading: boolean
  /** Opacity of the white over the content. */
  overlayOpacity?: number
  spinnerColor?: string
  spinnerSize?: number
  iconConfig?: Partial<SvgIconProps>
  className?: string
}

/** Covers its surroundings and swallows every press while something is under way. */
export function LoadingOverlay({
  isLoading,
  overlayOpacity = 0,
  spinnerColor = 'var(--theme-color-primary)',
  spinnerSize = 40,
  iconConfig,
  className,
}: LoadingOverlayProps) {
  if (!isLoading) return null
  // Stopping the click in the capture phase keeps it from React's click handlers further in and
  // from the bubbling ones of the ancestors. iconConfig can replace the icon's size and color, but
  // not its class, which comes after it.
  return (
    <div
      role="status"
      className={classNames(styles.overlay, className)}
      style={{ backgroundColor: `rgba(255, 255, 255, ${overlayOpacity})` }}
      onClickCapture={event => event.stopPropagation()}
    >
      <span className={styles.words}>{i18n.get('Common_loading_text')}</span>
      <span
        className={styles.spinner}
        style={{ width: spinnerSize, height: spinnerSize, backgroundColor: spinnerColor }}
      >
        <SvgIcon
          icon="base-loading"
          size={spinnerSize * ICON_PART}
          color="var(--white)"
          {...iconConfig}
          className={styles.icon}
        />
      </span>
    </div>
  )
}
