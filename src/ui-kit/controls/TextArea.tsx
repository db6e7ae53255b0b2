import type { ComponentProps } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './TextArea.module.css'

const MIN_ROWS = 2

/** Grows with its text. */
export function TextArea({ className, rows = MIN_ROWS, ...rest }: ComponentProps<'textarea'>) {
  return <textarea {...rest} rows={rows} className={classNames(styles.area, className)} />
}
