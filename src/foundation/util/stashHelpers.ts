/*
 * Hands texts from one page to the next through localStorage, one key per kind. A new stash
 * overwrites a waiting one, and taking removes it.
 */
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'

// Texts that one page leaves for the next. Each is taken once.

export const stashTemplateParams = (text: string) => stash(STORAGE_KEYS.TEMPLATE_APP_PARAMS_DATA, text)
export const takeTemplateParams = () => take(STORAGE_KEYS.TEMPLATE_APP_PARAMS_DATA)

export const stashEventTrackingData = (text: string) => stash(STORAGE_KEYS.EVENT_TRACKING_DATA, text)
export const takeEventTrackingData = () => take(STORAGE_KEYS.EVENT_TRACKING_DATA)

function stash(key: string, text: string): void {
  localStorage.setItem(key, text)
}

function take(key: string): string | undefined {
  const text = localStorage.getItem(key)
  // An empty text counts as none, just like a missing key.
  if (!text) return undefined
  localStorage.removeItem(key)
  return text
}
