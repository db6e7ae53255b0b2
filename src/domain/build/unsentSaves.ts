import { createStore, entries, get, type UseStore } from 'idb-keyval'
import type { SaveBody } from '#/foundation/api/records/apps'
import type { ApplicationId, Id, Ms } from '#/foundation/api/records/common'

const KEPT_MS = 7 * 24 * 3_600_000

interface UnsentSave {
  body: SaveBody
  /** Earlier ones that may have arrived. */
  sent: Id[]
}
type Kept = UnsentSave & { keptAt: Ms }

/** Stands in for a browser's missing database: then it lives as long as the page. */
const inMemory = new Map<ApplicationId, Kept>()

let opened: UseStore | undefined
function openStore(): UseStore | undefined {
  if (globalThis.indexedDB) opened ??= createStore('apps', 'unsent_saves')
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

/**
 * What the server has not got yet of the apps that somebody builds, however large they are. It outlives the page, and is sent
 * when its app is opened again.
 */
export const unsentSaves = {
  keep(save: UnsentSave): void {
    const { appId } = save.body
    const kept = { ...save, keptAt: Date.now() }
    const store = openStore()
    if (store) change(store, objects => objects.put(kept, appId))
    else inMemory.set(appId, kept)
  },

  /** To be asked for when an app is opened: a database that is not open yet is too slow for who leaves the page. */
  async find(appId: ApplicationId): Promise<UnsentSave | undefined> {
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
    for (const [appId, save] of all) if (isOld(save)) unsentSaves.drop(appId)
  },
}
