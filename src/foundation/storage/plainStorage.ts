import { STORAGE_KEYS } from './storageKeys'

/** Stores a text that its owner can do without. False when the storage is full: that must not stop a feature. */
export function keepText(storage: Storage, key: string, text: string): boolean {
  try {
    storage.setItem(key, text)
    return true
  } catch {
    return false
  }
}

type OnError = (error: unknown) => void

// Of those that follow, errors go to the callback and no further.

export function saveLocal(key: string, value: unknown, onError?: OnError): void {
  attempt(() => localStorage.setItem(key, JSON.stringify(value)), onError)
}

export function loadLocal<Value>(key: string, defaultText = '[]', onError?: OnError): Value | undefined {
  return attempt(() => JSON.parse(localStorage.getItem(key) || defaultText), onError)
}

export function removeLocal(key: string, onError?: OnError): void {
  attempt(() => localStorage.removeItem(key), onError)
}

export function saveSession(key: string, value: unknown, onError?: OnError): void {
  attempt(() => sessionStorage.setItem(key, JSON.stringify(value)), onError)
}

export function loadSession<Value>(key: string, defaultText = '[]', onError?: OnError): Value | undefined {
  return attempt(() => JSON.parse(sessionStorage.getItem(key) || defaultText), onError)
}

function attempt<Result>(action: () => Result, onError?: OnError): Result | undefined {
  try {
    return action()
  } catch (error) {
    onError?.(error)
    return undefined
  }
}

/** Leaves a value for whoever takes it next. Texts are written as they are, so only JSON text can be taken. */
export function stashLocal(key: string, value: unknown): void {
  localStorage.setItem(key, typeof value === 'object' ? JSON.stringify(value) : String(value))
}

/** Removes a stashed value and returns it. Raises when it is not JSON: callers go on without it. */
export function takeLocal<Value = unknown>(key: string): Value | undefined {
  const text = takeText(key)
  return text === undefined ? undefined : (JSON.parse(text) as Value)
}

function takeText(key: string): string | undefined {
  const text = localStorage.getItem(key)
  if (!text) return undefined
  localStorage.removeItem(key)
  return text
}

// Texts that one page leaves for the next.

export const stashTemplateParams = (text: string) => stashLocal(STORAGE_KEYS.TEMPLATE_APP_PARAMS_DATA, text)
export const takeTemplateParams = () => takeText(STORAGE_KEYS.TEMPLATE_APP_PARAMS_DATA)
export const stashEventTrackingData = (text: string) => stashLocal(STORAGE_KEYS.EVENT_TRACKING_DATA, text)
export const takeEventTrackingData = () => takeText(STORAGE_KEYS.EVENT_TRACKING_DATA)
