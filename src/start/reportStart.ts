import { loggingEvent } from '#/analytics/loggingEvent'
import { tracker } from '#/analytics/tracker'
import { osName } from '#/analytics/visitor/osName'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { parseJson } from '#/foundation/util/parseJson'
import { whenIdle } from '#/ui-kit/hooks/whenIdle'
import type { Undo } from './runSteps'

/** The feeds dispatch it on the window when they first start to load. */
const FEED_EVENT = 'productsLoaded'
const MAX_IDLE_WAIT_MS = 2000
const UNKNOWN = 'unknown'

const stored = (key: string) => localStorage.getItem(key) ?? ''

function readRenderer(): string {
  try {
    const context = document.createElement('canvas').getContext('webgl')
    const extension = context?.getExtension('WEBGL_debug_renderer_info')
    return (extension && context?.getParameter(extension.UNMASKED_RENDERER_WEBGL)) || UNKNOWN
  } catch {
    return UNKNOWN
  }
}

/** Name of the device's graphics chip. Asked once per installation: it costs a WebGL context. */
function getGpuInfo(): string {
  const known = stored(STORAGE_KEYS.DEVICE_GPU)
  if (known) return known
  const renderer = readRenderer()
  localStorage.setItem(STORAGE_KEYS.DEVICE_GPU, renderer)
  return renderer
}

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
export function reportPath(): void {
  if (isPathDue) return
  isPathDue = true
  whenIdle(() => {
    isPathDue = false
    logPath()
  }, MAX_IDLE_WAIT_MS)
}

interface HostTimes {
  coldStartFinishTime: number
  webViewCreateTime: number
  loadHtmlFinishTime: number
}

/** Reports once how long the app took until the first feed. */
export function reportStartupPerformance(): Undo | undefined {
  if (!platform.isInApp) return undefined
  const stopListening = () => window.removeEventListener(FEED_EVENT, report)
  function report() {
    const times = parseJson<HostTimes>(hostBridge.getAppPerformanceTime?.())
    if (!times) return
    stopListening()
    const now = Date.now()
    tracker.visit.app_performance({
      cold_start_time: times.coldStartFinishTime - times.webViewCreateTime,
      load_html_time: times.loadHtmlFinishTime - times.coldStartFinishTime,
      load_list_time: now - times.loadHtmlFinishTime,
      total_start_time: now - times.webViewCreateTime,
      device_type: getGpuInfo(),
    })
  }
  window.addEventListener(FEED_EVENT, report)
  return stopListening
}

/** Reports a start of the installed app, and whether it is the first one. */
export function logPwaLoad(): void {
  const isFirstTime = localStorage.getItem(STORAGE_KEYS.LOAD_PWA_APP) === null
  if (isFirstTime) localStorage.setItem(STORAGE_KEYS.LOAD_PWA_APP, 'true')
  whenIdle(() => void loggingEvent('addtodesktop_load_success', { isFirstTime }), MAX_IDLE_WAIT_MS)
}
