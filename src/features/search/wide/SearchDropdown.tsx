/*
 * Offers three sources of ready-made search words: one's own history, guesses and hot terms. A
 * press in any of them ends in the same onSearch callback, together with the method that tells
 * where the word came from. The hot terms take up room only while they load or when there are
 * some.
 */
import { useEffect } from 'react'
import { tracker } from '#/analytics/tracker'
import { searchApi } from '#/foundation/api/searchApi'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { GuessTermsPanel } from '../home/GuessTermsPanel'
import { SearchHistoryPanel } from '../home/SearchHistoryPanel'
import { TopSearchTerms } from '../home/TopSearchTerms'
import { useRecommendTerms } from '../home/useRecommendTerms'
import { useSearchHistory } from '../home/useSearchHistory'
import type { SearchMethod } from '../useSearchPage'
import styles from './SearchDropdown.module.css'

/** Words to search for with one press. */
export function SearchDropdown({ onSearch }: { onSearch: (term: string, method: SearchMethod) => void }) {
  const { history, deleteHistory, clearHistory } = useSearchHistory()
  // Guesses and hot terms share one hook and differ in the query and in the storage key, which
  // must stay distinct to keep the two lists apart.
  const guesses = useRecommendTerms(searchApi.guessQueryList, { Lsk: STORAGE_KEYS.SEARCH_RECOMMEND_TERMS })
  const hot = useRecommendTerms(searchApi.hotQueryList, {
    Lsk: STORAGE_KEYS.SEARCH_HOT_TERMS,
    resMaxLength: 10,
  })
  // NavSearchBox mounts this only while it is open, so each opening reports a visit.
  useEffect(() => tracker.visit.search_page_visit({}), [])

  // Takes the method first and gives back a handler for the term: choose('history')('cat') calls
  // onSearch('cat', 'history').
  const choose = (method: SearchMethod) => (term: string) => onSearch(term, method)
  return (
    // A press between the words keeps the list open: it takes the focus.
    <div className={styles.card} tabIndex={-1}>
      <SearchHistoryPanel
        history={history}
        onHistoryClick={choose('history')}
        onDeleteHistory={deleteHistory}
        onClearHistory={clearHistory}
      />
      <GuessTermsPanel
        loading={guesses.loading}
        searchRecommendTerms={guesses.searchLocalTerms}
        count={guesses.total}
        onHotTermClick={choose('individuation')}
        onClickRefresh={guesses.refresh}
      />
      {(hot.loading || hot.searchLocalTerms.length > 0) && (
        <TopSearchTerms
          loading={hot.loading}
          searchHotTerms={hot.searchLocalTerms}
          onHotSearchTermsClick={choose('top_search')}
        />
      )}
    </div>
  )
}
