/*
 * Draws a plain button that doesn't submit a form unless the caller passes another type, since the
 * caller's props come later.
 */
import type { ComponentProps } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './Tooltip.module.css'

/** The small button inside a tooltip's text. */
export function BuildInButton({
  light = false,
  className,
  ...rest
}: ComponentProps<'button'> & { light?: boolean }) {
  return (
    <button type="button" {...rest} className={classNames(styles.button, light && styles.light, className)} />
  )
}
