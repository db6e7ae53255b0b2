import { SimpleEmitter } from '#/foundation/events/SimpleEmitter'

interface TabsEvents {
  /** The tab that is open was tapped again: scroll up and load anew. */
  refresh: { key: string }
}

export const tabsEvent = new SimpleEmitter<TabsEvents>()
