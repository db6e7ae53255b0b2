import { useUserStore } from '#/account/useUserStore'
import { getShortUUID } from '#/analytics/visitor/visitorIds'
import { livePosts, usePost, useRemainingPosts } from '#/domain/posts/livePosts'
import { normalizePostResources, type PostView } from '#/domain/posts/model/postResources'
import { postApi } from '#/foundation/api/postApi'
import type { PostId, ShortId } from '#/foundation/api/records/common'
import { messageForCode } from '#/foundation/net/errorText'
import { useLoadedWork } from './useLoadedWork'

/** The post of a page, as it is now. Without it, and without a problem, it is gone. */
export function usePostDetail(postId: PostId | ShortId, preloaded?: PostView) {
  const { work, ...state } = useLoadedWork(postId, preloaded, () => fetchPost(postId, preloaded))
  const post = usePost(work)
  const [remaining] = useRemainingPosts(post ? [post] : [])
  return { ...state, post: remaining as PostView | undefined }
}

/** Answers nothing for a post that the server doesn't have any more. */
async function fetchPost(postId: PostId | ShortId, preloaded?: PostView): Promise<PostView | undefined> {
  const visitorId = useUserStore.getState().getIsLogin() ? '' : getShortUUID()
  const reply = await postApi.getPostById(postId, visitorId)
  if (messageForCode(reply.code)) throw reply
  if (reply.code !== 0 || !reply.data) {
    // The card that led here goes, too.
    if (preloaded) livePosts.remove(preloaded.id)
    return undefined
  }
  const post = normalizePostResources(reply.data)
  // A post that was recommended keeps the reason why.
  return { ...post, aiRecTraceInfo: post.aiRecTraceInfo || preloaded?.aiRecTraceInfo }
}
