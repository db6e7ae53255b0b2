import { createStore, entries, get, type UseStore } from 'idb-keyval'
import type { ApplicationId, Ms } from '#/foundation/api/records/common'
import { DAY_MS } from '#/foundation/util/spans'

const KEPT_MS = 7 * DAY_MS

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

  /** Committed at once, the change also holds if the page is left in the same moment. */
  function change(store: UseStore, write: (store: IDBObjectStore) => void): void {
    const done = store('readwrite', objects => {
      write(objects)
      objects.transaction.commit()
    })
    // A full or forbidden storage must not stop anybody's work.
    done.catch(() => {})
  }

  const isOld = ({ keptAt }: Kept) => keptAt < Date.now() - KEPT_MS

  const shelf = {
    keep(appId: ApplicationId, value: Value): void {
      const kept = { ...value, keptAt: Date.now() }
      const store = openStore()
      if (store) change(store, objects => objects.put(kept, appId))
      else inMemory.set(appId, kept)
    },

    /** To be asked for when an app is opened: a database that is not open yet is too slow for who leaves the page. */
    async find(appId: ApplicationId): Promise<Value | undefined> {
      const store = openStore()
      const kept = store ? await get<Kept>(appId, store).catch(() => undefined) : inMemory.get(appId)
      return kept && !isOld(kept) ? kept : undefined
    },

    drop(appId: ApplicationId): void {
      const store = openStore()
      if (store) change(store, objects => objects.delete(appId))
      else inMemory.delete(appId)
    },

    async dropOld(): Promise<void> {
      const store = openStore()
      const all = store ? await entries<ApplicationId, Kept>(store).catch(() => []) : []
      for (const [appId, value] of all) if (isOld(value)) shelf.drop(appId)
    },
  }
  return shelf
}
