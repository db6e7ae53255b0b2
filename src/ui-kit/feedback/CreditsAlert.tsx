/*
 * Draws a bar with a coin, a message and, if given, a bold amount and a text that looks like a
 * link. It handles no presses itself.
 */
import type { CSSProperties, ReactNode } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './CreditsAlert.module.css'

export interface CreditsAlertProps {
  message: ReactNode
  /**
   * Number and text are joined by a non-breaking space, so they don't part at a line's end. A
   * `num` of 0 is shown too, since the check is on the object.
   */
  label?: { num: number | string; text: string }
  /** Only looks like a link: the bar's surroundings answer the press. */
  link?: { text: string }
  className?: string
  style?: CSSProperties
}

export function CreditsAlert({ message, label, link, className, style }: CreditsAlertProps) {
  return (
    <div className={classNames(styles.bar, className)} style={style}>
      <SvgIcon icon="base-coin" size={20} />
      <span className={styles.message}>{message}</span>
      {label && (
        <b>
          {label.num}&nbsp;{label.text}
        </b>
      )}
      {link && <span className={styles.link}>{link.text}</span>}
    </div>
  )
}
