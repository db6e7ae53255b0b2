import { create } from 'zustand'
import { useUserStore } from '#/account/useUserStore'
import { contentEvents } from '#/foundation/events/contentEvents'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'

const MESSAGE = 'profile.message'
const REMIX = 'profile.remix'
const STUDIO = 'studio.notification'
const ARABIC = 'profile.settings.Language.ar-SA'
const KOREAN = 'profile.settings.Language.ko-KR'

/** These are gone for good on this device once they were seen. */
const SEEN_MARKS = {
  [ARABIC]: STORAGE_KEYS.NEW_LANGUAGE_AR_SA,
  [KOREAN]: STORAGE_KEYS.NEW_LANGUAGE_KOR,
  [STUDIO]: STORAGE_KEYS.HAS_CLICK_STUDIO,
}

function findNews(): string[] {
  const languages = useUserStore.getState().userState.curReqInfo?.countrySupportLanguageList ?? []
  const isUnseen = (key: keyof typeof SEEN_MARKS) => localStorage.getItem(SEEN_MARKS[key]) === null
  return [
    ...(languages.includes('ar_SA') && isUnseen(ARABIC) ? [ARABIC] : []),
    ...(languages.includes('ko_KR') && isUnseen(KOREAN) ? [KOREAN] : []),
    ...(isUnseen(STUDIO) ? [STUDIO] : []),
  ]
}

/** What is new in the app, as dotted keys: "profile.message" marks the profile tab and its message entry. */
const useRedDotStore = create<{ keys: string[] }>(() => ({ keys: findNews() }))

const add = (key: string) => () =>
  useRedDotStore.setState(({ keys }) => (keys.includes(key) ? { keys } : { keys: [...keys, key] }))
const clear = (key: string) => () =>
  useRedDotStore.setState(({ keys }) => ({ keys: keys.filter(present => present !== key) }))
const clearForGood = (key: keyof typeof SEEN_MARKS) => () => {
  localStorage.setItem(SEEN_MARKS[key], '1')
  clear(key)()
}

export const addMessageRedDot = add(MESSAGE)
export const clearMessageRedDot = clear(MESSAGE)
export const clearRemixRedDot = clear(REMIX)
export const clearStudioRedDot = clearForGood(STUDIO)
export const clearArabicLanguageRedDot = clearForGood(ARABIC)
export const clearKoreanLanguageRedDot = clearForGood(KOREAN)

contentEvents.on('remixOffered', add(REMIX))
// Nobody needs to be shown the way that they have just gone.
contentEvents.on('appPublished', clearRemixRedDot)

const startsWith = (keys: string[], prefix: string) => keys.some(key => key.startsWith(prefix))

/** Whether anything under this prefix is new. Views use `useRedDot`. */
export const hasRedDot = (prefix: string): boolean => startsWith(useRedDotStore.getState().keys, prefix)

/** Draws the calling view again when a dot comes or goes. */
export function useRedDot(): (prefix: string) => boolean {
  const keys = useRedDotStore(state => state.keys)
  return prefix => startsWith(keys, prefix)
}
