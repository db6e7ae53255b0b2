import { keepText } from '#/foundation/storage/plainStorage'
import { SESSION_KEYS, STORAGE_KEYS } from '#/foundation/storage/storageKeys'

const URL_SAFE = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_-'

/** A random text that needs no encoding in an address. */
export function randomId(length = 21): string {
  return Array.from(
    crypto.getRandomValues(new Uint8Array(length)),
    byte => URL_SAFE[byte % URL_SAFE.length],
  ).join('')
}

const UNIQUE_ID_LENGTH = 24
const SESSION_ID_LENGTH = 10

/** Ids that a full storage refused: they must at least last as long as the page. */
const unstored = new Map<string, string>()

function readOrCreate(storage: Storage, key: string, length: number): string {
  const known = storage.getItem(key) ?? unstored.get(key)
  if (known) return known
  const id = randomId(length)
  if (!keepText(storage, key, id)) unstored.set(key, id)
  return id
}

/** Names this browser or installation, also while nobody is signed in. */
export const getShortUUID = (): string => readOrCreate(localStorage, STORAGE_KEYS.UNIQUE_ID, UNIQUE_ID_LENGTH)

/** Names this browser session. */
export const getUUID = (): string => readOrCreate(sessionStorage, SESSION_KEYS.SESSION_ID, SESSION_ID_LENGTH)

/** The running number of the session's next event; 0 until the shell has started to count. */
export const getTrackingCount = (): number =>
  Number.parseInt(sessionStorage.getItem(SESSION_KEYS.TRACKING_COUNT) ?? '', 10) || 0

export function addCount(): void {
  keepText(sessionStorage, SESSION_KEYS.TRACKING_COUNT, String((getTrackingCount() || 1) + 1))
}

export function initializeTrackingCount(): void {
  keepText(sessionStorage, SESSION_KEYS.TRACKING_COUNT, '1')
}

export function clearTrackingCount(): void {
  sessionStorage.removeItem(SESSION_KEYS.TRACKING_COUNT)
}
