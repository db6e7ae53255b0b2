import type { CSSProperties } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './CountBadge.module.css'

const MAX_COUNT = 99

/** How much is unread. Nothing for nothing, dots for more than anyone counts. */
export function CountBadge({ count, style }: { count: number; style?: CSSProperties }) {
  if (count <= 0) return null
  const isSingle = count < 10 || count > MAX_COUNT
  return (
    <span
      className={classNames(styles.badge, isSingle && styles.single, count === 1 && styles.one)}
      style={style}
    >
      {count > MAX_COUNT ? '···' : count}
    </span>
  )
}
