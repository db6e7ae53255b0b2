import { createStore } from 'zustand'
import { normalizePostResources, type PostView } from '#/domain/posts/model/postResources'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { PublicationId } from '#/foundation/api/records/common'
import { mapPage } from '#/foundation/state/mapPage'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'

interface AppWorks {
  list: PagedList<PostView>
  loadMore: () => Promise<void>
  /** Begins anew, and shows the old posts until the first new ones are there. */
  refresh: () => Promise<void>
}

/** What people have made with one app and shown to everybody. */
export const createAppWorks = (pubId: PublicationId) =>
  createStore<AppWorks>()((set, get) => {
    const posts = pagedList<PostView>({
      read: () => get().list,
      write: list => set({ list }),
      request: async ({ lastValue }) => {
        const reply = await publicationApi.getPublicationPosts(pubId, { lastValue })
        return mapPage(reply, list => list.map(normalizePostResources))
      },
    })
    return { list: emptyList(), loadMore: posts.loadMore, refresh: posts.refresh }
  })
