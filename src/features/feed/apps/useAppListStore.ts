import type { StoreApi } from 'zustand'
import { feedRef } from '#/domain/apps/feedRef'
import type { PublicationId } from '#/foundation/api/records/common'
import { createFactoryStore } from '#/foundation/state/createFactoryStore'
import type { AppListState } from './AppListState'
import { createAppList } from './createAppList'
import { followLinks } from './followLinks'
import { saveFeedCache } from './saveFeedCache'

const mounted = new Set<StoreApi<AppListState>>()

/** One list of apps with its filter: the feed of the Discover page, a topic's apps, the feeds to swipe through. */
export const { StoreProvider: AppListProvider, useFactoryStore: useAppListStore } = createFactoryStore(
  createAppList,
  {
    name: 'useAppListStore',
    effect: store => {
      mounted.add(store)
      const { isTop, shouldCache } = store.getState()
      const stopFollowing = isTop ? followLinks(store) : undefined
      const stopSaving = shouldCache ? saveFeedCache(store) : undefined
      return () => {
        mounted.delete(store)
        stopFollowing?.()
        stopSaving?.()
      }
    },
  },
)

function removeApp(pubId: PublicationId): void {
  for (const store of mounted) {
    const { list, updateAppLists } = store.getState()
    updateAppLists({ list: list.filter(({ id }) => id !== pubId) })
  }
}

feedRef.inject({ removeApp })
