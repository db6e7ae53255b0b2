/**
 * Keeps values as JSON text in the browser's local or session storage. Every function runs its
 * work through `attempt`, so refused access, a full storage or unreadable JSON ends in `onError`
 * and not in an exception.
 */
type OnError = (error: unknown) => void

// Errors go to the callback and no further: a full or forbidden storage must not stop a feature.

export function saveLocal(key: string, value: unknown, onError?: OnError): void {
  attempt(() => localStorage.setItem(key, JSON.stringify(value)), onError)
}

/**
 * A missing or empty entry is read as `defaultText`, so by default it gives an empty list;
 * undefined means that reading failed. `Value` is the caller's claim and is not checked.
 */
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
