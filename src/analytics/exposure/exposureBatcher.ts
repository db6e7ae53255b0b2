import { searchContext } from '#/analytics/context/searchTrackingContext'
import { loggingEvent } from '#/analytics/loggingEvent'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'
import { parseJson } from '#/foundation/util/parseJson'

const SEND_INTERVAL_MS = 1000
const ID_KEYS = { app: 'appId', image: 'imageId', banner: 'name' } as const

type Place = { exposure_location: string }
/** What a feed shows, by kind. */
type Impressions = {
  app: Place & { appId: string; app_id: string; ability_name?: string; trace_info?: string }
  image: Place & { imageId: string }
  banner: Place & { name: string }
}
type Kind = keyof Impressions
type SentItem = Place & { appId?: string; imageId?: string; name?: string }

/** What this browser session has reported; it outlives a reload. */
let sent = parseJson<SentItem[]>(encryptedSessionStorage.getItem(SESSION_KEYS.EXPOSURE_ARRAY)) || []
let pending: { [K in Kind]: Impressions[K][] } = { app: [], image: [], banner: [] }

function sendPending(): void {
  const { app, image, banner } = pending
  const items = [...app, ...image, ...banner]
  if (items.length === 0) return
  pending = { app: [], image: [], banner: [] }
  if (app.length > 0) void loggingEvent('app_exposure_direct', { arrList: app, search: searchContext() })
  if (image.length > 0) void loggingEvent('image_exposure', { arrList: image })
  if (banner.length > 0) void loggingEvent('banner_exposure', { arrList: banner })

  sent = [...sent, ...items]
  try {
    encryptedSessionStorage.setItem(SESSION_KEYS.EXPOSURE_ARRAY, JSON.stringify(sent))
  } catch {
    // Without storage an item may be reported again after a reload.
  }
}

setInterval(sendPending, SEND_INTERVAL_MS)

/** Reports what the feeds show: each item once per session and place, once a second. */
export const exposureBatcher = {
  add<K extends Kind>(item: Impressions[K], kind: K): void {
    const key = ID_KEYS[kind]
    const { exposure_location, [key]: id }: SentItem = item
    const known: SentItem[] = [...sent, ...pending[kind]]
    if (known.some(other => other.exposure_location === exposure_location && other[key] === id)) return
    pending = { ...pending, [kind]: [...pending[kind], item] }
  },
}
