export type EventTheme = 'behaviour' | 'commercial'

export type EventProperties = Record<string, unknown>

/**
 * One event as the data warehouse receives it: alone as a JSON object, or many as an array, oldest first.
 * The warehouse drops a record whose `distinct_id` it knows: after a lost answer the same record comes again.
 */
export interface EventRecord {
  business_type: string
  theme: EventTheme
  /** The event's name. */
  action: string
  distinct_id: string
  /** Milliseconds since the epoch. */
  time: number
  /** The same moment as "YYYY-MM-DD HH:mm:ss" in UTC+8, whatever the name says. */
  utc_time: string
  /** Empty when nobody is signed in; then `uniqueId` tells the visitor. */
  user_id: string
  hrefUrl: string
  /** Only the host app has one. */
  device_id: string
  uniqueId: string
  sessionId: string
  /** How many events of the session came before; typed events are not numbered. */
  count?: number
  properties: EventProperties
}
