/*
 * Lets the user pick one of their pictures of an app, and loads them page by page. Each opened
 * sheet has a small store of its own: `pagedList` reads and writes its `images`, and the component
 * draws from it. The sentinel after the pictures asks for the next page when it comes into view.
 * Tapping a picture only calls `onSelector`.
 */
import { useState } from 'react'
import { createStore, useStore } from 'zustand'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import { commentApi } from '#/foundation/api/commentApi'
import type { PublicationId } from '#/foundation/api/records/common'
import type { HistoryImage } from '#/foundation/api/records/tasks'
import { i18n } from '#/foundation/i18n/i18n'
import { withStaticBase } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'
import { popStack } from '#/navigation/popupStack'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { useLoadMoreSentinel } from '#/ui-kit/hooks/useInView'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import styles from './CommentImageSelector.module.css'

/** The first ones fill the sheet. */
const FIRST_PAGE = 7
/**
 * For each page after the first. With 7 and then 20, two full pages give 27 pictures.
 */
const NEXT_PAGE = 20
/**
 * The width asked of the image service, so that the grid does not load pictures in full size.
 */
const PICTURE_WIDTH = 500

export interface CommentImageSelectorProps {
  /** Of which app the user's own pictures are shown. */
  appId: PublicationId
  /**
   * The sheet stays open after a choice. Whoever opened it has to close it, as `CommentEditor`
   * does.
   */
  onSelector: (image: HistoryImage) => void
}

/**
 * Makes a new store at each call, so two sheets, or two apps, do not share pictures.
 */
function createImageHistoryList(appId: PublicationId) {
  return createStore<{ images: PagedList<HistoryImage>; loadMore: () => Promise<void> }>()((set, get) => {
    const { loadMore } = pagedList<HistoryImage>({
      read: () => get().images,
      write: images => set({ images }),
      // `lastValue` tells where the page before ended. It is missing on the first request, which
      // is how the page size is chosen.
      request: ({ lastValue }) =>
        commentApi.commentGalleryList({
          pubIdList: [appId],
          pageSize: lastValue ? NEXT_PAGE : FIRST_PAGE,
          lastValue,
        }),
    })
    return { images: emptyList(), loadMore }
  })
}

/** The user's own pictures of an app, one of which can be put into a comment. */
export function CommentImageSelector({ appId, onSelector }: CommentImageSelectorProps) {
  // The initializer runs once per mount, so the pictures survive redraws. It also means that a
  // later change of `appId` would not change the list.
  const [store] = useState(() => createImageHistoryList(appId))
  const { images, loadMore } = useStore(store)
  const { items, hasMore, isLoading, isFailed } = images
  // Off while a page is loading, so that none is asked for twice, and off after a failure, so that
  // a visible sentinel does not repeat it endlessly. From there `ListEnd` offers the retry.
  const sentinel = useLoadMoreSentinel(loadMore, hasMore && !isLoading && !isFailed)

  return (
    <div className={styles.sheet}>
      <SheetHeader
        title={i18n.get('HistoryImagePopup_Title')}
        onClose={() => popStack(PopupId.CommentImageSelector)}
      />
      <p className={styles.subtitle}>{i18n.get('HistoryImagePopup_subTitle')}</p>
      <div className={styles.images}>
        {items.map(image => (
          <button
            key={image.id}
            type="button"
            className={styles.image}
            aria-label={i18n.get('Common_Picture_Label')}
            onClick={() => onSelector(image)}
          >
            <BaseImage
              src={cdnImageUrl(withStaticBase(image.path), { resize: PICTURE_WIDTH })}
              alt=""
              opacityAnimation
            />
          </button>
        ))}
      </div>
      {sentinel}
      {items.length === 0 && !hasMore ? (
        <ErrorView type={ErrorViewType.HISTORY_POPUP_EMPTY} />
      ) : (
        (hasMore || isFailed) && (
          <ListEnd hasMore={hasMore} isLoading={isLoading} isFailed={isFailed} onRetry={loadMore} />
        )
      )}
    </div>
  )
}
