/*
 * Puts an optional caption under a spinner and announces both as a status. className and style go
 * to the box around them, every other spinner prop to the spinner itself.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import styles from './LoadingIndicator.module.css'
import { Spinner, type SpinnerProps } from './Spinner'

interface LoadingIndicatorProps extends SpinnerProps {
  /** An empty text leaves the caption out. */
  text?: string
}

/**
 * A default stands in only for undefined, which is why an empty text is kept and hides the
 * caption.
 */
export function LoadingIndicator({
  text = i18n.get('Common_loading_text'),
  color = 'var(--theme-color-primary, var(--color-brand-400))',
  className,
  style,
  ...spinner
}: LoadingIndicatorProps) {
  return (
    <div role="status" className={classNames(styles.box, className)} style={style}>
      <Spinner {...spinner} color={color} />
      {text && <p className={styles.text}>{text}</p>}
    </div>
  )
}
