/*
 * Offers the app list store through a provider and a hook, and ties each store to the events that
 * concern it. Hidden apps leave any list, while following links and saving for the next visit
 * depend on the flags the store was created with.
 */
import type { StoreApi } from 'zustand'
import { contentEvents } from '#/foundation/events/contentEvents'
import { createFactoryStore } from '#/foundation/state/createFactoryStore'
import type { AppListState } from './AppListState'
import { createAppList } from './createAppList'
import { saveFeedCache } from './saveFeedCache'

function followHiding(store: StoreApi<AppListState>): () => void {
  // Takes out the app but leaves the page cursor alone, so loading goes on where it was.
  return contentEvents.on('appHidden', ({ appId }) => {
    const { list, updateAppLists } = store.getState()
    updateAppLists({ list: list.filter(({ id }) => id !== appId) })
  })
}

/** One list of apps with its filter: the feed of the Discover page, or a topic's apps. */
export const { StoreProvider: AppListProvider, useFactoryStore: useAppListStore } = createFactoryStore(
  createAppList,
  {
    name: 'useAppListStore',
    // The list goes together with its cursor and isCuratedOver, because askFeed needs both to find
    // the next page. Loading and isFailed belong to a request and are left out.
    keep: ({ list, page, filters, inited, isCuratedOver }) => ({
      list,
      page,
      filters,
      inited,
      isCuratedOver,
    }),
    effect: store => {
      // Both flags are read once, so a later change neither starts nor stops anything.
      const { isTop, shouldCache } = store.getState()
      const stopHiding = followHiding(store)
      const stopFollowing = isTop ? followLinks(store) : undefined
      const stopSaving = shouldCache ? saveFeedCache(store) : undefined
      return () => {
        stopHiding()
        stopFollowing?.()
        stopSaving?.()
      }
    },
  },
)

/** Links choose the label of the main feed. */
function followLinks(store: StoreApi<AppListState>): () => void {
  // A label that is already shown changes nothing, as setLabelId compares it first.
  return contentEvents.on('labelChosen', ({ type, id }) => {
    if (type === 'app') store.getState().setLabelId(id)
  })
}
