import { createStore, entries, get, keys, type UseStore } from 'idb-keyval'
import type { ApplicationId, Ms } from '#/foundation/api/records/common'
import { keepText, loadLocal, removeLocal } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { DAY_MS } from '#/foundation/util/spans'

const KEPT_MS = 7 * DAY_MS
/** What is longer would leave others no room. */
const MOST_LAST_CHARS = 1_000_000

let isLeaving = false
// Before those who keep something at that moment.
window.addEventListener('pagehide', () => (isLeaving = true), true)
window.addEventListener('pageshow', () => (isLeaving = false), true)

/** Keeps something of each app that somebody builds, however large it is. It outlives the page, and is old after a week. */
export function createAppShelf<Value extends object>(database: string, table: string) {
  type Kept = Value & { keptAt: Ms }
  /** Stands in for a browser's missing database: then it lives as long as the page. */
  const inMemory = new Map<ApplicationId, Kept>()

  let opened: UseStore | undefined
  function openStore(): UseStore | undefined {
    if (globalThis.indexedDB) opened ??= createStore(database, table)
    return opened
  }

  /** A browser may close a database by itself: the second attempt opens it anew. */
  async function ask<Answer>(question: (store: UseStore) => Promise<Answer>): Promise<Answer | undefined> {
    for (const _attempt of [1, 2]) {
      const store = openStore()
      if (!store) return undefined
      try {
        return await question(store)
      } catch {
        opened = undefined
      }
    }
    // A full or forbidden storage must not stop anybody's work.
    return undefined
  }

  /** Committed at once, the change may also hold if the page is left in the same moment. */
  const change = (write: (store: IDBObjectStore) => void) =>
    ask(store =>
      store('readwrite', objects => {
        write(objects)
        objects.transaction.commit()
      }),
    )

  // Whoever has written nothing for half a minute waits while the browser looks for room on the disk: what is kept when the
  // page goes, or may be ended, stands in the small storage as well.
  const lastWords = `${STORAGE_KEYS.LAST_WORDS}/${table}/`
  function keepLastWord(appId: ApplicationId, kept: Kept): void {
    const text = JSON.stringify(kept)
    if (text.length < MOST_LAST_CHARS) keepText(localStorage, lastWords + appId, text)
  }
  const readLastWord = (appId: string) => loadLocal<Kept | null>(lastWords + appId, 'null') ?? undefined
  const listLastWords = () =>
    Object.keys(localStorage)
      .filter(key => key.startsWith(lastWords))
      .map(key => key.slice(lastWords.length))

  const isOld = ({ keptAt }: Kept) => keptAt < Date.now() - KEPT_MS

  const shelf = {
    keep(appId: ApplicationId, value: Value): void {
      const kept = { ...value, keptAt: Date.now() }
      if (!globalThis.indexedDB) inMemory.set(appId, kept)
      if (isLeaving || document.hidden) keepLastWord(appId, kept)
      void change(objects => objects.put(kept, appId))
    },

    /** To be asked for when an app is opened: a database that is not open yet is too slow for who leaves the page. */
    async find(appId: ApplicationId): Promise<Value | undefined> {
      const kept = (await ask(store => get<Kept>(appId, store))) ?? inMemory.get(appId)
      const lastWord = readLastWord(appId)
      const latest = lastWord && lastWord.keptAt > (kept?.keptAt ?? 0) ? lastWord : kept
      return latest && !isOld(latest) ? latest : undefined
    },

    /** The apps of which something is kept. */
    async list(): Promise<ApplicationId[]> {
      const stored = await ask(store => keys<ApplicationId>(store))
      return [...(stored ?? inMemory.keys()), ...listLastWords()]
    },

    drop(appId: ApplicationId): void {
      inMemory.delete(appId)
      removeLocal(lastWords + appId)
      void change(objects => objects.delete(appId))
    },

    async dropOld(): Promise<void> {
      const all = (await ask(store => entries<ApplicationId, Kept>(store))) ?? []
      for (const [appId, value] of all) if (isOld(value)) shelf.drop(appId)
      for (const appId of listLastWords()) {
        const lastWord = readLastWord(appId)
        if (!lastWord || isOld(lastWord)) removeLocal(lastWords + appId)
      }
    },
  }
  return shelf
}
