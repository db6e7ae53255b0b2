/*
 * Renders a native textarea that gives its row count to the element and, as `--rows`, to the
 * stylesheet; a caller's `style` is spread last and wins.
 */
import type { ComponentProps, CSSProperties } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './TextArea.module.css'

const MIN_ROWS = 2

/** Grows with its text, from the height of `rows`. */
export function TextArea({ className, style, rows = MIN_ROWS, ...rest }: ComponentProps<'textarea'>) {
  return (
    <textarea
      {...rest}
      rows={rows}
      className={classNames(styles.area, className)}
      style={{ '--rows': rows, ...style } as CSSProperties}
    />
  )
}
