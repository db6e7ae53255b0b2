/*
 * Holds the place of the label bar while it loads, using the same styles.
 */
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import styles from './LabelBar.module.css'

/**
 * The widths also serve as keys, so no two may be equal.
 */
const WIDTHS = [52, 88, 104, 76, 96]

export function LabelBarSkeleton() {
  return (
    <div className={styles.bar} aria-busy="true">
      <div className={styles.row}>
        {WIDTHS.map(width => (
          <Skeleton key={width} shape="button" width={width} height={32} style={{ flex: 'none' }} />
        ))}
      </div>
    </div>
  )
}
