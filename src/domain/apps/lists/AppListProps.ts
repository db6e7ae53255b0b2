import type { ReactNode, RefObject } from 'react'
import type { AppCardData } from '#/domain/apps/model/appCards'
import type { PageInfo } from '#/foundation/api/records/common'
import type { FeedAppCardProps } from '../cards/FeedAppCard'

/** Goes on to every card. */
type CardProps = Pick<
  FeedAppCardProps,
  | 'onClickLike'
  | 'getAppDetail'
  | 'onCardClick'
  | 'onCreateBtnClick'
  | 'feedType'
  | 'labelId'
  | 'userInfo'
  | 'isVisitor'
  | 'isSearch'
>

export function cardPropsOf(list: CardProps): CardProps {
  const { onClickLike, getAppDetail, onCardClick, onCreateBtnClick, isSearch } = list
  const { feedType, labelId, userInfo, isVisitor } = list
  return {
    onClickLike,
    getAppDetail,
    onCardClick,
    onCreateBtnClick,
    isSearch,
    feedType,
    labelId,
    userInfo,
    isVisitor,
  }
}

/** What the two lists of app cards have in common. */
export interface AppListProps extends CardProps {
  data: readonly AppCardData[]
  page: Pick<PageInfo, 'hasMore'>
  isLoading?: boolean
  /** The last request failed. */
  isFailed?: boolean
  loadMore: () => void
  /** The element that scrolls the list. */
  scrollRef: RefObject<HTMLElement | null>
  /** The list, as events name it. */
  origin?: string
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
