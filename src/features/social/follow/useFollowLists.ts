import { createStore, type StoreApi } from 'zustand'
import { useUserStore } from '#/account/useUserStore'
import { followApi } from '#/foundation/api/followApi'
import type { UserId } from '#/foundation/api/records/common'
import type { FollowUser } from '#/foundation/api/records/posts'
import { contentEvents } from '#/foundation/events/contentEvents'
import { createFactoryStore } from '#/foundation/state/createFactoryStore'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'

/** As the end of the address names them. */
export const FOLLOW_LISTS = ['friends', 'following', 'follower'] as const
export type FollowList = (typeof FOLLOW_LISTS)[number]

const LIST_TYPES = { follower: 10, following: 20, friends: 30 } as const

interface FollowState {
  /** Whose lists they are. */
  userId: UserId
  lists: Record<FollowList, PagedList<FollowUser>>
  /** Lists that may lack somebody since the user followed from another one. */
  outdated: readonly FollowList[]
  loadMore: (list: FollowList) => Promise<void>
  /** Loads what is missing when a list opens. */
  open: (list: FollowList) => Promise<void>
}

function createFollowStore({ userId }: Pick<FollowState, 'userId'>): StoreApi<FollowState> {
  return createStore<FollowState>()((set, get) => {
    const pagesOf = (name: FollowList) =>
      pagedList<FollowUser>({
        read: () => get().lists[name],
        write: list => set(({ lists }) => ({ lists: { ...lists, [name]: list } })),
        request: ({ lastValue }) =>
          followApi.getFollowList({ userId, type: LIST_TYPES[name], lastValue: lastValue || undefined }),
      })
    const pages = {
      friends: pagesOf('friends'),
      following: pagesOf('following'),
      follower: pagesOf('follower'),
    }

    return {
      userId,
      lists: { friends: emptyList(), following: emptyList(), follower: emptyList() },
      outdated: [],
      loadMore: name => pages[name].loadMore(),
      open: async name => {
        const { lists, outdated } = get()
        if (outdated.includes(name)) {
          set({ outdated: outdated.filter(other => other !== name) })
          return pages[name].refresh()
        }
        if (lists[name].items.length === 0) return pages[name].loadMore()
      },
    }
  })
}

/** Who is followed no more stays in the list, where it can be taken back; the others are loaded anew when they open. */
function followFollows(store: StoreApi<FollowState>): () => void {
  return contentEvents.on('followChanged', () => {
    const { userId } = store.getState()
    if (useUserStore.getState().getIsMyself(userId)) store.setState({ outdated: FOLLOW_LISTS })
  })
}

export const { StoreProvider: FollowProvider, useFactoryStore: useFollowLists } = createFactoryStore(
  createFollowStore,
  { name: 'useFollowLists', effect: followFollows },
)
