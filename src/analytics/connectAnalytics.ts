import { requestEvents } from '#/foundation/events/requestEvents'
import { LogCategory, logger } from '#/foundation/log/logger'
import { deliveryChannel } from '#/foundation/net/deliveryChannel'
import { platform } from '#/foundation/platform/platform'
import type { LoggerEventName, LoggerEvents } from './events/LoggerEvents'
import { loggingEvent } from './loggingEvent'
import { nonBusinessEventTracker } from './nonBusinessEventTracker'
import { reportFirstRun } from './visitor/AdConversions'
import { DeviceIdManager } from './visitor/DeviceIdManager'
import './pages/PageExposureTracker'
import './pages/RecommendPageManager'
import { useGreenVersionStore } from './visitor/useGreenVersionStore'
import { USER_ORIGIN_CHANNEL, useUserOriginStore } from './visitor/useUserOriginStore'

/** On a phone requests say how the user came to the app, elsewhere which selection of content they see. */
function tellChannel(): void {
  const { userType } = useUserOriginStore.getState()
  const webChannel = useGreenVersionStore.getState().isGreenVersion ? 'other' : 'seo'
  deliveryChannel.name = platform.isPhone ? (USER_ORIGIN_CHANNEL[userType] ?? 'other') : webChannel
}
tellChannel()
useUserOriginStore.subscribe(tellChannel)
useGreenVersionStore.subscribe(tellChannel)

/** The services name their events as texts. */
const logEvent = (name: string, properties = {}) =>
  void loggingEvent(name as LoggerEventName, properties as LoggerEvents[LoggerEventName])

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

requestEvents.on('answered', guarded(nonBusinessEventTracker))
requestEvents.on('runRequested', guarded(reportFirstRun))
requestEvents.on('enhancementRequested', payload => logEvent('optimize', payload))

/** What the services ask of analytics. */
export const analyticsServices = {
  logEvent,
  getDeviceId: () => DeviceIdManager.deviceId,
}
