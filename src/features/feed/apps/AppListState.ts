import type { AppCardData } from '#/domain/apps/model/appCards'
import type { Publication } from '#/foundation/api/records/apps'
import type { Id, PageInfo, PublicationId } from '#/foundation/api/records/common'
import type { AppSortType } from '../model/appSort'

export interface AppListFilters {
  sortType: AppSortType
  /** Empty for the feed of all apps. */
  labelId: Id
  topicId: Id
}

export interface AppListData {
  list: AppCardData[]
  page: PageInfo
  filters: AppListFilters
  loading: boolean
  /** The last request failed. The next one asks for the same page. */
  isFailed: boolean
  /** The list shows what the server or the last visit gave it. */
  inited: boolean
  /** The feed of the Discover page. */
  isTop: boolean
  /** The list is kept for the next visit. */
  shouldCache: boolean
  collectionName: string
  /** The curated apps come first, all others follow. */
  isCuratedOver: boolean
}

export interface AppListState extends AppListData {
  /** The next page. With `replace` the first one, which takes the place of the list when it has come. */
  fetchApp: (replace?: boolean) => Promise<void>
  /** Apps of followed creators: the next older ones, the newest ones, or with `replace` all from the start. */
  fetchFollowApp: (options?: { replace?: boolean; pageDirection?: 1 | 2 }) => Promise<void>
  fetchAppByTopic: () => Promise<void>
  fetchGalleryApp: (collectionId: Id) => Promise<void>

  /** Shows another label's apps. Those of the old one go at once. */
  setLabelId: (labelId: Id) => void
  setSortType: (sortType: AppSortType) => void
  /** Empties the list; its filters stay. */
  resetData: () => void
  updateAppLists: (patch: { list: AppCardData[] }) => void
  /** The whole app, where the list has brought its card only. */
  getAppDetail: (pubId: PublicationId) => Promise<Publication | undefined>
}
