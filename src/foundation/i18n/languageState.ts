import type { Locale } from './locales'

export type LanguageStatus = 'loading' | 'mounted'
type LanguageEvent = 'changeLanguage' | 'changeStatus' | 'panelSetStore' | 'changeLanguageSetting'
type Listener = () => void

let currentLanguage: Locale = 'zh-CN'
let status: LanguageStatus = 'loading'

const listeners: Record<LanguageEvent, Set<Listener>> = {
  changeLanguage: new Set(),
  changeStatus: new Set(),
  panelSetStore: new Set(),
  changeLanguageSetting: new Set(),
}
const emit = (event: LanguageEvent) => {
  for (const listener of [...listeners[event]]) listener()
}
const add = (event: LanguageEvent) => (listener: Listener) => void listeners[event].add(listener)
const remove = (event: LanguageEvent) => (listener: Listener) => void listeners[event].delete(listener)

/** The current language, and who wants to know when it changes. */
export const languageState = {
  getLanguage: () => currentLanguage,
  changeLanguage(locale: Locale) {
    currentLanguage = locale
    emit('changeLanguage')
  },
  getStatus: () => status,
  changeStatus(newStatus: LanguageStatus) {
    if (newStatus === status) return
    status = newStatus
    emit('changeStatus')
  },
  changePanelSetStore: () => emit('panelSetStore'),
  /** Called when the user picks a language: the address or the stored choice has changed. */
  changeLanguageSetting: () => emit('changeLanguageSetting'),
  addChangeLanguageEventListener: add('changeLanguage'),
  removeChangeLanguageEventListener: remove('changeLanguage'),
  addChangeStatusEventListener: add('changeStatus'),
  removeChangeStatusEventListener: remove('changeStatus'),
  addChangePanelSetStoreEventListener: add('panelSetStore'),
  removeChangePanelSetStoreEventListener: remove('panelSetStore'),
  addChangeLanguageSettingEventListener: add('changeLanguageSetting'),
  removeChangeLanguageSettingEventListener: remove('changeLanguageSetting'),
}
