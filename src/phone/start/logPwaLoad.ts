import { loggingEvent } from '#/analytics/loggingEvent'
import { platform } from '#/foundation/platform/platform'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { whenIdle } from '#/ui-kit/hooks/whenIdle'

const MAX_IDLE_WAIT_MS = 2000

/** Reports each start inside the app, and whether it is the first one. */
export function logPwaLoad(): void {
  if (!platform.hasAppMarker) return
  const isFirstTime = localStorage.getItem(STORAGE_KEYS.LOAD_PWA_APP) === null
  if (isFirstTime) localStorage.setItem(STORAGE_KEYS.LOAD_PWA_APP, 'true')
  whenIdle(() => void loggingEvent('addtodesktop_load_success', { isFirstTime }), MAX_IDLE_WAIT_MS)
}
