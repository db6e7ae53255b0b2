import { Skeleton, SkeletonBox } from '#/ui-kit/feedback/Skeleton'
import styles from './ItemColumnSkeleton.module.css'

/** The column of cards while its app is on the way: the prompt, the buttons that add, style and size. */
export const ItemColumnSkeleton = () => (
  <SkeletonBox className={styles.column}>
    <Skeleton shape="picture" height={160} className={styles.card} />
    <div className={styles.row}>
      <Skeleton shape="button" width={136} height={36} />
      <Skeleton shape="button" width={168} height={36} />
      <Skeleton shape="button" width={36} height={36} />
    </div>
    <div className={styles.row}>
      <Skeleton shape="picture" height={86} className={styles.card} />
      <Skeleton shape="picture" height={86} className={styles.card} />
    </div>
  </SkeletonBox>
)
