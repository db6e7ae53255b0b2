/*
 * Imitates the filter bar in its own stylesheet: one line for the order and one button shape for
 * each width listed.
 */
import { repeat, Skeleton } from '#/ui-kit/feedback/Skeleton'
import styles from './FilterBar.module.css'

const LABEL_WIDTHS = [46, 92, 104, 76, 116, 68, 128, 88]

/** An order and labels on their way. */
export const FilterSkeleton = () => (
  <div className={styles.bar} aria-busy="true">
    <Skeleton width={66} height={12} isStill />
    {repeat(LABEL_WIDTHS.length, index => (
      <Skeleton key={index} shape="button" width={LABEL_WIDTHS[index]} height={32} isStill />
    ))}
  </div>
)
