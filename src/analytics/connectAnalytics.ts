import type { Gallery } from '#/foundation/api/records/apps'
import { serviceHooks } from '#/foundation/api/serviceHooks'
import { LogCategory, logger } from '#/foundation/log/logger'
import { networkHooks } from '#/foundation/net/networkHooks'
import { platform } from '#/foundation/platform/platform'
import type { LoggerEventName, LoggerEvents } from './events/LoggerEvents'
import { loggingEvent } from './loggingEvent'
import { nonBusinessEventTracker } from './nonBusinessEventTracker'
import { DeviceIdManager } from './visitor/DeviceIdManager'
import { NativeAdEvent, reportFirstRun, reportNativeAdEvent } from './visitor/nativeAdEvents'
import './pages/PageExposureTracker'
import './pages/RecommendPageManager'
import { trackRecorder } from './context/trackRecorder'
import { tracker } from './tracker'
import { useGreenVersionStore } from './visitor/useGreenVersionStore'
import { USER_ORIGIN_CHANNEL, useUserOriginStore } from './visitor/useUserOriginStore'
import { getShortUUID } from './visitor/visitorIds'

/** The channel that requests name: how the user came to the app, or the selection of content on a desktop. */
function deliveryChannel(): string {
  if (platform.isPhone) return USER_ORIGIN_CHANNEL[useUserOriginStore.getState().userType] ?? 'other'
  return useGreenVersionStore.getState().isGreenVersion ? 'other' : 'seo'
}

/** The services name their events as texts. */
const logEvent = (name: string, properties = {}) =>
  void loggingEvent(name as LoggerEventName, properties as LoggerEvents[LoggerEventName])

const watchGalleryExposure = (galleries: Gallery[]) =>
  tracker.autoReport.register(
    galleries,
    ({ id, type }) => ({ gallery_id: id, gallery_type: type }),
    'gallery',
  )

/** Lets a report fail without the request that it is about. */
function guarded<Values extends unknown[]>(report: (...values: Values) => void): (...values: Values) => void {
  return (...values) => {
    try {
      report(...values)
    } catch (error) {
      logger.error(LogCategory.EVENT_LOGGER, 'a request was not recorded', error)
    }
  }
}

networkHooks.inject({
  deliveryChannel,
  nonBusinessEventTracker: guarded(nonBusinessEventTracker),
  registerTrackManage: guarded(() => reportNativeAdEvent(NativeAdEvent.SignUp)),
  generateCallback: guarded(reportFirstRun),
  trackerOptimize: payload => logEvent('optimize', payload),
})
serviceHooks.inject({
  logEvent,
  getUniqueId: getShortUUID,
  getDeviceId: () => DeviceIdManager.deviceId,
  skipVisitReport: id => trackRecorder.saveOneTime(`skip_app_visit_track${id}`, 'true'),
  watchGalleryExposure,
})
