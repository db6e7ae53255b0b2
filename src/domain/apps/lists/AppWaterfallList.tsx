/*
 * Shows a list of apps in two columns, loads more as its end comes near and reports which cards
 * are seen. The remaining apps are the one list that everything here works on: they are given
 * sizes for the layout, placed by `WaterfallList`, and drawn through the caller's `renderCard`
 * inside a `FeedItem`. While there are none, a failure, a skeleton or an empty view takes the
 * place of the columns.
 */
import { useRef } from 'react'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { isFaceSwapCategory } from '#/domain/apps/model/appCategory'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { useScrollLoadMore } from '#/ui-kit/hooks/useScrollLoadMore'
import type { PlacedCard } from '#/ui-kit/lists/placeInColumns'
import { WaterfallList } from '#/ui-kit/lists/WaterfallList'
import { useRemainingApps } from '../liveApps'
import type { AppListProps } from './AppListProps'
import { FeedItem } from './FeedItem'
import { FeedSkeleton } from './FeedSkeleton'
import { feedColumns } from './feedColumns'
import { ListEnd } from './ListEnd'
import { useFeedExposure } from './useFeedExposure'
import { useSavedAppOrder } from './useSavedAppOrder'

const LOAD_AT_PX = 1000
/** Of a card, below its picture. */
const TEXT_PX = 80
const SQUARE = { width: 375, height: 375 }
/**
 * Taken off the window's width before it is halved: in a window of 375 px a card is 177.5 px wide.
 */
const SIDES_PX = 20

interface AppWaterfallListProps extends AppListProps {
  /** The card that came into view last shows how its result was made. */
  existAutoPlay?: boolean
}

/**
 * Each side falls back by itself, for 0 as well as for a missing value: a width of 0 and a height
 * of 500 become 375 by 500.
 */
const withSize = (app: AppCardData) => ({
  ...app,
  width: app.resource.width || SQUARE.width,
  height: app.resource.height || SQUARE.height,
})
type SizedApp = ReturnType<typeof withSize>

/** App cards in two columns, for lists of a few pages. */
export function AppWaterfallList(props: AppWaterfallListProps) {
  const { page, isLoading = false, isFailed = false, loadMore, scrollRef, existAutoPlay = true } = props
  const { origin = 'none', isSearch, isSaveList = false, restExposeParams, track, exploreMore } = props
  const data = useRemainingApps(props.data)
  const containerRef = useRef<HTMLDivElement>(null)
  const { observer, latestId } = useFeedExposure({
    origin,
    isSearch,
    restExposeParams,
    followsLatest: existAutoPlay,
  })
  useSavedAppOrder(isSaveList, data)
  useScrollLoadMore({ scrollRef, containerRef, onLoadMore: loadMore, offset: LOAD_AT_PX })

  const renderCard = (app: PlacedCard<SizedApp>) => {
    // The place in the list, not in the column. Sizing keeps order and length, so the same index
    // finds the app in `data`, and the card gets that one rather than the copy with sizes.
    const position = app.dataIndex + 1
    const isLatest = app.resource.id === latestId
    return (
      <FeedItem app={app} position={position} observer={observer}>
        {props.renderCard({
          data: data[app.dataIndex],
          width: (window.innerWidth - SIDES_PX) / 2,
          origin,
          isSearch,
          isAutoPlay: isLatest && !isFaceSwapCategory(app.resource.appCategory),
        })}
      </FeedItem>
    )
  }

  function renderContent() {
    // Failure is asked about first: `hasMore` may still be true then, and a skeleton would hide
    // the way to try again. Once there are cards they stay, and `ListEnd` shows the failure below
    // them.
    if (data.length === 0) {
      if (isFailed) return <LoadFailure onRetry={loadMore} />
      if (isLoading || page.hasMore) return props.Skeleton ?? <FeedSkeleton />
      return props.Empty ?? <ErrorView type={ErrorViewType.POST_EMPTY} imageSize="large" />
    }
    return (
      <>
        <WaterfallList
          data={data.map(withSize)}
          columnOptions={feedColumns}
          waterfallItemRender={renderCard}
          offsetHeight={TEXT_PX}
        />
        <ListEnd
          hasMore={page.hasMore}
          isLoading={isLoading}
          isFailed={isFailed}
          onRetry={loadMore}
          exploreMore={exploreMore}
        />
      </>
    )
  }

  // Drawn in every state, so that `containerRef` has its element even before the first card.
  return (
    <div ref={containerRef} {...track} className={props.className}>
      {renderContent()}
    </div>
  )
}
