/*
 * Shows the apps for one topic as a list of carousel cards, the most popular first. TopicApp
 * settles the title and the way back and sets up the list's store with the topic as its filter;
 * TopicAppList fetches into that store and draws it. The list's exposure reports also decide which
 * single app id has its card playing.
 */
import { useEffect, useRef, useState } from 'react'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import { reportAppExposure } from '#/analytics/exposure/exposureReports'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import { useRemainingApps } from '#/domain/apps/liveApps'
import type { Id } from '#/foundation/api/records/common'
import { subjectApi } from '#/foundation/api/subjectApi'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { VirtualList } from '#/ui-kit/lists/VirtualList'
import { AppListProvider, useAppListStore } from '../apps/useAppListStore'
import { FollowFeedSkeleton } from '../followed/FollowFeedSkeleton'
import { AppSortType } from '../model/appSort'
import { AppCarouselCard } from './AppCarouselCard'
import styles from './TopicApp.module.css'

const GAP_PX = 16

export interface TopicAppProps {
  topicId: Id
  topicTitle?: string
}

/** The apps with which a topic's pictures are made. */
export function TopicApp({ topicId, topicTitle }: TopicAppProps) {
  const title = useTopicTitle(topicId, topicTitle)
  // The address given here is that of the topic's own page, such as /tag/7 for topic 7.
  const goBack = usePopupBack(PopupId.TopicApp, `/tag/${topicId}`)
  return (
    <TrackingParamsProvider value={{ topicId }}>
      <AppListProvider init={{ filters: { topicId, labelId: '', sortType: AppSortType.popular } }}>
        <main className={styles.page}>
          <Header onBack={goBack} title={title ? <bdi>{title}</bdi> : undefined} />
          <TopicAppList />
        </main>
      </AppListProvider>
    </TrackingParamsProvider>
  )
}

/**
 * Has to be a component of its own: the store comes from AppListProvider, which TopicApp itself
 * renders, so a hook called up there would stand outside it.
 */
function TopicAppList() {
  const { list, page, loading, isFailed, fetchAppByTopic } = useAppListStore(state => state)
  const apps = useRemainingApps(list)
  const scrollRef = useRef<HTMLDivElement>(null)
  // The id last reported by onSendInView. Each card compares its own app with it, so a new id
  // stops the former card and starts the next.
  const [latestId, setLatestId] = useState<Id>('')
  useEffect(() => void fetchAppByTopic(), [fetchAppByTopic])
  // Counts the apps that remain, not those that were loaded. The three views for an empty list
  // exclude each other: a failure shows the retry, otherwise loading or a further page shows the
  // skeleton, and only when neither holds is the topic said to have no apps.
  const isEmpty = apps.length === 0

  return (
    <div ref={scrollRef} className={styles.scroller}>
      {isEmpty && !isFailed && (loading || page.hasMore) && <FollowFeedSkeleton />}
      {isEmpty && isFailed && <LoadFailure onRetry={() => void fetchAppByTopic()} />}
      {isEmpty && !isFailed && !loading && !page.hasMore && (
        <ErrorView type={ErrorViewType.TOPIC_APP_EMPTY} imageSize="large" />
      )}
      {!isEmpty && (
        <>
          <p className={styles.hint}>{i18n.get('TopicApp_Join_Text')}</p>
          <VirtualList
            originalList={apps}
            scrollContainerRef={scrollRef}
            itemRender={app => <AppCarouselCard data={app} isPlaying={app.resource.id === latestId} />}
            gap={GAP_PX}
            showBottomTips={false}
            onReachEnd={() => !loading && !isFailed && page.hasMore && void fetchAppByTopic()}
            exposure={{
              send: (ids, items) => reportAppExposure(ids, items, { location: 'creator' }),
              onSendInView: setLatestId,
            }}
          />
          <ListEnd
            hasMore={page.hasMore}
            isLoading={loading && page.hasMore}
            isFailed={isFailed}
            onRetry={() => void fetchAppByTopic()}
          />
        </>
      )}
    </div>
  )
}

/** Asked for only when the opener doesn't know it. */
function useTopicTitle(topicId: Id, known?: string): string {
  const [name, setName] = useState('')
  useEffect(() => {
    if (known) return
    // Turned off by the clean-up, so that a late answer for a former topic can't put its name over
    // the present one.
    let isCurrent = true
    // A failed request is swallowed on purpose of the empty handler: the name stays as it was, and
    // the page works without a title.
    subjectApi.getTopicInfo({ topicId }).then(
      ({ data }) => isCurrent && setName(data?.name ?? ''),
      () => {},
    )
    return () => {
      isCurrent = false
    }
  }, [topicId, known])
  // The opener's title wins over a fetched name; with neither, the header gets undefined.
  return known || name
}
