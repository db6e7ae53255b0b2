import { changePostLike } from '#/domain/posts/changePostLike'
import { normalizePostResources, type PostView } from '#/domain/posts/model/postResources'
import { pressPostLike } from '#/domain/posts/pressPostLike'
import { postApi } from '#/foundation/api/postApi'
import { emptyList, pagedList } from '#/foundation/state/pagedList'
import { mapPage } from './mapPage'
import type { LikedPosts, PartAccess, Posts } from './PersonalState'
import { putBack } from './putBack'

const PAGE_SIZE = 20
const PUBLISHED = 10

export function createPosts({ read, change, getStore }: PartAccess<Posts>): Posts {
  const posts = pagedList<PostView>({
    read: () => read().list,
    write: list => change({ list }),
    request: async ({ lastValue }) => {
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
    fetchPost: isReset => (isReset ? posts.refresh() : posts.loadMore()),
    likePost: post => pressPostLike(post, { from: 'postHome' }),
  }
}

export function createLikedPosts({ read, change, getStore }: PartAccess<LikedPosts>): LikedPosts {
  const posts = pagedList<PostView>({
    read: () => read().list,
    write: list => change({ list }),
    request: async ({ lastValue }) => {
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
  })
  return {
    list: emptyList(),
    fetchLikePost: isReset => (isReset ? posts.refresh() : posts.loadMore()),
    changeLikePost: async post => {
      if (getStore().initInfo.isVisitor) {
        pressPostLike(post, { from: 'visitorLikePost' })
        return
      }
      const before = read().list.items
      const show = (items: PostView[]) => change({ list: { ...read().list, items } })
      show(before.filter(({ id }) => id !== post.id))
      const isAccepted = await changePostLike(post, { from: 'likePost' })
      if (!isAccepted) show(putBack(read().list.items, before, new Set([post.id])))
    },
  }
}
