import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { keepText } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { Toast } from '#/foundation/util/Toast'
import { openStack } from '#/navigation/popupStack'
import { setHistory } from '../home/useSearchHistory'
import type { SearchMethod } from '../useSearchPage'

/** Opens what is found for a word, unless that shows already. Answers whether there was something to search for. */
export function startSearch(keyword: string, method: SearchMethod, shownKeyword: string): boolean {
  if (!keyword.trim()) {
    Toast.info(i18n.get('Search_PleaseEnterSearchContent_Text'))
    return false
  }
  setHistory(keyword)
  if (keyword === shownKeyword) return true
  keepText(localStorage, STORAGE_KEYS.SEARCH_METHOD, method)
  keepText(localStorage, STORAGE_KEYS.SEARCH_KEYWORD, keyword)
  openStack(PopupId.SearchWrapper, { keyword })
  return true
}
