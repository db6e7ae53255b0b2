import { useEffect, useRef, useState } from 'react'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import { FeedAppCard } from '#/domain/apps/cards/FeedAppCard'
import { AppMasonryFeed } from '#/domain/apps/lists/AppMasonryFeed'
import type { Id } from '#/foundation/api/records/common'
import { subjectApi } from '#/foundation/api/subjectApi'
import { PopupId } from '#/foundation/popupIds'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { AppListProvider, useAppListStore } from '../apps/useAppListStore'
import { AppSortType } from '../model/appSort'
import styles from './TopicApp.module.css'

export interface TopicAppProps {
  topicId: Id
  topicTitle?: string
}

/** The apps with which a topic's pictures are made. */
export function TopicApp({ topicId, topicTitle }: TopicAppProps) {
  const title = useTopicTitle(topicId, topicTitle)
  const goBack = usePopupBack(PopupId.TopicApp, `/tag/${topicId}`)
  return (
    <TrackingParamsProvider value={{ topicId }}>
      <AppListProvider init={{ filters: { topicId, labelId: '', sortType: AppSortType.popular } }}>
        <div className={styles.page}>
          <Header onBack={goBack} title={<bdi>{title}</bdi>} />
          <TopicAppList />
        </div>
      </AppListProvider>
    </TrackingParamsProvider>
  )
}

function TopicAppList() {
  const { list, page, loading, isFailed, fetchAppByTopic } = useAppListStore(state => state)
  const scrollRef = useRef<HTMLDivElement>(null)
  useEffect(() => void fetchAppByTopic(), [fetchAppByTopic])

  return (
    <div ref={scrollRef} className={styles.scroller}>
      <AppMasonryFeed
        data={list}
        page={page}
        isLoading={loading}
        isFailed={isFailed}
        loadMore={() => !loading && page.hasMore && void fetchAppByTopic()}
        scrollRef={scrollRef}
        renderCard={card => <FeedAppCard {...card} likedFrom="topicApp" />}
        origin="creator"
        Empty={<ErrorView type={ErrorViewType.TOPIC_APP_EMPTY} imageSize="large" />}
      />
    </div>
  )
}

/** Asked for only when the opener doesn't know it. */
function useTopicTitle(topicId: Id, known?: string): string {
  const [name, setName] = useState('')
  useEffect(() => {
    if (known) return
    let isCurrent = true
    subjectApi.getTopicInfo({ topicId }).then(
      ({ data }) => isCurrent && setName(data?.name ?? ''),
      () => {},
    )
    return () => {
      isCurrent = false
    }
  }, [topicId, known])
  return known || name
}
