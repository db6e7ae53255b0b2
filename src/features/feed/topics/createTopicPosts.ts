/*
 * Builds a new zustand store on each call, so two orders of one topic share neither posts nor
 * position. The paging is left to pagedList, which reads and writes the list through the store and
 * calls the request, whose replies become post views.
 */
import { createStore } from 'zustand'
import { useUserStore } from '#/account/useUserStore'
import { getShortUUID } from '#/analytics/visitor/visitorIds'
import { normalizePostResources, type PostView } from '#/domain/posts/model/postResources'
import type { Id } from '#/foundation/api/records/common'
import { subjectApi } from '#/foundation/api/subjectApi'
import { mapPage } from '#/foundation/state/mapPage'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'

const PAGE_SIZE = 20

/** As the server knows the orders of a topic's posts. */
export enum TopicSortType {
  Hot = 0,
  New = 1,
}

interface TopicPosts {
  list: PagedList<PostView>
  loadMore: () => Promise<void>
}

/** The posts of one topic in one order. */
export const createTopicPosts = (topicId: Id, sortType: TopicSortType) =>
  createStore<TopicPosts>()((set, get) => {
    const posts = pagedList<PostView>({
      read: () => get().list,
      write: list => set({ list }),
      request: async ({ lastValue }) => {
        // Worked out for each page, not once per store: after a login the next request sends an
        // empty visitor id instead of the short one.
        const visitorId = useUserStore.getState().getIsLogin() ? '' : getShortUUID()
        const query = { topicId, sortType, pageSize: PAGE_SIZE, lastValue }
        const reply = await subjectApi.getTopicPosts(query, visitorId)
        return mapPage(reply, list => list.map(post => normalizePostResources(post)))
      },
    })
    return { list: emptyList(), loadMore: posts.loadMore }
  })
