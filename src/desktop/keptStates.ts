import { createStore, getMany, keys, set, type UseStore } from 'idb-keyval'
import { changeClock } from '#/foundation/state/changeClock'
import { currentUser } from '#/foundation/state/currentUser'
import { keptChanges } from '#/foundation/state/liveRecords'
import type { StateKeeper } from '#/foundation/state/StateKeeperContext'
import { parseJson } from '#/foundation/util/parseJson'
import { HOUR_MS } from '#/foundation/util/spans'
import { whenIdle } from '#/ui-kit/hooks/whenIdle'
import { heightsOf, knowHeights } from '#/ui-kit/lists/ColumnLayout'
import { isFarDown } from './KeepPlace'

const STORED_AT = 'keptStates'
const LIFETIME_MS = HOUR_MS
const WRITE_LIMIT_MS = 2000
/** Stores of screens that are closed, too: Forward may lead there again. A screen has up to three. */
const REMEMBERED = 60

type State = { [field: string]: unknown }

/** One list, written in parts as it grows. */
interface WrittenList {
  name: string
  parts: number
  items: readonly object[]
}
interface Part {
  items: object[]
  dates: number[]
}

/** What a reload keeps of a store. Its lists would not fit beside the rest. */
interface Head {
  rest: State
  lists: { [field: string]: { name: string; parts: number; heights: number[] } }
}
interface Kept {
  /** By screen and store. */
  heads: { [path: string]: Head }
  changes: ReturnType<typeof keptChanges.read>
  userId: string
  at: number
}

const kept = parseJson<Kept>(sessionStorage.getItem(STORED_AT)) || undefined
/** Of screens that have not been built since the reload. */
const heads = kept?.heads ?? {}
const followed = new Map<string, () => object>()
const remembered = new Map<string, object>()
const written = new Map<string, WrittenList>()
/** Each store as it was written last. What came later may not arrive before the page has gone. */
const safe = new Map<string, State>()

let openStore: UseStore | undefined
const getStore = () => {
  openStore ??= createStore('kept-lists', 'parts')
  return openStore
}
const partKey = (name: string, part: number) => `${name}/${part}`
const isOld = (time: number) => !(Date.now() - time < LIFETIME_MS)
/** A field may hold a list, or one that is read page by page. */
const isPaged = (value: unknown): value is { items: object[] } =>
  typeof value === 'object' && value !== null && 'items' in value && Array.isArray(value.items)
const listsOf = (state: State) =>
  Object.entries(state).flatMap(([field, value]): [string, object[]][] => {
    if (isPaged(value)) return [[field, value.items]]
    return Array.isArray(value) ? [[field, value]] : []
  })

function remember(path: string, state: object): void {
  remembered.delete(path)
  remembered.set(path, state)
  const [oldest] = remembered.keys()
  if (remembered.size > REMEMBERED) forget(oldest)
}

function forget(path: string): void {
  remembered.delete(path)
  if (followed.has(path)) return
  safe.delete(path)
  for (const list of written.keys()) if (list.startsWith(`${path}/`)) written.delete(list)
}

/** Adds what has come to a list since it was written last. */
async function writeList(path: string, items: readonly object[]): Promise<void> {
  const known = written.get(path)
  const count = known?.items.length ?? 0
  const hasGrown = count > 0 && items[0] === known?.items[0] && items[count - 1] === known?.items[count - 1]
  if (hasGrown && items.length === count) return
  // The name says when it was given: what is old can be thrown away.
  const { name, parts } = hasGrown && known ? known : { name: `${Date.now()}-${Math.random()}`, parts: 0 }
  const added = hasGrown ? items.slice(count) : [...items]
  written.set(path, { name, parts: parts + 1, items })
  const part: Part = { items: added, dates: added.map(changeClock.dateOf) }
  await set(partKey(name, parts), part, getStore())
}

async function write(path: string, state: State): Promise<void> {
  try {
    await Promise.all(listsOf(state).map(([field, items]) => writeList(`${path}/${field}`, items)))
    safe.set(path, state)
  } catch {
    // The storage is full, or closed to us: this list is loaded anew.
    safe.delete(path)
  }
}

