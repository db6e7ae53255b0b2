/*
 * Draws the outline of a detail page, with head, inputs and picture, from placeholders. The
 * container is marked as busy, and the close button is the real one, bound to the id passed in.
 */
import type { PopupId } from '#/foundation/popupIds'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { ClosePage } from '#/wide-kit/ClosePage'
import styles from './details.module.css'

export const DetailSkeleton = ({ id }: { id: PopupId }) => (
  <div aria-busy="true">
    <div className={styles.head}>
      <Skeleton shape="avatar" width={44} height={44} isStill />
      <Skeleton width={160} isStill />
      <ClosePage id={id} />
    </div>
    <div className={styles.stage}>
      <div className={styles.inputs}>
        <Skeleton width="90%" isStill />
        <Skeleton width="60%" isStill />
      </div>
      <div className={styles.bed}>
        <Skeleton shape="picture" className={styles.waiting} />
      </div>
    </div>
  </div>
)
