import type { ApplicationId, Id, ShortId } from '#/foundation/api/records/common'
import { LogCategory, logger } from '#/foundation/log/logger'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { parseJson } from '#/foundation/util/parseJson'

const MAX_ENTRIES = 3

/** The apps that the waiting screen recommended at one time. */
type ShownList = { recommendations: string[]; timestamp: number }

/** Remembers a list of recommended apps, so that later visits and runs are known to come from it. */
export function recordAppSourceHistory(appIds: Id[], shortIds: ShortId[]) {
  try {
    if (!remember(STORAGE_KEYS.APP_SOURCE, appIds)) return
    remember(STORAGE_KEYS.APP_SOURCE_SHORT, shortIds.filter(Boolean))
  } catch (error) {
    logger.error(LogCategory.EVENT_LOGGER, 'The recommended apps cannot be remembered', error)
  }
}

/** What events name as the source of an app that was recommended lately; else the empty text. */
export function getAppSourceTag(appId?: ApplicationId) {
  const isRecommended = readHistory(STORAGE_KEYS.APP_SOURCE).some(
    entry => appId && entry?.recommendations?.map(String).includes(appId),
  )
  return isRecommended ? 'generate_wait' : ''
}

function remember(key: string, recommendations: string[]) {
  const history = readHistory(key)
  if (String(history.at(-1)?.recommendations) === String(recommendations)) return false
  const entries = [...history, { recommendations, timestamp: Date.now() }].slice(-MAX_ENTRIES)
  encryptedLocalStorage.setItem(key, JSON.stringify(entries))
  return true
}

function readHistory(key: string): ShownList[] {
  const history = parseJson<ShownList[]>(encryptedLocalStorage.getItem(key))
  return Array.isArray(history) ? history : []
}
