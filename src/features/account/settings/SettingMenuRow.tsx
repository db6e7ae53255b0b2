/*
 * Draws one row of a settings list as a button: icon with an optional red dot, title with an
 * optional value, and an arrow. It keeps no state; the caller decides what is shown and what a tap
 * does. `LanguagePopup` borrows the `row` class of the same stylesheet, so a change there alters
 * the language list too.
 */
import type { ReactNode } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { RedDot } from '#/ui-kit/feedback/RedDot'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './SettingMenuRow.module.css'

interface SettingMenuRowProps {
  icon: IconName
  title: string
  /** What is set at present. */
  value?: ReactNode
  hasDot?: boolean
  /** A line stands above it. */
  startsGroup?: boolean
  isDanger?: boolean
  /** Leads to a screen of its own. */
  hasArrow?: boolean
  /**
   * Disables the button, so a second tap can't start the action again while the first one runs.
   */
  isBusy?: boolean
  onClick: () => void
}

export function SettingMenuRow({
  icon,
  title,
  value,
  hasDot = false,
  startsGroup = false,
  isDanger = false,
  hasArrow = true,
  isBusy = false,
  onClick,
}: SettingMenuRowProps) {
  return (
    <button
      type="button"
      className={classNames(styles.row, startsGroup && styles.first, isDanger && styles.danger)}
      disabled={isBusy}
      onClick={onClick}
    >
      <span className={styles.icon}>
        <SvgIcon icon={icon} size={20} />
        {hasDot && <RedDot className={styles.dot} />}
      </span>
      <span className={styles.words}>
        {title}
        {value && <span className={styles.value}>{value}</span>}
      </span>
      {hasArrow && <SvgIcon className={styles.arrow} icon="base-arrowRight" size={16} />}
    </button>
  )
}
