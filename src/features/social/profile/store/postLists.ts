/*
 * Makes the two post lists of a profile, the person's own posts and those they like. Each wraps
 * pagedList around a request for one page, with its state kept in the store's slice through read
 * and change. Replies pass through mapPage, which turns the rows into PostView.
 */
import { normalizePostResources, type PostView } from '#/domain/posts/model/postResources'
import { postApi } from '#/foundation/api/postApi'
import { PUBLISHED } from '#/foundation/api/records/published'
import { mapPage } from '#/foundation/state/mapPage'
import { emptyList, type PageCursor, pagedList } from '#/foundation/state/pagedList'
import type { LikedPosts, PartAccess, Posts } from './PersonalState'
import { updateStart } from './updateStart'

const PAGE_SIZE = 20

export function createPosts({ read, change, getStore }: PartAccess<Posts>): Posts {
  const posts = pagedList<PostView>({
    read: () => read().list,
    write: list => change({ list }),
    request: async ({ lastValue }) => {
      // Read anew for each request: while the store is still being built there is no initInfo to
      // read.
      const userId = getStore().initInfo.userIdParam
      const reply = await postApi.getPostHome({
        userId,
        state: PUBLISHED,
        lastValue: lastValue || undefined,
        pageSize: PAGE_SIZE,
      })
      return mapPage(reply, list => list.map(post => normalizePostResources(post)))
    },
  })
  return {
    list: emptyList(),
    // Without isReset this loads the next page; with it the list begins again.
    fetchPost: isReset => (isReset ? posts.refresh() : posts.loadMore()),
  }
}

export function createLikedPosts({ read, change, getStore }: PartAccess<LikedPosts>): LikedPosts {
  // Kept apart because pagedList and updateStart both need it: they must read, write and ask for
  // the same list.
  const source = {
    read: () => read().list,
    write: (list: LikedPosts['list']) => change({ list }),
    request: async ({ lastValue }: PageCursor) => {
      const userId = getStore().initInfo.userIdParam
      const reply = await postApi.getPostLike({
        userId,
        lastValue: lastValue || undefined,
        pageSize: PAGE_SIZE,
      })
      return mapPage(reply, rows =>
        rows.map(({ resource }) =>
          // The owner's like may not be counted yet.
          normalizePostResources({ ...resource, likeTotal: resource.likeTotal || 1 }),
        ),
      )
    },
  }
  const posts = pagedList<PostView>(source)
  return {
    list: emptyList(),
    fetchLikePost: isReset => (isReset ? posts.refresh() : posts.loadMore()),
    update: () => updateStart(source, posts.refresh),
  }
}
