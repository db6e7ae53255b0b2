import { type ReactNode, type RefObject, useEffect, useRef, useState } from 'react'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { reportPostExposure, reportTopicExposure } from '#/analytics/exposure/exposureReports'
import { Seen } from '#/analytics/exposure/Seen'
import { useExposureObserver } from '#/analytics/exposure/useExposureObserver'
import { FeedSkeleton } from '#/domain/apps/lists/FeedSkeleton'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import type { Id } from '#/foundation/api/records/common'
import type { PagedList } from '#/foundation/state/pagedList'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { MasonryGrid, type MasonryGridProps } from '#/ui-kit/lists/MasonryGrid'
import type { PostLikeOptions } from '../changePostLike'
import { useRemainingPosts } from '../livePosts'
import type { PostView } from '../model/postResources'
import { PostCard } from './PostCard'

/** A page and more: a fling outruns the server otherwise. */
const LOAD_AT_PX = 4000
/** While the connection is lost, scrolling asks no more often than this. */
const RETRY_MS = 3000
const FIRST_CARDS = 4

/** What the feed tells each card. */
export interface ListedPostProps {
  data: PostView
  width: number
  isFirst: boolean
}

export interface PostMasonryFeedProps
  extends PostLikeOptions,
    Pick<MasonryGridProps<PostView>, 'columns' | 'gap'> {
  list: PagedList<PostView>
  loadMore: () => void
  /** The element that scrolls the list. */
  scrollRef: RefObject<HTMLElement | null>
  /** The list, as events of what was seen name it. */
  location?: string
  /** All posts belong to the topic around them. */
  hideTopic?: boolean
  /** Something follows: the list ends with what has been loaded. */
  isOnePage?: boolean
  /** This is the list that visits of posts start in. */
  isSaveList?: boolean
  Empty?: ReactNode
  Skeleton?: ReactNode
  /** Draws a card in place of the usual one. */
  renderCard?: (card: ListedPostProps) => ReactNode
}

/** An endless wall of posts, in as many columns as fit. */
export function PostMasonryFeed(props: PostMasonryFeedProps) {
  const {
    list,
    loadMore,
    scrollRef,
    location = 'none',
    staysInList,
    hideTopic = false,
    isSaveList = false,
    isOnePage = false,
  } = props
  const posts = useRemainingPosts(list.items).filter(({ resources }) => resources[0]?.resource)
  const [latestId, setLatestId] = useState<Id>('')
  const observer = useExposureObserver({
    onSendInView: setLatestId,
    send: (ids, items) => {
      reportPostExposure(ids, location, items)
      const topicIds = posts.filter(({ id }) => ids.includes(id)).flatMap(topicsOf)
      if (topicIds.length > 0) reportTopicExposure(topicIds, 'post_list')
    },
  })
  const triedAt = useRef(Number.NEGATIVE_INFINITY)
  const order = posts.map(({ id }) => id).join()

  useEffect(() => {
    if (isSaveList) trackRecorder.allTagPostList = order.split(',')
  }, [isSaveList, order])

  function handleScroll(distanceToEnd: number) {
    if (isOnePage || distanceToEnd >= LOAD_AT_PX) return
    if (list.isFailed && performance.now() - triedAt.current < RETRY_MS) return
    triedAt.current = performance.now()
    loadMore()
  }

  if (posts.length === 0) {
    if (list.isFailed) return <LoadFailure onRetry={loadMore} />
    if (list.isLoading || list.hasMore) return props.Skeleton ?? <FeedSkeleton />
    return props.Empty ?? <ErrorView type={ErrorViewType.POST_EMPTY} />
  }
  return (
    <>
      <MasonryGrid
        data={posts}
        scrollRef={scrollRef}
        onScroll={handleScroll}
        columns={props.columns}
        gap={props.gap}
        renderer={(post, index, width) => (
          <Seen
            observer={observer}
            data-id={post.id}
            data-rec={post.aiRecTraceInfo}
            data-appid={post.resources[0]?.resource?.appId ?? ''}
            data-topic={topicsOf(post)[0] ?? 'no_topic'}
          >
            {props.renderCard?.({ data: post, width, isFirst: index < FIRST_CARDS }) ?? (
              <PostCard
                data={post}
                width={width}
                staysInList={staysInList}
                showsTopic={!hideTopic}
                isFirst={index < FIRST_CARDS}
                showsInputs={post.id === latestId}
              />
            )}
          </Seen>
        )}
      />
      {!isOnePage && (
        <ListEnd
          hasMore={list.hasMore}
          isLoading={list.isLoading}
          isFailed={list.isFailed}
          onRetry={loadMore}
        />
      )}
    </>
  )
}

const topicsOf = ({ subjects }: PostView) => (subjects ?? []).map(({ id }) => id)
