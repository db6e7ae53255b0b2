/** An item counts as seen after this long in view; the seen ones are reported as often. */
const EXPOSURE_MS = 1000
const TICK_MS = 1000

export type ExposureKind = 'app' | 'post' | 'gallery'
type Entry = { payload: object; enterTime?: number }
type Sender = (payloads: object[]) => void

const entries = new Map<ExposureKind, Map<string, Entry>>()
const pending = new Map<ExposureKind, object[]>()
const senders = new Map<ExposureKind, Sender>()
let timer: ReturnType<typeof setInterval> | undefined
let registed = 0

/** Moves an item from those that are watched to those that are to be reported. */
function countAsSeen(kind: ExposureKind, id: string, { payload }: Entry): void {
  entries.get(kind)?.delete(id)
  pending.set(kind, [...(pending.get(kind) ?? []), payload])
}

const isSeen = ({ enterTime }: Entry, time: number) =>
  enterTime !== undefined && time - enterTime >= EXPOSURE_MS

function tick(): void {
  for (const [kind, items] of entries) {
    for (const [id, entry] of items) if (isSeen(entry, Date.now())) countAsSeen(kind, id, entry)
  }
  for (const [kind, payloads] of pending) {
    pending.delete(kind)
    senders.get(kind)?.(payloads)
  }
}

/** Reports items of lists once each, after they were in view for a second. */
export const exposureRegistry = {
  /** How many items were given, the known ones included. */
  get registed() {
    return registed
  },

  /** An item that is known keeps its first payload. */
  register<Item extends { id: string }>(
    items: Item[],
    toPayload: (item: Item) => object,
    kind: ExposureKind,
  ): void {
    const known = entries.get(kind) ?? new Map<string, Entry>()
    for (const item of items) if (!known.has(item.id)) known.set(item.id, { payload: toPayload(item) })
    entries.set(kind, known)
    registed += items.length
  },

  setSender(kind: ExposureKind, send: Sender): void {
    senders.set(kind, send)
  },

  recordEnter(id: string, kind: ExposureKind, time = Date.now()): void {
    const entry = entries.get(kind)?.get(id)
    if (entry) entry.enterTime = time
  },

  recordExit(id: string, kind: ExposureKind, time = Date.now()): void {
    const entry = entries.get(kind)?.get(id)
    if (!entry) return
    if (isSeen(entry, time)) countAsSeen(kind, id, entry)
    else entry.enterTime = undefined
  },

  start(): void {
    timer ??= setInterval(tick, TICK_MS)
  },
  stop(): void {
    clearInterval(timer)
    timer = undefined
  },
  reset(): void {
    entries.clear()
    pending.clear()
  },
}

exposureRegistry.start()
