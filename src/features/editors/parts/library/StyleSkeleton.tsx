import { repeat, Skeleton } from '#/ui-kit/feedback/Skeleton'
import styles from './StyleLibrary.module.css'

const CARDS = 12

/** The library's cards while they are on the way. */
export const StyleSkeleton = () => (
  <div className={styles.grid} aria-busy>
    {repeat(CARDS, index => (
      <div key={index}>
        <Skeleton shape="picture" style={{ aspectRatio: '4 / 3' }} />
        <Skeleton width="60%" style={{ marginBlockStart: 8 }} />
      </div>
    ))}
  </div>
)
