import { useUserStore } from '#/account/useUserStore'
import { brandConfig } from '#/foundation/config/brandConfig'
import { LogCategory, logger } from '#/foundation/log/logger'
import { buildProperties } from './events/buildProperties'
import type { LoggerEventName, LoggerEvents } from './events/LoggerEvents'
import { pageChainProps } from './pages/pageChain'
import { buildRecord, commonProperties } from './queue/buildRecord'
import { EventLogger } from './queue/EventLogger'
import type { EventProperties, EventRecord, EventTheme } from './queue/EventRecord'
import { channelPropsOf } from './visitor/marketingChannel'
import { addCount, getTrackingCount } from './visitor/visitorIds'

const COMMERCIAL_EVENTS: readonly string[] = [
  'pricing_popup',
  'pay_plan_popup',
  'pay_result',
  'pricing_premium_subscribe_click',
  'google_play_popup_close_manually',
  'survey_popup',
] satisfies LoggerEventName[]

const themeOf = (action: string): EventTheme =>
  COMMERCIAL_EVENTS.includes(action) ? 'commercial' : 'behaviour'

/** Sign-ins are about an account that is not yet, or no longer, the one signed in. */
function accountOf(name: LoggerEventName, data: unknown): { user_id?: string } {
  if (name !== 'register' && name !== 'registration_pop_up') return {}
  return { user_id: (data as LoggerEvents['register']).user_id }
}

function toRecord(name: LoggerEventName, data: unknown, properties: EventProperties): EventRecord {
  const allProperties = {
    is_visitor: useUserStore.getState().getIsTourist(),
    product: brandConfig.productKey,
    ...commonProperties(),
    ...pageChainProps(name),
    ...channelPropsOf(name),
    ...properties,
  }
  return buildRecord(themeOf(name), name, allProperties, {
    ...accountOf(name, data),
    count: getTrackingCount(),
  })
}

const isMissing = (value: unknown) => value === null || value === undefined

type Data<Name extends LoggerEventName> = [LoggerEvents[Name]] extends [Record<string, never>]
  ? [data?: LoggerEvents[Name]]
  : [data: LoggerEvents[Name]]

/**
 * Logs an event that the logger completes from what it knows. Answers the record's JSON text, for a page that
 * must send it by itself; nothing when the event was refused. Never fails.
 */
export async function loggingEvent<Name extends LoggerEventName>(
  name: Name,
  ...[data]: Data<Name>
): Promise<{ data: string } | undefined> {
  try {
    const built = buildProperties(name, (data ?? {}) as LoggerEvents[Name])
    // Only what must wait does: all other events keep the order in which they happened.
    const properties = built instanceof Promise ? await built : built
    const lostKey = Object.keys(properties).find(key => isMissing(properties[key]))
    if (lostKey) {
      logger.error(LogCategory.EVENT_LOGGER, `${name} lacks ${lostKey}`, properties)
      return undefined
    }
    const record = toRecord(name, data, properties)
    addCount()
    return EventLogger.eventTracking(record) ? { data: JSON.stringify(record) } : undefined
  } catch (error) {
    logger.error(LogCategory.EVENT_LOGGER, `${name} was not recorded`, error)
    return undefined
  }
}
