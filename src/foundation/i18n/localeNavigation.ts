import { pageHistory } from '#/foundation/platform/pageHistory'
import { platform } from '#/foundation/platform/platform'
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

type Navigate = (path: string, options: { state?: unknown }) => void
let navigate: Navigate | undefined

/** Hands the router's navigation to `navigateTo`. */
export function setNavigate(routerNavigate: Navigate): void {
  navigate = routerNavigate
}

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

/** Asks the router for a path. The phone layout has none: there screens open on the popup stack. */
export function navigateTo(path: string, state?: unknown, onDone?: () => void): void {
  if (navigate) navigate(localizePath(path), { state })
  else if (platform.isMobile) console.error('there is no router here: open a screen by its id')
  onDone?.()
}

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

/** Adds an entry to the history without loading anything. */
export function pushUrl(state: unknown, _title: string, path: string): void {
  pageHistory.push(localizePath(path), state)
}

export function redirectTo(path = '/'): void {
  window.location.href = localizePath(path)
}

/** Steps back, then tells the path that was reached, without its language. */
export function goBack(onLanded?: (path: string) => void): void {
  if (onLanded) {
    const handleLanding = () => {
      const { pathname } = window.location
      const key = currentUrlKey()
      onLanded(isUrlKey(key) ? pathname.slice(key.length + 1) || '/' : pathname)
    }
    window.addEventListener('popstate', handleLanding, { once: true })
  }
  window.history.back()
}

/** Goes back within the site, or home for those who came from elsewhere. */
export function backOrHome(): void {
  const isFromHere = document.referrer !== '' && new URL(document.referrer).origin === window.location.origin
  // A new tab has nothing to go back to.
  if (isFromHere && window.history.length > 1) goBack()
  else navigateTo('/')
}
