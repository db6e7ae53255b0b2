import type { ResultSortType } from '#/domain/posts/model/resultSort'
import type { SearchBody } from '#/foundation/api/records/posts'
import type { SearchTabType } from '#/foundation/api/searchApi'
import { i18n } from '#/foundation/i18n/i18n'
import { keepText } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { Toast } from '#/foundation/util/Toast'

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

// For a search box that stays on the page while results show.

/** Whether there is something to search for that isn't in the address already. Asks for a word where there is none. */
export function isNewKeyword(keyword: string, urlParams: URLSearchParams): boolean {
  if (keyword.trim()) return keyword !== urlParams.get('keyword')
  Toast.info(i18n.get('Search_PleaseEnterSearchContent_Text'))
  return false
}

export function markNewSearch(keyword: string): void {
  keepText(localStorage, STORAGE_KEYS.IS_FIRST_REQUEST, 'true')
  keepText(localStorage, STORAGE_KEYS.SEARCH_KEYWORD, keyword)
}
