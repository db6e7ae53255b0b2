/*
 * Builds a search body that asks for 20 entries of each kind without a cursor. The caller lays the
 * open kind's own page, with its cursor, over this.
 */
import type { ResultSortType } from '#/domain/posts/model/resultSort'
import type { SearchBody } from '#/foundation/api/records/posts'
import type { SearchTabType } from '#/foundation/api/searchApi'

export const PAGE_SIZE = 20

export function buildSearchRequest(
  query: string,
  tabType: SearchTabType,
  sortType: ResultSortType,
): SearchBody {
  const page = { pageSize: PAGE_SIZE }
  return {
    query,
    tabType,
    sortType,
    appPageData: page,
    recAppPageData: page,
    postPageData: page,
    recPostPageData: page,
  }
}
