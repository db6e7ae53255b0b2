import {
  dataWareHouse,
  getTraceInfo,
  tagContext,
  trackingCurrentTab,
  updateLogging,
} from '#/analytics/context/loggingContext'
import { searchProps } from '#/analytics/context/searchTrackingContext'
import type { EventProperties } from '#/analytics/queue/EventRecord'
import { randomId } from '#/analytics/visitor/visitorIds'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { takeLocal } from '#/foundation/storage/plainStorage'
import { SESSION_KEYS, STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import type { LoggerEvents } from './LoggerEvents'

type Stashed = { origin?: string; currentTab?: string; type_2?: string }

/** What a screen has left for the next click; nothing when it can't be read. */
function takeStashed(key: string): Stashed {
  try {
    return takeLocal<Stashed>(key) ?? {}
  } catch {
    return {}
  }
}

function originOfClick(): string {
  if (window.location.pathname.includes('/build')) return 'build'
  return takeStashed(STORAGE_KEYS.QUICK_GENERATE).origin || dataWareHouse.origin
}

export function generateClickProperties(data: LoggerEvents['generate_button_click']): EventProperties {
  const { type, appId = '', is_search, gallery_id, user_scene, trace_info, LSKType } = data
  const generateid = randomId()
  updateLogging({ generateid })
  const origin = originOfClick()
  const { labelId, labelName } = tagContext()
  return {
    generateid,
    origin,
    type,
    ability_name: encryptedSessionStorage.getItem<string>(SESSION_KEYS.WEB_GENERATE_ABILITY_NAME) || 'orvo',
    current_tab: (LSKType && takeStashed(LSKType).currentTab) || trackingCurrentTab(),
    app_id: appId,
    image_id: dataWareHouse.originImageId,
    tag_name: labelName,
    tag_id: labelId,
    type_2: takeStashed(STORAGE_KEYS.GENERATE_BUTTON_TYPE).type_2 || 'none',
    user_scene: user_scene ?? '',
    trace_info: trace_info || getTraceInfo(appId),
    ...searchProps(origin === 'search_result' || is_search === true),
    ...(origin === 'appgallery' && { gallery_id: gallery_id ?? '' }),
  }
}
