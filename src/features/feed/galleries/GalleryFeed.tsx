/*
 * Lays out a gallery page: a header with back button and title, and below it a masonry of app
 * cards that loads more as it is scrolled. The apps and loading flags come from the nearest list
 * store, so a caller has to provide that store and start the first load itself. The caller's
 * loadMore is used for further pages only, and only when nothing is loading and the page has more.
 */
import { useEffect, useRef } from 'react'
import { useIsLogin } from '#/account/useUserStore'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import { FeedAppCard } from '#/domain/apps/cards/FeedAppCard'
import { AppMasonryFeed } from '#/domain/apps/lists/AppMasonryFeed'
import { isVideoGenForm, VIDEO_ABILITY } from '#/domain/apps/model/abilityName'
import { TaskEntranceButton } from '#/domain/runs/entrance/TaskEntranceButton'
import type { Id } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'
import type { PopupId } from '#/foundation/popupIds'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { useAppListStore } from '../apps/useAppListStore'
import styles from './GalleryFeed.module.css'

interface GalleryFeedProps {
  popup: PopupId
  title: string
  /**
   * The gallery or the label names the wall in the tracking data; the gallery wins if both are
   * given, and without either it is 'All'.
   */
  galleryId?: Id
  labelId?: Id
  loadMore: () => void
}

/** A wall of apps under one name, opened from the studio. */
export function GalleryFeed({ popup, title, galleryId, labelId, loadMore }: GalleryFeedProps) {
  const { list, page, loading, isFailed, getAppDetail } = useAppListStore(state => state)
  const scrollRef = useRef<HTMLDivElement>(null)
  const goBack = usePopupBack(popup, '/studio')
  const isLogin = useIsLogin()
  // The first app speaks for the whole wall. While the list is empty there is no form to judge,
  // and the extra exposure param depends on that answer.
  const makesVideos = isVideoGenForm(list[0]?.resource.form)

  useEffect(() => {
    // The title may come only with the loaded list, so the event waits for it. A wall without a
    // gallery id sends none.
    if (galleryId && title)
      contentEvents.emit('pageLabelSwitched', { page: `app_gallery.label_${galleryId}` })
  }, [galleryId, title])

  return (
    <TrackingParamsProvider value={{ galleryId }}>
      <main className={styles.page}>
        <Header
          onBack={goBack}
          title={
            title ? (
              <span className={styles.title}>
                <SvgIcon icon="base-topic-line" size={20} className={styles.sign} />
                <bdi>{title}</bdi>
              </span>
            ) : undefined
          }
          end={isLogin && <TaskEntranceButton />}
        />
        <div ref={scrollRef} className={styles.scroller}>
          <AppMasonryFeed
            data={list}
            page={page}
            isLoading={loading}
            isFailed={isFailed}
            loadMore={() => !loading && page.hasMore && loadMore()}
            scrollRef={scrollRef}
            renderCard={card => (
              <FeedAppCard {...card} isInFeed getAppDetail={getAppDetail} labelId={labelId} />
            )}
            origin="studio"
            restExposeParams={makesVideos ? { type: VIDEO_ABILITY } : undefined}
            videoControlled
            track={{ 'data-label-id': galleryId || labelId || 'All', 'data-label-name': title }}
            Empty={<ErrorView type={ErrorViewType.CREATOR_EMPTY} imageSize="large" />}
          />
        </div>
      </main>
    </TrackingParamsProvider>
  )
}
