/*
 * Lists the languages, marks the present one and tags those that are new. A tap hands the locale
 * to `switchLanguage`, which clears the popups and loads the page anew, so no row closes this
 * screen itself. The red dots are read during the first render and cleared in the effect after it,
 * and the tags live on in state.
 */
import { useEffect, useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { currentLocale } from '#/foundation/i18n/localeNavigation'
import { PopupId } from '#/foundation/popupIds'
import { clearArabicLanguageRedDot, clearKoreanLanguageRedDot, hasRedDot } from '#/navigation/redDotRegistry'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './LanguagePopup.module.css'
import { LANGUAGE_OPTIONS } from './languageOptions'
import menu from './SettingMenuRow.module.css'
import { switchLanguage } from './switchLanguage'

export function LanguagePopup() {
  const closePopup = usePopupBack(PopupId.LanguagePopup, '/')
  // The function itself is passed, so it runs on the first render only. Called on each render, it
  // would find the marks gone and the tags would vanish while the list is still open.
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
  // The keys continue that of the Language row with the locale: 'ko-KR' is looked up as
  // `profile.settings.Language.ko-KR`.
  return LANGUAGE_OPTIONS.map(option => option.value).filter(value =>
    hasRedDot(`profile.settings.Language.${value}`),
  )
}
