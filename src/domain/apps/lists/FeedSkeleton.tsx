/*
 * Draws two fixed columns of three placeholder cards, with uneven heights like those of a real
 * wall.
 */
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import styles from './AppList.module.css'

/** Heights of the pictures in px. */
const COLUMNS = [
  [148, 246, 185],
  [185, 200, 246],
]

/** App cards on their way. */
export function FeedSkeleton() {
  // The heights are also the React keys: they must differ within a column, and so must the first
  // ones of the columns.
  return (
    <div className={styles.wall} aria-busy="true">
      {COLUMNS.map(heights => (
        <div key={heights[0]} className={styles.column}>
          {heights.map(height => (
            <div key={height}>
              <Skeleton shape="picture" height={height} />
              <div className={styles.lines}>
                <Skeleton width="70%" height={9} isStill />
                <Skeleton width="45%" height={7} isStill />
              </div>
            </div>
          ))}
        </div>
      ))}
    </div>
  )
}
