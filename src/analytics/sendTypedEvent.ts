import { useUserStore } from '#/account/useUserStore'
import { brandConfig } from '#/foundation/config/brandConfig'
import { LogCategory, logger } from '#/foundation/log/logger'
import { platform } from '#/foundation/platform/platform'
import { pageChainProps } from './pages/pageChain'
import { buildRecord, commonProperties } from './queue/buildRecord'
import { EventLogger } from './queue/EventLogger'
import type { EventProperties, EventTheme } from './queue/EventRecord'
import { DeviceIdManager } from './visitor/DeviceIdManager'
import { channelPropsOf } from './visitor/marketingChannel'

/** Says whether the user is a guest, which only matters where guests exist: on devices with an id. */
function visitorProperty(): EventProperties {
  const { getIsLogin, getIsTourist } = useUserStore.getState()
  return getIsLogin() && DeviceIdManager.deviceId ? { is_visitor: getIsTourist() } : {}
}

/** Puts an event on its way to the data warehouse. What the caller gives cannot replace the common properties. */
export function sendTypedEvent(theme: EventTheme, eventName: string, properties: EventProperties): void {
  if (platform.isBot()) return
  try {
    const record = buildRecord(theme, eventName, {
      product: brandConfig.productKey,
      ...properties,
      ...commonProperties(),
      ...visitorProperty(),
      ...channelPropsOf(eventName),
      ...pageChainProps(eventName),
    })
    EventLogger.addEventToQueue(record)
  } catch (error) {
    logger.error(LogCategory.EVENT_LOGGER, `${eventName} was not recorded`, error)
  }
}
