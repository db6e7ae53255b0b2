import { clear, createStore, del, get, keys, set, type UseStore } from 'idb-keyval'
import type { ApiResponse } from '#/foundation/api/records/common'
import { brandResources } from '#/foundation/config/brandResources'
import { md5 } from '#/foundation/media/md5'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'

const STORE_NAME = 'request_store'
const LIFETIME_MS = 300_000
const RELOAD_WINDOW_S = 10

type CachedReply = ApiResponse<unknown> & { expire: number }
type CacheRequest = { url: string; data?: unknown }

declare global {
  interface Window {
    /** True while the whole cache is being emptied. */
    clearingCache?: boolean
  }
}

let openStore: UseStore | undefined
const getStore = () => {
  openStore ??= createStore(brandResources.text.WEB_HOST, STORE_NAME)
  return openStore
}

const isExpired = (expire: unknown) =>
  typeof expire !== 'number' || Number.isNaN(expire) || expire < 0 || expire < Date.now()

const createKey = ({ url, data }: CacheRequest) =>
  md5(JSON.stringify(url) + (data === undefined ? '' : JSON.stringify(data)))

async function prune(): Promise<void> {
  const removeIfExpired = async (key: IDBValidKey) => {
    const entry = await get<CachedReply>(key, getStore())
    if (isExpired(entry?.expire)) await del(key, getStore())
  }
  await Promise.all((await keys(getStore())).map(removeIfExpired))
}

/** Keeps the replies of lists and details for five minutes, across reloads. A quick reload asks for fresh ones. */
export const requestCache = {
  async read(request: CacheRequest): Promise<CachedReply | undefined> {
    if (window.clearingCache) return undefined
    try {
      const key = await createKey(request)
      const entry = await get<CachedReply>(key, getStore())
      if (entry && !isExpired(entry.expire)) return entry
      if (entry) void del(key, getStore()).catch(console.error)
    } catch (error) {
      console.error(error)
    }
    return undefined
  },

  async write(request: CacheRequest, body: ApiResponse<unknown>): Promise<void> {
    try {
      await set(await createKey(request), { ...body, expire: Date.now() + LIFETIME_MS }, getStore())
    } catch (error) {
      console.error(error)
    }
  },

  /** Forgets everything. Also for another user: lists carry the likes and follows of the one before. */
  async clear(): Promise<void> {
    window.clearingCache = true
    try {
      await clear(getStore())
    } catch (error) {
      console.error(error)
    } finally {
      window.clearingCache = false
    }
  },

  /** True when this page was loaded right after the one before was left. */
  isReloadWindow: (): boolean => !encryptedLocalStorage.getFlag(STORAGE_KEYS.CACHE_REFRESH_TOKEN),

  /** Removes what has expired, and everything after a quick reload. */
  init(): void {
    firstScreenShown().then(prune).catch(console.error)
    // Browsers are giving up "unload".
    window.addEventListener('pagehide', () =>
      encryptedLocalStorage.setFlag(STORAGE_KEYS.CACHE_REFRESH_TOKEN, RELOAD_WINDOW_S),
    )
    window.clearingCache = false
    if (requestCache.isReloadWindow()) void requestCache.clear()
  },
}
