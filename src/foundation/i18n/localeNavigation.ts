import { pageHistory } from '#/foundation/platform/pageHistory'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import {
  DEFAULT_LOCALE,
  DEFAULT_URL_KEY,
  isUrlKey,
  LOCALE_BY_URL_KEY,
  type Locale,
  matchBrowserLanguage,
  urlKeyOfLocale,
} from './locales'

/** The first part of the path. It need not be a language. */
export const currentUrlKey = (): string => window.location.pathname.split('/')[1] ?? ''

/** The address decides; only on the bare root do the stored choice and the browser matter. */
export function currentLocale(): Locale {
  const key =
    currentUrlKey() ||
    localStorage.getItem(STORAGE_KEYS.USER_LANGUAGE) ||
    matchBrowserLanguage(navigator.languages) ||
    DEFAULT_URL_KEY
  return isUrlKey(key) ? LOCALE_BY_URL_KEY[key] : DEFAULT_LOCALE
}

/** Puts the current language in front of a path. */
export function localizePath(path: string): string {
  const key = urlKeyOfLocale(currentLocale())
  const firstPart = path.split(/[/?#]/)[path.startsWith('/') ? 1 : 0]
  if (key === DEFAULT_URL_KEY || firstPart === key) return path
  if (path === '/') return `/${key}`
  return path.startsWith('/') ? `/${key}${path}` : `/${key}/${path}`
}

const resolveUrl = (url: string) => (/^https?:\/\//.test(url) ? url : localizePath(url))

/** Loads a path or an address of another site as a new page. */
export function goToUrl(url: string): void {
  window.location.href = resolveUrl(url)
}

/** Shows a path or a page of another site beside this one. Any other address could run as a script of ours. */
export function openInNewTab(url: string, onDone?: () => void): void {
  const page = URL.parse(resolveUrl(url), window.location.origin)
  if (page && /^https?:$/.test(page.protocol)) window.open(page.href, '_blank', 'noopener')
  onDone?.()
}

/** Changes the address without loading anything. */
export function replaceUrl(state: unknown, _title: string, path: string): void {
  pageHistory.replace(localizePath(path), state)
}

export function redirectTo(path = '/'): void {
  window.location.href = localizePath(path)
}