function toHead(path: string, state: State): Head {
  const lists = listsOf(state).map(([field, items]) => {
    const { name = '', parts = 0 } = written.get(`${path}/${field}`) ?? {}
    return [field, { name, parts, heights: heightsOf(items) }]
  })
  const rest = Object.entries(state)
    .filter(([, value]) => !Array.isArray(value))
    .map(([field, value]) => [field, isPaged(value) ? { ...value, items: [] } : value])
  return { rest: Object.fromEntries(rest), lists: Object.fromEntries(lists) }
}

window.addEventListener('pagehide', () => {
  const lasting = [...safe].filter(
    ([path, state]) => listsOf(state).length === 0 || isFarDown(path.split('/')[0]),
  )
  const next: Kept = {
    heads: { ...heads, ...Object.fromEntries(lasting.map(([path, state]) => [path, toHead(path, state)])) },
    changes: keptChanges.read(),
    userId: currentUser.id,
    at: Date.now(),
  }
  try {
    sessionStorage.setItem(STORED_AT, JSON.stringify(next))
  } catch {
    sessionStorage.removeItem(STORED_AT)
  }
})

async function readList(path: string, { name, parts, heights }: Head['lists'][string]): Promise<object[]> {
  const names = Array.from({ length: parts }, (_, part) => partKey(name, part))
  const found = await getMany<Part>(names, getStore())
  const items = found.flatMap(part => {
    if (!part) throw new Error(`A part of ${path} is missing`)
    for (const [index, item] of part.items.entries()) changeClock.date(item, part.dates[index])
    return part.items
  })
  knowHeights(items, heights)
  written.set(path, { name, parts, items })
  return items
}

async function readHead(path: string, { rest, lists }: Head): Promise<void> {
  const fields = Object.entries(lists).map(async ([field, list]) => {
    const items = await readList(`${path}/${field}`, list)
    const paged = rest[field]
    return [field, isPaged(paged) ? { ...paged, items } : items]
  })
  const state = { ...rest, ...Object.fromEntries(await Promise.all(fields)) }
  safe.set(path, state)
  remember(path, state)
}

async function throwAwayOld(): Promise<void> {
  const old = (await keys<string>(getStore())).filter(key => isOld(Number.parseInt(key, 10)))
  await getStore()('readwrite', store => {
    for (const key of old) store.delete(key)
  })
}

const pathsOf = (screen: string) => Object.keys(heads).filter(path => path.startsWith(`${screen}/`))

/**
 * What lists had loaded comes back with their screens: after a reload where somebody was far down, since at the top one
 * wants to see what is new; and whenever a screen that rested too long is built anew.
 */
export const keptStates = {
  /** Before anything is drawn. */
  start(): void {
    whenIdle(() => void throwAwayOld().catch(() => {}), LIFETIME_MS)
    if (!kept) return
    if (isOld(kept.at) || kept.userId !== currentUser.id)
      for (const path of Object.keys(heads)) delete heads[path]
    else keptChanges.restore(kept.changes)
  },

  /** Whether `fetch` has something to wait for. */
  hasAway: (screen: string): boolean => pathsOf(screen).length > 0,

  /** Before the screen is built. Never fails: what is lost is loaded anew. */
  async fetch(screen: string): Promise<void> {
    const paths = pathsOf(screen)
    await Promise.all(paths.map(path => readHead(path, heads[path]).catch(() => {})))
    for (const path of paths) delete heads[path]
  },

  keeperOf: (screen: string): StateKeeper => ({
    read: name => remembered.get(`${screen}/${name}`),
    follow(name, read, subscribe) {
      const path = `${screen}/${name}`
      let isDue = false
      followed.set(path, read)
      const first = read() as State
      if (listsOf(first).length === 0) safe.set(path, first)
      const stop = subscribe(() => {
        if (isDue) return
        isDue = true
        whenIdle(() => {
          isDue = false
          if (followed.get(path) === read) void write(path, read() as State)
        }, WRITE_LIMIT_MS)
      })
      return () => {
        stop()
        remember(path, read())
        if (followed.get(path) === read) followed.delete(path)
      }
    },
  }),
}
