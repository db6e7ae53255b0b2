/*
 * Builds a store with two paged lists, likes and recommendations. Both loadMore and refresh act on
 * the likes first; load then waits for the result and asks for recommendations only if the user
 * turns out to have no likes.
 */
import { createStore } from 'zustand'
import { requestLikedApps } from '#/domain/apps/lists/requestLikedApps'
import { type AppCardData, normalizeAppList } from '#/domain/apps/model/appCards'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { UserId } from '#/foundation/api/records/common'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'

interface LikedApps {
  liked: PagedList<AppCardData>
  /** What somebody without likes may like. */
  recommended: PagedList<AppCardData>
  loadMore: () => Promise<void>
  refresh: () => Promise<void>
}

/** The apps that a user likes, the latest first. While there are none, others are recommended. */
export function createLikedApps(userId: UserId) {
  return createStore<LikedApps>()((set, get) => {
    // The paged list works on the store's own field through read and write, so views that follow
    // the store see each change.
    const liked = pagedList<AppCardData>({
      read: () => get().liked,
      write: liked => set({ liked }),
      request: cursor => requestLikedApps(userId, cursor),
    })
    const recommended = pagedList<AppCardData>({
      read: () => get().recommended,
      write: recommended => set({ recommended }),
      request: async () => {
        const reply = await publicationApi.getRecommendLikeAppList()
        // The rest of the reply, such as its code, is passed on unchanged; missing data stays
        // missing instead of turning into an empty list.
        return { ...reply, data: reply.data && { list: normalizeAppList(reply.data.resourceList) } }
      },
    })

    // Takes a request that is already running, so one function serves both the next page and a
    // refresh.
    async function load(page: Promise<void>): Promise<void> {
      await page
      const { items, hasMore, isFailed } = get().liked
      // An empty page with more to come, or a failed one, doesn't prove that there are no likes.
      if (items.length === 0 && !hasMore && !isFailed) await recommended.loadMore()
    }

    return {
      liked: emptyList(),
      recommended: emptyList(),
      loadMore: () => load(liked.loadMore()),
      refresh: () => load(liked.refresh()),
    }
  })
}
