import { initEntryUrl } from '#/account/initEntryUrl'
import { loggingEvent } from '#/analytics/loggingEvent'
import { updateChannel } from '#/analytics/visitor/marketingChannel'
import { osName } from '#/analytics/visitor/osName'
import { clearTrackingCount, initializeTrackingCount } from '#/analytics/visitor/visitorIds'
import { platform } from '#/foundation/platform/platform'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { SESSION_KEYS, STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { onAddressChange } from '#/navigation/history/historySync'
import { whenIdle } from '#/ui-kit/hooks/whenIdle'
import { normalizeAddress } from '../routes/normalizeAddress'
import { getGpuInfo } from './getGpuInfo'
import type { Undo } from './runSteps'

const SHARE_TOKEN = 'share_token'
const MAX_IDLE_WAIT_MS = 2000

const stored = (key: string) => localStorage.getItem(key) ?? ''

/** The first path of an installation is reported as such. */
function isFirstPath(): boolean {
  if (stored(STORAGE_KEYS.USER_PATH_LOAD)) return false
  localStorage.setItem(STORAGE_KEYS.USER_PATH_LOAD, 'true')
  return true
}

function logPath(): void {
  const isnew = isFirstPath()
  void loggingEvent('userpath', {
    isnew,
    gpu: getGpuInfo(),
    user_agent: navigator.userAgent,
    os: osName(),
    platform: platform.isInApp ? 'android' : 'web',
    screen_magnification: String(window.devicePixelRatio),
    screen_resolution: `${window.screen.width}x${window.screen.height}`,
    browser_window_size: `${window.innerWidth}x${window.innerHeight}`,
    userLanguage: navigator.language,
    device_brand: stored(STORAGE_KEYS.DEVICE_BRAND),
    device_model: stored(STORAGE_KEYS.DEVICE_MODEL),
    ...(isnew && platform.isInApp && { google_play_referrer: stored(STORAGE_KEYS.GOOGLE_PLAY_REFERRER) }),
  })
}

let isPathDue = false

/**
 * Asking for the graphics chip holds the page up for a moment, so it waits for a quiet one. The path that is reached
 * by then is logged once, not each step on the way to it.
 */
function logPathWhenIdle(): void {
  if (isPathDue) return
  isPathDue = true
  whenIdle(() => {
    isPathDue = false
    logPath()
  }, MAX_IDLE_WAIT_MS)
}

function keepShareToken(): void {
  const token = new URLSearchParams(window.location.search).get(SHARE_TOKEN)
  if (token && token !== encryptedSessionStorage.getItem(SESSION_KEYS.INVITE)) {
    encryptedSessionStorage.setItem(SESSION_KEYS.INVITE, token)
  }
}

/** Reads all that the address says about how the visitor came in, then writes it the way we write addresses. */
export function enterPage(): Undo {
  updateChannel(window.location.search)
  initializeTrackingCount()
  initEntryUrl()
  keepShareToken()
  if (!platform.hasAppMarker && !sessionStorage.getItem(SESSION_KEYS.ENTRANCE_URL)) {
    sessionStorage.setItem(SESSION_KEYS.ENTRANCE_URL, window.location.href)
  }
  normalizeAddress()

  logPathWhenIdle()
  let { pathname } = window.location
  const stopWatching = onAddressChange(() => {
    keepShareToken()
    if (pathname === window.location.pathname) return
    pathname = window.location.pathname
    logPathWhenIdle()
  })
  return () => {
    stopWatching()
    clearTrackingCount()
  }
}
