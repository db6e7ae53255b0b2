/*
 * Draws a notice with an optional sign, action and close button, and takes itself off the page
 * when closed. Closing has two steps: the press sets the leaving style, and the end of that
 * animation removes the alert and calls `afterClose`. The alert holds this state itself, so the
 * parent is told of the closing but doesn't steer it.
 */
import { type ComponentProps, type MouseEvent, type ReactNode, useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './Alert.module.css'

const ICONS = {
  info: 'toast-info',
  success: 'toast-success',
  warning: 'toast-warning',
  error: 'toast-error',
} satisfies Record<string, IconName>

const CLOSE_ICON = <SvgIcon icon="base-close" size={16} />

interface AlertProps extends Omit<ComponentProps<'div'>, 'content'> {
  type?: keyof typeof ICONS
  content?: ReactNode
  /** Stands after the content. */
  action?: ReactNode
  /** In place of the type's own sign. */
  icon?: IconName
  showIcon?: boolean
  closable?: boolean
  closeElement?: ReactNode
  /**
   * Called at the press, while the alert is still on the page and its animation is about to start.
   */
  onClose?: (event: MouseEvent) => void
  /** Called once the alert has left the page. */
  afterClose?: () => void
  customSuffixElement?: ReactNode
}

/** A notice that stands in its place on the page until it is closed. */
export function Alert({
  type = 'info',
  content,
  action,
  icon = ICONS[type],
  showIcon = true,
  closable = false,
  closeElement = CLOSE_ICON,
  onClose,
  afterClose,
  customSuffixElement,
  className,
  ...rest
}: AlertProps) {
  // There is no way back from `gone`: new content in the same mounted alert stays hidden, and
  // showing it again takes a new `key` or a new mount.
  const [state, setState] = useState<'shown' | 'leaving' | 'gone'>('shown')
  if (state === 'gone') return null

  function finish() {
    // Animations that end while the alert is still shown, its own or one bubbling up from its
    // content, must not remove it.
    if (state !== 'leaving') return
    setState('gone')
    afterClose?.()
  }

  return (
    <div
      role="alert"
      {...rest}
      className={classNames(styles.alert, styles[type], state === 'leaving' && styles.leaving, className)}
      onAnimationEnd={finish}
    >
      {showIcon && <SvgIcon icon={icon} size={20} className={styles.icon} />}
      <div className={styles.content}>{content}</div>
      {action && <div>{action}</div>}
      {closable && (
        <button
          type="button"
          className={styles.close}
          aria-label={i18n.get('Common_Close_Action')}
          onClick={event => {
            // Nothing but an animation's end leads on from here, so the leaving style needs an
            // animation; without one the alert would stay and `afterClose` would not run.
            setState('leaving')
            onClose?.(event)
          }}
        >
          {closeElement}
        </button>
      )}
      {customSuffixElement}
    </div>
  )
}
