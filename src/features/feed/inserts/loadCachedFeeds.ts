import type { AppCardData } from '#/domain/apps/model/appCards'
import { requestCache } from '#/foundation/net/requestCache'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { parseJson } from '#/foundation/util/parseJson'

/** Of the format in which the feed keeps its first page. */
export const FEEDS_CACHE_VERSION = '250320'
const MIN_ITEMS = 10

interface CachedFeeds {
  shouldCache: true
  isTop: true
  inited?: true
  list?: AppCardData[]
}

/**
 * The state that the app feed starts with: its first page of the last visit, so that it shows at once. What was kept is
 * the feed of all apps; an address that names apps or a label asks for another one.
 */
export function loadCachedFeeds(isNamed: boolean): CachedFeeds {
  const fresh: CachedFeeds = { shouldCache: true, isTop: true }
  const isOld = localStorage.getItem(STORAGE_KEYS.LAST_CACHED_FEEDS_VERSION) !== FEEDS_CACHE_VERSION
  if (isOld || isNamed || requestCache.isReloadWindow()) return fresh
  const cached = parseJson<{ list?: AppCardData[] } | null>(
    localStorage.getItem(STORAGE_KEYS.LAST_CACHED_FEEDS),
  )
  if (!cached || !Array.isArray(cached.list) || cached.list.length < MIN_ITEMS) return fresh
  return { ...cached, ...fresh, inited: true }
}
