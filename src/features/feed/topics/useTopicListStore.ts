import { create } from 'zustand'
import { normalizePostResources, type PostView } from '#/domain/posts/model/postResources'
import type { Topic } from '#/foundation/api/records/posts'
import { subjectApi } from '#/foundation/api/subjectApi'
import { mapPage } from '#/foundation/state/mapPage'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'

const PAGE_SIZE = 6

/** A topic with its first posts as cards show them. */
export type TopicView = Omit<Topic, 'posts'> & { posts: PostView[] }

interface TopicListState {
  list: PagedList<TopicView>
  /** The next page, or with `replace` the first one anew. */
  fetchTopic: (options?: { replace?: boolean }) => Promise<void>
}

/** The topics of the Community tab, the pinned ones first. */
export const useTopicListStore = create<TopicListState>()((set, get) => {
  const topics = pagedList<TopicView>({
    read: () => get().list,
    write: list => set({ list }),
    request: async ({ lastValue }) => {
      const reply = await subjectApi.getTopicList({ pageSize: PAGE_SIZE, lastValue })
      return mapPage(reply, list =>
        list.map(topic => ({
          ...topic,
          posts: (topic.posts ?? []).map(post => normalizePostResources(post)),
        })),
      )
    },
  })
  return {
    list: emptyList(),
    fetchTopic: ({ replace } = {}) => (replace ? topics.refresh() : topics.loadMore()),
  }
})
