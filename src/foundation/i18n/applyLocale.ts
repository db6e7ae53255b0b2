import { pageHistory } from '#/foundation/platform/pageHistory'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { i18n } from './i18n'
import { languageState } from './languageState'
import { loadPack } from './loadPack'
import { currentUrlKey } from './localeNavigation'
import {
  DEFAULT_LOCALE,
  DEFAULT_URL_KEY,
  isRtlLocale,
  isUrlKey,
  type Locale,
  type UrlKey,
  urlKeyOfLocale,
} from './locales'

/** Keeps the chosen language for the next visit. */
export function saveUserLanguage(key: UrlKey): void {
  localStorage.setItem(STORAGE_KEYS.USER_LANGUAGE, key)
}

function setPageLanguage(locale: Locale): void {
  const root = document.documentElement
  root.lang = locale
  if (isRtlLocale(locale)) root.dir = 'rtl'
  else root.removeAttribute('dir')
}

/**
 * Puts the page into a language, unless `isWanted` says that another was chosen meanwhile.
 * Without its texts the page speaks English, and the choice stays for the next visit.
 */
export async function applyLocale(wanted: Locale, isWanted: () => boolean): Promise<Locale> {
  const key = urlKeyOfLocale(wanted)
  const oldKey = currentUrlKey()
  saveUserLanguage(key)
  const [locale, pack] = await loadPack(wanted)
    .then(texts => [wanted, texts] as const)
    .catch(async () => [DEFAULT_LOCALE, await loadPack(DEFAULT_LOCALE)] as const)
  if (!isWanted()) return locale

  i18n.init(locale, pack)
  replaceLanguagePrefix(oldKey, key)
  setPageLanguage(locale)
  languageState.changeLanguage(locale)
  return locale
}

/** Moves the address to another language, always as a new entry of the history. */
export function replaceLanguagePrefix(oldKey: string, newKey: string): void {
  const prefix = newKey === DEFAULT_URL_KEY ? '' : `/${newKey}`
  const path = window.location.pathname.replace(/\/$/, '')
  const newPath = isUrlKey(oldKey) ? path.replace(`/${oldKey}`, prefix) : prefix + path
  pageHistory.push((newPath || '/') + window.location.search)
}
