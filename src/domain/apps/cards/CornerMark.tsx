import type { CSSProperties } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './CornerMark.module.css'

const LOOKS: Record<string, string | undefined> = {
  Hot: styles.hot,
  Recent: styles.recent,
  New: styles.new,
  'For you': styles.forYou,
}

/** A small badge in the corner of a card; other sources have none. */
export function CornerMark({ source, style }: { source?: string; style?: CSSProperties }) {
  const look = source !== undefined && Object.hasOwn(LOOKS, source) ? LOOKS[source] : undefined
  if (!look) return null
  return (
    <span className={classNames(styles.mark, look)} style={style}>
      {source}
    </span>
  )
}
