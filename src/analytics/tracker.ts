import { useUserStore } from '#/account/useUserStore'
import { brandConfig } from '#/foundation/config/brandConfig'
import { LogCategory, logger } from '#/foundation/log/logger'
import { platform } from '#/foundation/platform/platform'
import type { ActionEvents } from './events/ActionEvents'
import type { BigDataEvents } from './events/BigDataEvents'
import type { CommercialEvents } from './events/CommercialEvents'
import type { ExposureEvents } from './events/ExposureEvents'
import { fillLocations } from './events/fillLocations'
import type { VisitEvents } from './events/VisitEvents'
import { pageChainProps } from './pages/pageChain'
import { commercialEventCache } from './purchases/commercialEventCache'
import { buildRecord, commonProperties } from './queue/buildRecord'
import { EventLogger } from './queue/EventLogger'
import type { EventProperties, EventTheme } from './queue/EventRecord'
import { DeviceIdManager } from './visitor/DeviceIdManager'
import { channelPropsOf } from './visitor/marketingChannel'

/**
 * Reports what users do and see: `tracker.action.join_topic({ topic_id })`. Never throws and never waits;
 * events without properties take an empty object.
 */
export const tracker = {
  visit: defineEventGroup<VisitEvents>('behaviour'),
  action: defineEventGroup<ActionEvents>('behaviour', fillLocations),
  commercial: defineEventGroup<CommercialEvents>('commercial', commercialEventCache.postProcessor),
  exposure: defineEventGroup<ExposureEvents>('behaviour', fillLocations),
  bigData: defineEventGroup<BigDataEvents>('behaviour'),
}

/** Filled in from the tracking context, or only known after a search: never demanded. */
type ContextKey = 'location1' | 'location2' | 'search_method'

type Given<Properties> = Omit<Properties, ContextKey> &
  Partial<Pick<Properties, Extract<keyof Properties, ContextKey>>>

type EventGroup<Events> = {
  readonly [Name in keyof Events]: (properties: Given<Events[Name]>) => void
}

/** Answers what an event carries beside, or instead of, what its caller gave. */
type PostProcessor<Events> = (properties: Events[keyof Events], eventName: string) => EventProperties

/**
 * A group of events with one send operation per event, named after it. The catalogue exists as types only:
 * the operations are made when they are first used.
 */
function defineEventGroup<Events>(
  theme: EventTheme,
  postProcess?: PostProcessor<Events>,
): EventGroup<Events> {
  return new Proxy({} as EventGroup<Events>, {
    get: (_, eventName: string) => (properties: Events[keyof Events]) =>
      send(theme, eventName, { ...properties, ...postProcess?.(properties, eventName) }),
  })
}

/** Puts an event on its way to the data warehouse. What the caller gives cannot replace the common properties. */
function send(theme: EventTheme, eventName: string, properties: EventProperties): void {
  if (platform.isBot()) return
  try {
    const record = buildRecord(theme, eventName, {
      product: brandConfig.productKey,
      // What was begun on another page brings that along.
      ...pageChainProps(eventName),
      ...properties,
      ...commonProperties(),
      ...visitorProperty(),
      ...channelPropsOf(eventName),
    })
    EventLogger.addEventToQueue(record)
  } catch (error) {
    logger.error(LogCategory.EVENT_LOGGER, `${eventName} was not recorded`, error)
  }
}

/** Says whether the user is a guest, which only matters where guests exist: on devices with an id. */
function visitorProperty(): EventProperties {
  const { getIsLogin, getIsTourist } = useUserStore.getState()
  return getIsLogin() && DeviceIdManager.deviceId ? { is_visitor: getIsTourist() } : {}
}
