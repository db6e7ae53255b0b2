import type { Locale } from './locales'

let currentLanguage: Locale = 'zh-CN'
const listeners = new Set<() => void>()

/** The language of the page, and who wants to know when the user picks another. */
export const languageState = {
  getLanguage: () => currentLanguage,
  changeLanguage(locale: Locale) {
    currentLanguage = locale
  },
  /** Called when the user picks a language: the address or the stored choice has changed. */
  changeLanguageSetting() {
    for (const listener of [...listeners]) listener()
  },
  /** Returns its undo. */
  onSettingChange(listener: () => void): () => void {
    listeners.add(listener)
    return () => void listeners.delete(listener)
  },
}
