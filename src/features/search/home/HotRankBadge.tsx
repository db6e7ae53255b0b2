import styles from './HotRankBadge.module.css'

const COLORS = ['#ff332b', '#ff9f00', '#ffd600']

/** The place in a list, counted from 0. The first three shine. */
export function HotRankBadge({ index }: { index: number }) {
  const color = COLORS[index]
  return (
    <span
      className={styles.badge}
      data-top={color !== undefined || undefined}
      style={{ color: color && `var(--badge-ink, ${color})` }}
    >
      {index + 1}
    </span>
  )
}
