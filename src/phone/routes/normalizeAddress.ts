import { currentUrlKey } from '#/foundation/i18n/localeNavigation'
import { DEFAULT_URL_KEY, isUrlKey } from '#/foundation/i18n/locales'
import { historySync } from '#/navigation/history/historySync'

/** How an address is written: English has no prefix, and a language's address no slash at its end. */
export function normalizeAddress(): void {
  const { pathname, search, hash } = window.location
  const key = currentUrlKey()
  if (key === DEFAULT_URL_KEY) historySync.replacePageUrl(pathname.slice(key.length + 1) || '/')
  else if (isUrlKey(key) && pathname.endsWith('/')) {
    historySync.replacePageUrl(pathname.slice(0, -1) + search + hash)
  }
}
