import { pageHistory } from '#/foundation/platform/pageHistory'
import { DEFAULT_URL_KEY, isUrlKey } from './locales'

/** Moves the address to another language, always as a new entry of the history. */
export function replaceLanguagePrefix(oldKey: string, newKey: string): void {
  const prefix = newKey === DEFAULT_URL_KEY ? '' : `/${newKey}`
  const path = window.location.pathname.replace(/\/$/, '')
  const newPath = isUrlKey(oldKey) ? path.replace(`/${oldKey}`, prefix) : prefix + path
  pageHistory.push((newPath || '/') + window.location.search)
}
