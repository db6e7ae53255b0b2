/*
 * Draws a button with a single icon and, on demand, a red dot.
 */
import type { ComponentProps } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { RedDot } from '#/ui-kit/feedback/RedDot'
import { type IconSource, SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './Header.module.css'

const ICON_PX = 24

/**
 * Children are left out and the label is required, because an icon alone gives the button no name.
 * The type is button unless the caller passes another.
 */
interface HeaderButtonProps extends Omit<ComponentProps<'button'>, 'children'> {
  icon: IconSource
  'aria-label': string
  /** A red dot: there is something new behind it. */
  hasDot?: boolean
}

/** An icon in a header. */
export function HeaderButton({ icon, hasDot, className, ...rest }: HeaderButtonProps) {
  return (
    <button type="button" {...rest} className={classNames(styles.button, className)}>
      <SvgIcon icon={icon} size={ICON_PX} />
      {hasDot && <RedDot className={styles.dot} />}
    </button>
  )
}
