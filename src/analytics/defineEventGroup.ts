import type { EventProperties, EventTheme } from './queue/EventRecord'
import { sendTypedEvent } from './sendTypedEvent'

/** Filled in from the tracking context, or only known after a search: never demanded. */
type ContextKey = 'location1' | 'location2' | 'search_method'

type Given<Properties> = Omit<Properties, ContextKey> &
  Partial<Pick<Properties, Extract<keyof Properties, ContextKey>>>

export type EventGroup<Events> = {
  readonly [Name in keyof Events]: (properties: Given<Events[Name]>) => void
}

/** Answers what an event carries beside, or instead of, what its caller gave. */
type PostProcessor<Events> = (properties: Events[keyof Events], eventName: string) => EventProperties

/**
 * A group of events with one send operation per event, named after it. The catalogue exists as types only:
 * the operations are made when they are first used.
 */
export function defineEventGroup<Events>(
  theme: EventTheme,
  postProcess?: PostProcessor<Events>,
): EventGroup<Events> {
  return new Proxy({} as EventGroup<Events>, {
    get: (_, eventName: string) => (properties: Events[keyof Events]) =>
      sendTypedEvent(theme, eventName, { ...properties, ...postProcess?.(properties, eventName) }),
  })
}
