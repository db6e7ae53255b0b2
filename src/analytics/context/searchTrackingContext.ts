import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'

const isSearchPage = () => window.location.pathname.includes('/search')
const stored = (key: string) => localStorage.getItem(key) ?? ''

type SearchContext = { search_content?: string; search_method?: string; location?: string }

/** What exposures on the search page tell of the search. */
export function searchContext(): SearchContext {
  if (!isSearchPage()) return {}
  return {
    search_content: stored(STORAGE_KEYS.SEARCH_KEYWORD),
    search_method: stored(STORAGE_KEYS.SEARCH_METHOD),
    location: 'search_result',
  }
}

/** The label that a tab shows. */
export function tagIdForTab(tab: string): string {
  const labelId = new URLSearchParams(window.location.search).get('labelId')
  if (labelId) return labelId
  if (tab === 'discover' || tab === 'feed') return 'All'
  return isSearchPage() ? 'search' : 'none'
}

/** The latest search, for as long as the page lives. */
const latestSearch = { search_content: '', search_id: '' }

export function setSearchContext(content: string, id: string): void {
  Object.assign(latestSearch, { search_content: content, search_id: id })
}

type SearchProperties = { search_content?: string; search_id?: string; search_method?: string }

/** What events that follow from a search tell of it. */
export function searchProps(isSearch: boolean): SearchProperties {
  return isSearch ? { ...latestSearch, search_method: stored(STORAGE_KEYS.SEARCH_METHOD) } : {}
}
