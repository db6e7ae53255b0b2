/*
 * Stacks the panels of the start view and ties them to the search. A tapped term goes to the
 * shared onSearch with a method that names its panel, 'history', 'individuation' or 'top_search',
 * so that searches can be told apart by where they began.
 */
import { useEffect } from 'react'
import { contentEvents } from '#/foundation/events/contentEvents'
import type { SearchMethod } from '../useSearchPage'
import { GuessTermsPanel } from './GuessTermsPanel'
import { HotSearchPanel } from './HotSearchPanel'
import { SearchHistoryPanel } from './SearchHistoryPanel'
import styles from './SearchHome.module.css'
import type { useRecommendTerms } from './useRecommendTerms'
import type { useSearchHistory } from './useSearchHistory'

interface SearchHomeProps {
  /**
   * Typed by what the hooks return, so a change there shows up here when types are checked.
   */
  searchHistory: ReturnType<typeof useSearchHistory>
  guesses: ReturnType<typeof useRecommendTerms>
  hotTerms: ReturnType<typeof useRecommendTerms>
  onSearch: (term: string, method: SearchMethod) => void
}

/** What stands there before something is searched for. */
export function SearchHome({ searchHistory, guesses, hotTerms, onSearch }: SearchHomeProps) {
  // Sent once per mount. SearchPage swaps this view for the results, so coming back from them
  // sends it again.
  useEffect(() => contentEvents.emit('pageLabelSwitched', { page: 'search.home' }), [])

  return (
    <div className={styles.home}>
      <SearchHistoryPanel
        history={searchHistory.history}
        onHistoryClick={term => onSearch(term, 'history')}
        onDeleteHistory={searchHistory.deleteHistory}
        onClearHistory={searchHistory.clearHistory}
      />
      <GuessTermsPanel
        loading={guesses.loading}
        searchRecommendTerms={guesses.searchLocalTerms}
        count={guesses.total}
        onHotTermClick={term => onSearch(term, 'individuation')}
        onClickRefresh={guesses.refresh}
      />
      <HotSearchPanel
        loading={hotTerms.loading}
        isFailed={hotTerms.isFailed}
        searchHotTerms={hotTerms.searchLocalTerms}
        onHotSearchTermsClick={term => onSearch(term, 'top_search')}
      />
    </div>
  )
}
