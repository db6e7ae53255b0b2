/*
 * Renders the collection page's frame with skeletons, using the same stylesheet and close button
 * as the real page so that little moves when that takes over. The loaded page shows HeadWords as
 * well, until it knows the collection's name.
 */
import { AppWallSkeleton } from '#/domain/apps/lists/AppWall'
import { PopupId } from '#/foundation/popupIds'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { classNames } from '#/ui-kit/classNames'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { ClosePage } from '#/wide-kit/ClosePage'
import styles from './CollectionPage.module.css'

/** The page until its code has come. */
export function CollectionOutline() {
  // Only a strict false means outside a popup; undefined counts as inside.
  const isOver = useInPopup() !== false
  return (
    <div className={classNames(styles.page, isOver && styles.over)} aria-busy="true">
      <div className={styles.head}>
        <div className={styles.words}>
          <HeadWords />
        </div>
        {isOver && <ClosePage id={PopupId.CollectionPage} className={styles.close} />}
      </div>
      <AppWallSkeleton />
    </div>
  )
}

export const HeadWords = () => (
  <>
    <Skeleton width={320} height={16} isStill />
    <Skeleton width={72} isStill className={styles.count} />
  </>
)
