/*
 * Inside the app, waits for the window event of the first feed, sets the host's own readings
 * against the present time and sends the durations to the tracker. The returned undo drops the
 * listener early.
 */
import { tracker } from '#/analytics/tracker'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import { parseJson } from '#/foundation/util/parseJson'
import { getGpuInfo } from './getGpuInfo'
import type { Undo } from './runSteps'

/** The feeds dispatch it on the window when they first start to load. */
const FEED_EVENT = 'productsLoaded'

/**
 * All three must be epoch milliseconds, because they are subtracted from Date.now().
 */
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
    // The listener stays when the host gives no readings, so a later event can still report.
    if (!times) return
    stopListening()
    // Read once so that the parts add up: created at 1000, started at 1400, HTML at 2000 and now
    // 3000 give 400 + 600 + 1000 = 2000.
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
