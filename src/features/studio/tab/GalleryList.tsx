/*
 * Draws the galleries from the shared store as a virtual list that loads further pages as its end
 * comes near. Before anything is there to show, the component keeps asking by itself and displays
 * a skeleton or a failure. Later the list's end triggers loading, and a failed page waits for the
 * user to retry.
 */
import { type RefObject, useEffect } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { StudioSkeleton } from '#/ui-kit/feedback/screenSkeletons'
import { VirtualList } from '#/ui-kit/lists/VirtualList'
import styles from './GalleryList.module.css'
import { GalleryRow } from './GalleryRow'
import { useGalleryStore } from './useGalleryStore'

const GAP_PX = 24
const DRAWN_PX = 1000

/**
 * Reads the store when the report is sent, so it needs no fresh callback for new pages. An id that
 * is no longer in the list is reported with type 0.
 */
function reportSeen(ids: string[]) {
  const { items } = useGalleryStore.getState().galleries
  tracker.exposure.appgallery_exposure({
    exposureList: ids.map(id => ({
      gallery_id: id,
      gallery_type: items.find(gallery => gallery.id === id)?.type ?? 0,
    })),
  })
}

/** One gallery below the other, without an end until the server says so. */
export function GalleryList({ scrollRef }: { scrollRef: RefObject<HTMLElement | null> }) {
  const { galleries, loadMore } = useGalleryStore()
  const userId = useUserStore(({ userState }) => userState.userId)
  const { items, isFailed, isLoading, hasMore } = galleries
  const isEmpty = items.length === 0

  // Pages that hold nothing to show are passed over.
  useEffect(() => {
    // After an empty page `isLoading` turns false again, which reruns the effect and fetches the
    // next one. It ends with the first gallery, with no more pages or with a failure; without the
    // check for failure it would retry endlessly. A change of user runs it again as well.
    if (isEmpty && hasMore && !isLoading && !isFailed) void loadMore()
  }, [isEmpty, hasMore, isLoading, isFailed, loadMore, userId])

  if (isEmpty) {
    // Failure goes first, since `hasMore` may still be true then and the skeleton would hide the
    // retry button.
    if (isFailed) return <LoadFailure onRetry={() => void loadMore()} />
    // With no galleries and no more pages this is false, and nothing is drawn.
    return hasMore && <StudioSkeleton className={styles.skeleton} />
  }
  return (
    <div className={styles.list}>
      <VirtualList
        originalList={items}
        scrollContainerRef={scrollRef}
        gap={GAP_PX}
        offsetHeight={DRAWN_PX}
        itemRender={gallery => <GalleryRow gallery={gallery} />}
        page={galleries}
        showBottomTips={false}
        onReachEnd={() => hasMore && !isLoading && !isFailed && void loadMore()}
        exposure={{ send: reportSeen, idGetter: ({ id }) => id }}
      />
      <ListEnd {...galleries} onRetry={() => void loadMore()} />
    </div>
  )
}
