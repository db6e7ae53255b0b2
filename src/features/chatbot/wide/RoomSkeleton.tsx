/*
 * Draws the outline of a talk before its character or conversation is there. It borrows the
 * classes of the real room, so both share one layout, and only the pieces without a class of their
 * own are sized here.
 */
import { Skeleton, SkeletonBox } from '#/ui-kit/feedback/Skeleton'
import styles from './Room.module.css'

/**
 * The same as HEAD_PX in Room.tsx; change both together, or the head jumps when the real one
 * arrives.
 */
const HEAD_PX = 88
/**
 * Matches PORTRAIT_PX in Room.tsx for the same reason.
 */
const PORTRAIT_PX = 36

/** A talk on its way: who it is with, their first words, and the field to answer in. */
export const RoomSkeleton = () => (
  <div className={`${styles.room} ${styles.coming}`}>
    <SkeletonBox className={styles.talk}>
      <div className={styles.first}>
        <div className={styles.head}>
          <Skeleton shape="avatar" width={HEAD_PX} height={HEAD_PX} className={styles.portrait} />
          <Skeleton width={120} height={14} isStill className={styles.line} />
          <Skeleton width={360} isStill className={styles.line} />
        </div>
        <div className={styles.words}>
          <Skeleton shape="avatar" width={PORTRAIT_PX} height={PORTRAIT_PX} isStill />
          <Skeleton shape="picture" width="62%" height={66} />
        </div>
      </div>
      <Skeleton shape="button" height={52} isStill className={styles.answer} />
      <Skeleton width={300} height={6} isStill className={styles.line} />
    </SkeletonBox>
  </div>
)
