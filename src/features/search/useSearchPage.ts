import { useEffect, useState } from 'react'
import { useGuestLoginPending } from '#/account/isGuestComing'
import { useUserStore } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { keepText } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { Toast } from '#/foundation/util/Toast'
import { usePopupBack } from '#/navigation/usePopupBack'
import { useSearchStore } from './store/useSearchStore'

/** How somebody came to the word that they search for, as events name it. */
export type SearchMethod = 'input' | 'placeholder' | 'history' | 'individuation' | 'top_search'

const keep = (key: string, text: string) => void keepText(localStorage, key, text)

/** Joins what is typed with what is searched for. Typing alone searches for nothing. */
export function useSearchPage() {
  const store = useSearchStore()
  const isSearchResultPage = useSearchStore(state => state.keyword !== '')
  const [keyword, setKeyword] = useState(() => store.getState().keyword)
  const close = usePopupBack(PopupId.SearchWrapper, '/')
  useResultsOfUser()

  useEffect(() => {
    tracker.visit.search_page_visit({})
    keep(STORAGE_KEYS.SEARCH_KEYWORD, store.getState().keyword)
    return () => keep(STORAGE_KEYS.SEARCH_METHOD, '')
  }, [store])

  function handleChangeKeyword(text: string) {
    setKeyword(text)
    keep(STORAGE_KEYS.SEARCH_KEYWORD, text)
    // An empty field leads back to where one began.
    if (!text) store.getState().search('')
  }

  function handleClearSearch() {
    handleChangeKeyword('')
  }

  /** Answers whether there was something to search for. */
  function updateSearchInfo(text: string, method: SearchMethod): boolean {
    const term = text.trim()
    if (!term) {
      Toast.info(i18n.get('Search_PleaseEnterSearchContent_Text'))
      return false
    }
    handleChangeKeyword(term)
    keep(STORAGE_KEYS.SEARCH_METHOD, method)
    store.getState().search(term)
    return true
  }

  return {
    /** The text in the field. */
    keyword,
    isSearchResultPage,
    updateSearchInfo,
    handleChangeKeyword,
    handleClearSearch,
    /** From the results to the start of the search, and from there off the page. */
    handleGoBack: () => (isSearchResultPage ? handleClearSearch() : close()),
  }
}

/** An address may bring a search before anybody is signed in, and everybody has likes of their own. */
export function useResultsOfUser(): void {
  const store = useSearchStore()
  const isPending = useGuestLoginPending()
  const userId = useUserStore(({ userState }) => userState.userId)
  useEffect(() => {
    if (!isPending) store.getState().reload()
  }, [store, isPending, userId])
}
