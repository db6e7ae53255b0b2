import type { ReactNode } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './Tag.module.css'

/** A small word in moonlight: new, here or yours. */
export function Tag({ children, className }: { children: ReactNode; className?: string }) {
  return <span className={classNames(styles.tag, className)}>{children}</span>
}
