import { env } from '#/foundation/config/env'
import { LogCategory, logger } from '#/foundation/log/logger'
import { httpClient } from '#/foundation/net/httpClient'
import { platform } from '#/foundation/platform/platform'
import { keepText } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { parseJson } from '#/foundation/util/parseJson'
import { type EventProperties, type EventRecord, type EventTheme, findLostValue } from './EventRecord'

const CHECK_INTERVAL_MS = 2000
const SEND_INTERVAL_MS = 5000
const SEND_COUNT = 5
/** With the warehouse out of reach for long, the queue must not take the storage that the app lives on. */
const QUEUE_LIMIT = 1000
const LOG_LIMIT = 500
/** Events come in bursts; one write serves them all and leaves the screen its frame. */
const SAVE_DELAY_MS = 100

/** They do not wait for company: the server decides rights and guides by them. */
const URGENT_ACTIONS = ['generate_success', 'is_read']
/** They travel alone, at once. */
const SINGLE_POST_ACTIONS = ['register', 'userpath', 'addtodesktop_load_success']

type EventLogEntry = {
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

let queue = readStoredQueue()
/** The batch under way. It stays stored until the warehouse has it, so that a reload loses nothing. */
let sending: EventRecord[] = []
let lastSendTime = Date.now()
let saveTimer: ReturnType<typeof setTimeout> | undefined

function readStoredQueue(): EventRecord[] {
  const stored = parseJson(localStorage.getItem(STORAGE_KEYS.EVENT_DATA_QUEUE))
  return Array.isArray(stored) ? stored : []
}

function saveEventQueue(): void {
  clearTimeout(saveTimer)
  saveTimer = undefined
  const isSaved = keepText(
    localStorage,
    STORAGE_KEYS.EVENT_DATA_QUEUE,
    JSON.stringify([...sending, ...queue]),
  )
  if (!isSaved) logger.error(LogCategory.EVENT_LOGGER, 'events are not stored', 'the storage is full')
}

/** Writes what the timer has still to write. Another tab may have stored events of its own since: leave them. */
function finishSaving(): void {
  if (saveTimer !== undefined) saveEventQueue()
}

function changeQueue(records: EventRecord[]): void {
  queue = records.slice(-QUEUE_LIMIT)
  // A hidden page may be ended at any moment without another word.
  if (document.visibilityState === 'hidden') saveEventQueue()
  else saveTimer ??= setTimeout(saveEventQueue, SAVE_DELAY_MS)
}

async function post(body: EventRecord | EventRecord[]): Promise<void> {
  if (!env.dataWarehouseUrl) return
  await httpClient.post({ url: env.dataWarehouseUrl, data: body, config: { withCredentials: false } })
}

/** Records that could not be sent take their old places. */
function rollbackQueue(records: EventRecord[], error: unknown): void {
  changeQueue([...records, ...queue].sort((a, b) => a.time - b.time))
  logger.error(LogCategory.EVENT_LOGGER, 'events could not be sent', error)
}

function isDue(): boolean {
  if (queue.length === 0 || !navigator.onLine) return false
  return (
    queue.length >= SEND_COUNT ||
    Date.now() - lastSendTime >= SEND_INTERVAL_MS ||
    queue.some(record => URGENT_ACTIONS.includes(record.action))
  )
}

async function checkAndSend(): Promise<void> {
  if (sending.length > 0 || !isDue()) return
  const startTime = Date.now()
  sending = queue
  queue = []
  try {
    await post(sending)
    sending = []
    lastSendTime = startTime
    changeQueue(queue)
  } catch (error) {
    const batch = sending
    sending = []
    rollbackQueue(batch, error)
  }
}

/** Shows an event in the developer tools, where they are allowed. */
function writeEventLog(record: EventRecord): void {
  if (!env.devToolsEnabled) return
  const { business_type, theme, action, properties } = record
  const timestamp = Date.now()
  const id = `${timestamp}_${Math.random().toString(36).slice(2, 8)}`
  const entry = { id, timestamp, business_type, theme, action, properties, raw: record }
  window.__ORVO_EVENT_LOGS__ = [...(window.__ORVO_EVENT_LOGS__ ?? []), entry].slice(-LOG_LIMIT)
}

function addEventToQueue(record: EventRecord): void {
  writeEventLog(record)
  changeQueue([...queue, record])
}

async function postAlone(record: EventRecord): Promise<void> {
  writeEventLog(record)
  try {
    await post(record)
  } catch (error) {
    rollbackQueue([record], error)
  }
}

/** Checks a finished record and sends it on its way; false when it was refused. */
function eventTracking(record: EventRecord): boolean {
  if (platform.isBot()) return false
  const lostValue = findLostValue(record)
  if (lostValue) {
    logger.error(LogCategory.EVENT_LOGGER, `${record.action} lacks ${lostValue}`, record)
    return false
  }
  if (SINGLE_POST_ACTIONS.includes(record.action)) void postAlone(record)
  else addEventToQueue(record)
  return true
}

/**
 * The page may be leaving for good: what waits goes out without an answer. It stays stored as well, and the
 * warehouse drops what it then gets twice.
 */
function beforeUnload(): void {
  finishSaving()
  const records = [...sending, ...queue]
  if (records.length > 0 && env.dataWarehouseUrl) {
    navigator.sendBeacon(env.dataWarehouseUrl, JSON.stringify(records))
  }
}

setInterval(checkAndSend, CHECK_INTERVAL_MS)
window.addEventListener('pagehide', beforeUnload)
document.addEventListener('visibilitychange', () => {
  if (document.visibilityState === 'hidden') finishSaving()
})

/** The road of events to the data warehouse: in order, in batches, kept over reloads and failures. */
export const EventLogger = {
  eventTracking,
  addEventToQueue,
  /** What waits, the batch under way included. */
  getEventQueue: (): readonly EventRecord[] => [...sending, ...queue],
  checkAndSend,
}
