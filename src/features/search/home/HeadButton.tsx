/*
 * Draws a small icon button; className comes after the spread, so a caller's handlers and label
 * get through but a className of its own is replaced.
 */
import type { ComponentProps } from 'react'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './SearchHome.module.css'

interface HeadButtonProps extends ComponentProps<'button'> {
  icon: IconName
  'aria-label': string
}

/** An icon at the end of a heading. */
export const HeadButton = ({ icon, ...rest }: HeadButtonProps) => (
  <button type="button" {...rest} className={styles.headButton}>
    <SvgIcon icon={icon} size={20} />
  </button>
)
