import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { getShortUUID } from '#/analytics/visitor/visitorIds'
import { capabilityApi } from '#/foundation/api/capabilityApi'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Publication } from '#/foundation/api/records/apps'
import type { ApiResponse, Id, ListPage } from '#/foundation/api/records/common'
import { subjectApi } from '#/foundation/api/subjectApi'
import { mapPage } from '#/foundation/state/mapPage'
import type { PageCursor } from '#/foundation/state/pagedList'
import { AppSortType } from '../model/appSort'
import type { AppListFilters } from './AppListState'

type AppPage = ApiResponse<Pick<ListPage<Publication>, 'list'> & Partial<ListPage<Publication>>>
/** Asks for one page of a list. */
export type AppSource = (cursor: PageCursor, controller: AbortController) => Promise<AppPage>

const FEED_PAGE_SIZE = 15
const TOPIC_PAGE_SIZE = 20

/** The apps that the editors chose, one page of them. */
export const curatedApps =
  (filters: AppListFilters): AppSource =>
  ({ lastValue, pageNum }, controller) =>
    publicationApi.getAppsApi(
      {
        ...filters,
        selected: true,
        sortType: AppSortType.selected,
        pageSize: FEED_PAGE_SIZE,
        pageNum,
        lastValue,
        uniqueId: getShortUUID(),
        aeoGroupingId: useUserBehaviorStore.getState().aeoGroupingId,
        controller,
      },
      true,
    )

/** All other apps, the popular ones first. */
export const popularApps =
  (filters: AppListFilters): AppSource =>
  ({ lastValue }, controller) =>
    publicationApi.getAppsApi(
      {
        ...filters,
        selected: false,
        sortType: AppSortType.popular,
        pageSize: FEED_PAGE_SIZE,
        lastValue,
        controller,
      },
      true,
    )

/** All apps, in an order that the user has chosen. */
export const sortedApps =
  (filters: AppListFilters): AppSource =>
  ({ lastValue, pageNum }, controller) =>
    publicationApi.getAppsApi({ ...filters, pageSize: FEED_PAGE_SIZE, pageNum, lastValue, controller }, true)

/** Whether the popular apps follow: a curated list that ends within a page ends the whole feed. */
export const isFullPage = ({ data }: AppPage): boolean => data.list.length >= FEED_PAGE_SIZE

export const topicApps =
  (topicId: Id): AppSource =>
  async ({ lastValue }) => {
    const reply = await subjectApi.getTopicConfigApps({ topicId, lastValue, pageSize: TOPIC_PAGE_SIZE })
    return mapPage(reply, list => list.map(({ pubApp }) => pubApp))
  }

export function collectionApps(collectionId: Id) {
  const firstPage = { sortType: 1, pageNum: 1, pageSize: TOPIC_PAGE_SIZE }
  return capabilityApi.appGalleryList({ collectionid: collectionId, data: firstPage })
}
