/*
 * Joins the search field, the start view and the results on one page, around a store that is
 * seeded from the page's parameters. The field and the terms of the start view share one search
 * function, which updates the search, drops the focus and then records the term. The suggested
 * terms are fetched at this level because the field needs them for its placeholder as well as the
 * start view for its panels.
 */
import { useRef } from 'react'
import { findResultSort } from '#/domain/posts/model/resultSort'
import { searchApi } from '#/foundation/api/searchApi'
import { i18n } from '#/foundation/i18n/i18n'
import type { PopupId } from '#/foundation/popupIds'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import type { ScreenParams } from '#/navigation/ScreenParams'
import { SearchHome } from './home/SearchHome'
import { useRecommendTerms } from './home/useRecommendTerms'
import { useSearchHistory } from './home/useSearchHistory'
import { SearchResultTabs } from './results/SearchResultTabs'
import { SearchBar } from './SearchBar'
import styles from './SearchPage.module.css'
import { SearchProvider } from './store/useSearchStore'
import { type SearchMethod, useSearchPage } from './useSearchPage'

/**
 * Limits the field and also the keyword from the address, which is cut first and trimmed
 * afterwards.
 */
const MAX_LENGTH = 200
const MAX_HOT_TERMS = 15

/** Where apps and people are looked for. An address that was shared, or loaded again, shows what it was found with. */
export function SearchPage({ keyword = '', sortType }: ScreenParams[PopupId.SearchWrapper]) {
  return (
    <SearchProvider
      init={{ keyword: keyword.slice(0, MAX_LENGTH).trim(), sortType: findResultSort(sortType) }}
    >
      <Search />
    </SearchProvider>
  )
}

/**
 * Apart from SearchPage so that its hooks run below the provider.
 */
function Search() {
  const {
    keyword,
    isSearchResultPage,
    updateSearchInfo,
    handleChangeKeyword,
    handleClearSearch,
    handleGoBack,
  } = useSearchPage()
  const searchHistory = useSearchHistory()
  const guesses = useRecommendTerms(searchApi.guessQueryList, { Lsk: STORAGE_KEYS.SEARCH_RECOMMEND_TERMS })
  const hotTerms = useRecommendTerms(searchApi.hotQueryList, {
    Lsk: STORAGE_KEYS.SEARCH_HOT_TERMS,
    resMaxLength: MAX_HOT_TERMS,
  })
  const inputRef = useRef<HTMLInputElement>(null)
  const hasHistory = searchHistory.history.length > 0
  // A guess becomes the placeholder only for those who have a history. Otherwise guess is
  // undefined and the first hot term steps in; without one of those either, the keyword is '' and
  // the field falls back to its general prompt.
  const [guess] = hasHistory ? guesses.searchLocalTerms : []
  const [hotTerm = ''] = hotTerms.searchLocalTerms

  /** Also takes the keyboard away. */
  const leaveField = () => inputRef.current?.blur()

  function search(term: string, method: SearchMethod) {
    // On a falsy answer the field keeps its focus and the history stays as it was.
    if (!updateSearchInfo(term, method)) return
    leaveField()
    searchHistory.setHistory(term.trim())
  }

  return (
    <main className={styles.page}>
      {/* Names the page for screen readers. */}
      <h1 hidden>{i18n.get('Common_Search_Placeholder')}</h1>
      <SearchBar
        value={keyword}
        maxLength={MAX_LENGTH}
        placeholderKeyword={guess ?? hotTerm}
        inputRef={inputRef}
        isTyping={!isSearchResultPage}
        onGoBack={handleGoBack}
        onSearch={search}
        onChange={handleChangeKeyword}
        onClear={handleClearSearch}
      />
      <div className={styles.content} onTouchMove={leaveField}>
        {isSearchResultPage ? (
          <SearchResultTabs />
        ) : (
          <SearchHome searchHistory={searchHistory} guesses={guesses} hotTerms={hotTerms} onSearch={search} />
        )}
      </div>
    </main>
  )
}
