/** The event says everything; callers pass an empty object. */
export type NoProperties = Record<string, never>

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

const LOGIN_REQUIRED_ACTIONS = ['optimize_success', 'optimize', 'save_app', 'fork_app', 'image_publish']
const REQUIRED_FIELDS = ['business_type', 'theme', 'action', 'distinct_id', 'time', 'sessionId'] as const

/** The first key, however deep, whose value is missing. */
function findEmptyKey(value: object): string | undefined {
  for (const [key, member] of Object.entries(value)) {
    if (member === null || member === undefined) return key
    const deeper = typeof member === 'object' ? findEmptyKey(member) : undefined
    if (deeper) return deeper
  }
  return undefined
}

/** Names what a record lacks to be of use to the warehouse; nothing when it is sound. */
export function findLostValue(record: EventRecord): string | undefined {
  const emptyKey = findEmptyKey(record)
  if (emptyKey) return emptyKey
  if (!record.user_id && !record.uniqueId) return 'user_id and uniqueId'
  if (!record.user_id && LOGIN_REQUIRED_ACTIONS.includes(record.action)) return 'user_id'
  return REQUIRED_FIELDS.find(field => !record[field])
}
