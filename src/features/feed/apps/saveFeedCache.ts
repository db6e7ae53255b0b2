import type { StoreApi } from 'zustand'
import { liveApps } from '#/domain/apps/liveApps'
import { onRecordChange } from '#/foundation/state/liveRecords'
import { saveLocal } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { whenIdle } from '#/ui-kit/hooks/whenIdle'
import { FEEDS_CACHE_VERSION } from '../inserts/loadCachedFeeds'
import type { AppListState } from './AppListState'

const KEPT_ITEMS = 20
const MAX_WAIT_MS = 3000

/** Keeps the end of the feed for the next visit, with its present likes and counts. */
export function saveFeedCache(store: StoreApi<AppListState>): () => void {
  let isDue = false

  function save(): void {
    isDue = false
    const { list, filters } = store.getState()
    if (filters.labelId || list.length === 0) return
    saveLocal(STORAGE_KEYS.LAST_CACHED_FEEDS, { list: liveApps.readAll(list).slice(-KEPT_ITEMS) })
    localStorage.setItem(STORAGE_KEYS.LAST_CACHED_FEEDS_VERSION, FEEDS_CACHE_VERSION)
  }

  function saveSoon(): void {
    if (isDue) return
    isDue = true
    // Writing twenty apps takes a while, and the user is scrolling.
    whenIdle(save, MAX_WAIT_MS)
  }

  const stopFollowingList = store.subscribe(({ list }, before) => {
    if (list !== before.list) saveSoon()
  })
  const stopFollowingApps = onRecordChange(saveSoon)
  return () => {
    stopFollowingList()
    stopFollowingApps()
  }
}
