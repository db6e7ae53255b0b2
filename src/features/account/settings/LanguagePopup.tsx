import { useEffect, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { saveUserLanguage } from '#/foundation/i18n/applyLocale'
import { i18n } from '#/foundation/i18n/i18n'
import { languageState } from '#/foundation/i18n/languageState'
import { currentLocale, currentUrlKey } from '#/foundation/i18n/localeNavigation'
import {
  DEFAULT_URL_KEY,
  isUrlKey,
  LOCALE_BY_URL_KEY,
  type Locale,
  urlKeyOfLocale,
} from '#/foundation/i18n/locales'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { PopupId } from '#/foundation/popupIds'
import { historySync } from '#/navigation/history/historySync'
import { clearStack } from '#/navigation/popupStack'
import { clearArabicLanguageRedDot, clearKoreanLanguageRedDot, hasRedDot } from '#/navigation/redDotRegistry'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './LanguagePopup.module.css'
import { LANGUAGE_OPTIONS } from './languageOptions'
import menu from './SettingMenuRow.module.css'

export function LanguagePopup() {
  const closePopup = usePopupBack(PopupId.LanguagePopup, '/')
  const [newLanguages] = useState(findNewLanguages)
  const present = currentLocale()

  useEffect(() => {
    clearArabicLanguageRedDot()
    clearKoreanLanguageRedDot()
  }, [])

  return (
    <main className={styles.page}>
      <Header title={i18n.get('Language_LanguageSetting')} onBack={closePopup} isSticky />
      <ul>
        {LANGUAGE_OPTIONS.map(({ label, value }) => (
          <li key={value}>
            <button
              type="button"
              lang={value}
              aria-pressed={value === present}
              className={menu.row}
              onClick={() => switchLanguage(value)}
            >
              <bdi>{label}</bdi>
              {newLanguages.includes(value) && (
                <span className={styles.new}>{i18n.get('Common_New_Tag')}</span>
              )}
              {value === present && <SvgIcon className={styles.check} icon="base-check" size={20} />}
            </button>
          </li>
        ))}
      </ul>
    </main>
  )
}

/** As they are when the list opens: looking at it clears the marks. */
function findNewLanguages(): string[] {
  return LANGUAGE_OPTIONS.map(option => option.value).filter(value =>
    hasRedDot(`profile.settings.Language.${value}`),
  )
}

/** Loads the page in another language and keeps the choice for the next start. */
async function switchLanguage(locale: Locale): Promise<void> {
  languageState.changeLanguageSetting()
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

  const { pathname, search } = window.location
  const path = (isUrlKey(oldKey) ? pathname.slice(oldKey.length + 1) : pathname).replace(/\/$/, '')
  window.location.replace((prefix + path || '/') + search)
}
