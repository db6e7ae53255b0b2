// Runs before all other code of the page: much of it reads the storage while it loads.

const PROBE_KEY = 'storageProbe'
/** What a visit writes, generously. */
const NEEDED_CHARS = 50_000
/** Browsers hold several times as much. Trying it out costs the start more than counting. */
const SURELY_FREE_CHARS = 1_000_000

type Entries = [key: string, text: string][]

/** Keeps what it is given for as long as the page lives. */
class PageStorage implements Pick<Storage, keyof Storage & string> {
  readonly #texts: Map<string, string>

  constructor(entries: Entries) {
    this.#texts = new Map(entries)
  }
  get length() {
    return this.#texts.size
  }
  key(index: number) {
    return [...this.#texts.keys()][index] ?? null
  }
  getItem(key: string) {
    return this.#texts.get(String(key)) ?? null
  }
  setItem(key: string, text: string) {
    this.#texts.set(String(key), String(text))
  }
  removeItem(key: string) {
    this.#texts.delete(String(key))
  }
  clear() {
    this.#texts.clear()
  }
}

const { setItem } = Storage.prototype

const readAll = (area: Storage): Entries =>
  Array.from({ length: area.length }, (_, index) => area.key(index) ?? '').map(key => [
    key,
    area.getItem(key) ?? '',
  ])

function canTake(area: Storage, length: number): boolean {
  try {
    setItem.call(area, PROBE_KEY, ' '.repeat(length))
    area.removeItem(PROBE_KEY)
    return true
  } catch {
    return false
  }
}

/**
 * A full storage keeps nothing, not even who has signed in. Its largest values are copies of what the server has, or
 * remains of earlier versions, so they go until there is room.
 */
function makeRoom(area: Storage, entries: Entries): boolean {
  const used = entries.reduce((sum, [, text]) => sum + text.length, 0)
  if (used < SURELY_FREE_CHARS) return canTake(area, 1)
  const largestLast = [...entries].sort(([, a], [, b]) => a.length - b.length)
  while (!canTake(area, NEEDED_CHARS)) {
    // It takes nothing, although something has gone: then it isn't full, and the rest may stay.
    const isBroken = largestLast.length < entries.length && !canTake(area, 1)
    const largest = largestLast.pop()
    if (isBroken || !largest) return false
    area.removeItem(largest[0])
  }
  return true
}

function provide(name: 'localStorage' | 'sessionStorage'): void {
  let entries: Entries = []
  try {
    // People may forbid the site to keep data: then it throws, in some web views it is null.
    const area = window[name]
    entries = readAll(area)
    if (makeRoom(area, entries)) return
  } catch {}
  Object.defineProperty(window, name, { value: new PageStorage(entries), configurable: true })
}

/** It may also fill up later. What is only remembered must not stop what follows, such as the thanks for a purchase. */
Storage.prototype.setItem = function (key, text) {
  try {
    setItem.call(this, key, text)
  } catch (problem) {
    if (!makeRoom(this, readAll(this))) throw problem
    setItem.call(this, key, text)
  }
}

provide('localStorage')
provide('sessionStorage')

export {}
