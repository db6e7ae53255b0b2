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

/** Removes a value that was left for whoever takes it first. Raises when it is not JSON: callers go on without it. */
export function takeLocal<Value = unknown>(key: string): Value | undefined {
  const text = localStorage.getItem(key)
  if (!text) return undefined
  localStorage.removeItem(key)
  return JSON.parse(text) as Value
}
