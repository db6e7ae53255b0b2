import { env } from '#/foundation/config/env'
import type { EventProperties, EventRecord, EventTheme } from './EventRecord'

const LOG_LIMIT = 500

export type EventLogEntry = {
  id: string
  timestamp: number
  business_type: string
  theme: EventTheme
  action: string
  properties: EventProperties
  raw: EventRecord
}

declare global {
  interface Window {
    /** The latest events, for the developer tools. */
    __ORVO_EVENT_LOGS__?: EventLogEntry[]
  }
}

/** Shows an event in the developer tools, where they are allowed. */
export function writeEventLog(record: EventRecord): void {
  if (!env.devToolsEnabled) return
  const { business_type, theme, action, properties } = record
  const timestamp = Date.now()
  const id = `${timestamp}_${Math.random().toString(36).slice(2, 8)}`
  const entry = { id, timestamp, business_type, theme, action, properties, raw: record }
  window.__ORVO_EVENT_LOGS__ = [...(window.__ORVO_EVENT_LOGS__ ?? []), entry].slice(-LOG_LIMIT)
}
