import { tracker } from '#/analytics/tracker'
import { saveUserLanguage } from '#/foundation/i18n/applyLocale'
import { languageState } from '#/foundation/i18n/languageState'
import { currentUrlKey } from '#/foundation/i18n/localeNavigation'
import {
  DEFAULT_URL_KEY,
  isUrlKey,
  LOCALE_BY_URL_KEY,
  type Locale,
  urlKeyOfLocale,
} from '#/foundation/i18n/locales'
import { replaceLanguagePrefix } from '#/foundation/i18n/replaceLanguagePrefix'
import { hostBridge } from '#/foundation/platform/hostBridge'

/** Shows the client in another language, now and at the next start. */
export function switchLanguage(locale: Locale): void {
  const oldKey = currentUrlKey()
  const newKey = urlKeyOfLocale(locale)

  languageState.changeLanguageSetting()
  replaceLanguagePrefix(oldKey, newKey)
  tracker.action.language_change({
    // Empty on English pages, whose address names no language.
    before_language: (isUrlKey(oldKey) ? LOCALE_BY_URL_KEY[oldKey] : '') as Locale,
    after_language: locale,
  })
  saveUserLanguage(newKey)
  hostBridge.saveLanguagePath?.(newKey === DEFAULT_URL_KEY ? '' : `/${newKey}`)
  window.location.reload()
}
