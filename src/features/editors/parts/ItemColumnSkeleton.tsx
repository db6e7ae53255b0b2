import { Skeleton, SkeletonBox } from '#/ui-kit/feedback/Skeleton'
import styles from './ItemColumnSkeleton.module.css'

/** The column of cards while its app is on the way: each lies where the cards of a new app will. */
export const ItemColumnSkeleton = () => (
  <SkeletonBox className={styles.column}>
    <Skeleton width={140} className={styles.title} />
    <Skeleton shape="picture" height={124} className={styles.card} />
    <div className={styles.row}>
      <Skeleton shape="button" width={136} height={36} />
      <Skeleton shape="button" width={168} height={36} />
      <Skeleton shape="button" width={36} height={36} className={styles.last} />
    </div>
    <div className={styles.row}>
      <Skeleton shape="picture" height={86} className={styles.card} />
      <Skeleton shape="picture" height={86} className={styles.card} />
    </div>
    <div className={styles.row}>
      <Skeleton shape="picture" height={44} className={styles.card} />
      <Skeleton shape="picture" height={44} className={styles.card} />
    </div>
  </SkeletonBox>
)
