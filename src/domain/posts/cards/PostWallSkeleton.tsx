/*
 * Draws columns of placeholders, each a picture with two lines below it, and marks the whole as
 * busy.
 */
import { repeat, Skeleton } from '#/ui-kit/feedback/Skeleton'
import styles from './PostWall.module.css'
import { postColumns } from './postColumns'

/**
 * An endless width passes all six steps, which gives 1 + 6 = 7 columns. There are three patterns
 * of heights, so they repeat: column 3 takes pattern 3 % 3 = 0 again.
 */
const MOST_COLUMNS = postColumns(Number.POSITIVE_INFINITY)
/** Heights of the pictures in px. */
const HEIGHTS = [
  [300, 240],
  [230, 320],
  [340, 220],
]

/** Pictures on their way. */
export const PostWallSkeleton = () => (
  <div className={styles.room} aria-busy="true">
    <div className={styles.wall}>
      {repeat(MOST_COLUMNS, column => (
        <div key={column} className={styles.column}>
          {HEIGHTS[column % HEIGHTS.length].map(height => (
            <div key={height}>
              <Skeleton shape="picture" height={height} className={styles.picture} />
              <Skeleton width="70%" height={9} isStill className={styles.line} />
              <Skeleton width="45%" height={9} isStill className={styles.line} />
            </div>
          ))}
        </div>
      ))}
    </div>
  </div>
)
