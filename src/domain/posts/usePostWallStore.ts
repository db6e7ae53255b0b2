/*
 * Keeps the wall of posts for one filter and loads it page by page. pagedList drives the paging
 * and uses the store for its state, so each request takes the filter that is set at that moment.
 * Every post passes through normalizePostResources before it enters the list.
 */
import { createStore } from 'zustand'
import { useUserStore } from '#/account/useUserStore'
import { getShortUUID } from '#/analytics/visitor/visitorIds'
import { postApi } from '#/foundation/api/postApi'
import type { Id } from '#/foundation/api/records/common'
import { createFactoryStore } from '#/foundation/state/createFactoryStore'
import { mapPage } from '#/foundation/state/mapPage'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'
import { normalizePostResources, type PostView } from './model/postResources'
import type { ResultSortType } from './model/resultSort'

export interface PostFilter {
  sortType: ResultSortType
  labelId: Id
}

interface PostWall {
  filter: PostFilter
  list: PagedList<PostView>
  loadMore: () => Promise<void>
  /** Begins anew, and shows the old posts until the first new ones are there. */
  refresh: () => Promise<void>
  /** What belongs to the old filter goes at once. */
  setFilter: (filter: PostFilter) => Promise<void>
}

/** What everybody has posted. */
export const { StoreProvider: PostWallProvider, useFactoryStore: usePostWallStore } = createFactoryStore(
  (filter: PostFilter) =>
    createStore<PostWall>()((set, get) => {
      const posts = pagedList<PostView>({
        read: () => get().list,
        write: list => set({ list }),
        request: async ({ lastValue }) => {
          // The short visitor id stands in for an account; with a login it is left empty.
          const visitorId = useUserStore.getState().getIsLogin() ? '' : getShortUUID()
          const reply = await postApi.getPostList({ ...get().filter, lastValue }, visitorId)
          return mapPage(reply, list => list.map(post => normalizePostResources(post)))
        },
      })
      return {
        filter,
        list: emptyList(),
        loadMore: posts.loadMore,
        refresh: posts.refresh,
        setFilter: filter => {
          // The filter has to be set before the restart, because request reads it from the store
          // and would otherwise fetch the old selection.
          set({ filter })
          return posts.restart()
        },
      }
    }),
  {
    name: 'usePostWallStore',
    // A list kept in the middle of loading must not carry isLoading along, as it would speak of a
    // request that belongs to the earlier store.
    keep: ({ filter, list }) => ({ filter, list: { ...list, isLoading: false } }),
  },
)
