import type { ReactNode, RefObject } from 'react'
import type { AppCardData } from '#/domain/apps/model/appCards'
import type { PageInfo } from '#/foundation/api/records/common'
import type { FeedAppCardProps } from '../cards/FeedAppCard'

/** What a card is given by its list. */
export type ListedCardProps = Pick<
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

/** What the two lists of app cards have in common. */
export interface AppListProps {
  data: readonly AppCardData[]
  /** Draws the card of one app: as a rule a `FeedAppCard` with these and its own properties. */
  renderCard: (card: ListedCardProps) => ReactNode
  page: Pick<PageInfo, 'hasMore'>
  isLoading?: boolean
  /** The last request failed. */
  isFailed?: boolean
  loadMore: () => void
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
  /** Attributes of the list's element. */
  track?: Record<`data-${string}`, string | undefined>
  className?: string
}
