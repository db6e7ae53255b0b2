import { type ReactNode, type RefObject, useEffect, useRef } from 'react'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { isFaceSwapCategory } from '#/domain/apps/model/appCategory'
import type { PageInfo } from '#/foundation/api/records/common'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LateErrorView } from '#/ui-kit/feedback/LateErrorView'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { MasonryGrid, type MasonryGridProps } from '#/ui-kit/lists/MasonryGrid'
import { feedVideoAutoplay } from '#/ui-kit/media/feedVideoAutoplay'
import type { FeedAppCardProps } from '../cards/FeedAppCard'
import { useRemainingApps } from '../liveApps'
import styles from './AppList.module.css'
import { FeedItem } from './FeedItem'
import { FeedSkeleton } from './FeedSkeleton'
import { ListEnd } from './ListEnd'
import { useFeedExposure } from './useFeedExposure'

/** A page and more: a fling outruns the server otherwise. */
const LOAD_AT_PX = 4000
/** While the connection is lost, scrolling asks no more often than this. */
const RETRY_MS = 3000
const FIRST_CARDS = 4

/** What a card is given by its list. */
type ListedCardProps = Pick<
  FeedAppCardProps,
  | 'data'
  | 'width'
  | 'origin'
  | 'isSearch'
  | 'isFirst'
  | 'isAutoPlay'
  | 'videoControlled'
  | 'onCardClick'
  | 'onCreateBtnClick'
>

interface AppMasonryFeedProps extends Pick<MasonryGridProps<AppCardData>, 'columns' | 'gap'> {
  data: readonly AppCardData[]
  /** Draws the card of one app: as a rule a `FeedAppCard` with these and its own properties. */
  renderCard: (card: ListedCardProps) => ReactNode
  page: Pick<PageInfo, 'hasMore'>
  isLoading?: boolean
  /** The last request failed. */
  isFailed?: boolean
  loadMore: () => void
  /** Told how many apps have been scrolled to. Pages come far ahead of that. */
  onReach?: (count: number) => void
  /** The element that scrolls the list. */
  scrollRef: RefObject<HTMLElement | null>
  /** The list, as events name it. */
  origin?: string
  isSearch?: boolean
  /** This is the list that visits of apps start in. */
  isSaveList?: boolean
  restExposeParams?: { app_source?: string; type?: string }
  Empty?: ReactNode
  Skeleton?: ReactNode
  exploreMore?: () => ReactNode
  /** More stands below: the list doesn't say that this was all. */
  isPart?: boolean
  /** Attributes of the list's element. */
  track?: Record<`data-${string}`, string | undefined>
  className?: string
  /** The feed plays the videos that are in view, all together. */
  videoControlled?: boolean
}

/** An endless wall of app cards, in as many columns as fit. */
export function AppMasonryFeed(props: AppMasonryFeedProps) {
  const { page, isLoading = false, isFailed = false, loadMore, scrollRef, videoControlled } = props
  const { origin = 'none', isSearch, isSaveList = false, restExposeParams, track, exploreMore } = props
  const data = useRemainingApps(props.data)
  const { observer, latestId, reportClick } = useFeedExposure({
    origin,
    isSearch,
    restExposeParams,
    followsLatest: !videoControlled,
  })
  const triedAt = useRef(Number.NEGATIVE_INFINITY)
  useSavedAppOrder(isSaveList, data)

  function handleScroll(distanceToEnd: number, reached: number) {
    if (videoControlled) feedVideoAutoplay.schedule()
    props.onReach?.(reached)
    if (distanceToEnd >= LOAD_AT_PX) return
    if (isFailed && performance.now() - triedAt.current < RETRY_MS) return
    triedAt.current = performance.now()
    loadMore()
  }

  if (data.length === 0) {
    if (!isFailed && (isLoading || page.hasMore)) return props.Skeleton ?? <FeedSkeleton />
    return (
      <div className={styles.state}>
        {isFailed && <LoadFailure onRetry={loadMore} />}
        {!isFailed && (props.Empty ?? <LateErrorView type={ErrorViewType.POST_EMPTY} />)}
      </div>
    )
  }

  const renderCard = (app: AppCardData, index: number, width: number) => {
    const report = () => reportClick(app, index + 1)
    return (
      <FeedItem app={app} position={index + 1} observer={observer} isVideoControlled={videoControlled}>
        {props.renderCard({
          data: app,
          width,
          origin,
          isSearch,
          isFirst: index < FIRST_CARDS,
          isAutoPlay: app.resource.id === latestId && !isFaceSwapCategory(app.resource.appCategory),
          videoControlled,
          onCardClick: report,
          onCreateBtnClick: report,
        })}
      </FeedItem>
    )
  }

  return (
    <div {...track} className={props.className}>
      <MasonryGrid
        data={data}
        renderer={renderCard}
        columns={props.columns}
        gap={props.gap}
        scrollRef={scrollRef}
        onScroll={handleScroll}
      />
      {!props.isPart && (
        <ListEnd
          hasMore={page.hasMore}
          isLoading={isLoading}
          isFailed={isFailed}
          onRetry={loadMore}
          exploreMore={exploreMore}
        />
      )}
    </div>
  )
}

/** Remembers what the feed shows in which order, for the visits that start in it. */
function useSavedAppOrder(isSaved: boolean, apps: readonly AppCardData[]): void {
  useEffect(() => {
    if (isSaved) trackRecorder.allTagAppList = apps.map(({ resource }) => resource.id)
  }, [isSaved, apps])
}
