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
import { hostBridge } from '#/foundation/platform/hostBridge'
import { historySync } from '#/navigation/history/historySync'
import { clearStack } from '#/navigation/popupStack'

/** Loads the page in another language and keeps the choice for the next start. */
export async function switchLanguage(locale: Locale): Promise<void> {
  languageState.changeLanguageSetting()
  const { pathname, search } = window.location
  // Popups leave their places in the history first: going back must not lead into the old language.
  clearStack()
  await historySync.whenSettled()

  const oldKey = currentUrlKey()
  const newKey = urlKeyOfLocale(locale)
  const prefix = newKey === DEFAULT_URL_KEY ? '' : `/${newKey}`
  tracker.action.language_change({
    // Empty on English pages, whose address names no language.
    before_language: isUrlKey(oldKey) ? LOCALE_BY_URL_KEY[oldKey] : '',
    after_language: locale,
  })
  saveUserLanguage(newKey)
  hostBridge.saveLanguagePath?.(prefix)

  const path = (isUrlKey(oldKey) ? pathname.slice(oldKey.length + 1) : pathname).replace(/\/$/, '')
  window.location.replace((prefix + path || '/') + search)
}
