import { loggingEvent } from '#/analytics/loggingEvent'
import { platform } from '#/foundation/platform/platform'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'

/** Reports each start inside the app, and whether it is the first one. */
export function logPwaLoad(): void {
  if (!platform.hasAppMarker) return
  const isFirstTime = localStorage.getItem(STORAGE_KEYS.LOAD_PWA_APP) === null
  if (isFirstTime) localStorage.setItem(STORAGE_KEYS.LOAD_PWA_APP, 'true')
  void loggingEvent('addtodesktop_load_success', { isFirstTime })
}
