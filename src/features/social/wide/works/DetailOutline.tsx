import { PopupId } from '#/foundation/popupIds'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { classNames } from '#/ui-kit/classNames'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { ClosePage } from '#/wide-kit/ClosePage'
import styles from './details.module.css'

/** A post on its way. One can leave from the first moment on. */
export const PostOutline = () => <DetailOutline id={PopupId.PostDetail} />

/** A picture on its way, over its list or on a page of its own. */
export const PictureOutline = () => {
  const isOver = useInPopup() !== false
  return (
    <DetailOutline id={PopupId.PicturePage} className={classNames(styles.alone, isOver && styles.over)} />
  )
}

const DetailOutline = ({ id, className }: { id: PopupId; className?: string }) => (
  <div aria-busy="true" className={className}>
    <div className={styles.head}>
      <div className={styles.author}>
        <Skeleton shape="avatar" width={44} height={44} isStill />
        <Skeleton width={160} isStill />
      </div>
      <ClosePage id={id} className={styles.close} />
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
