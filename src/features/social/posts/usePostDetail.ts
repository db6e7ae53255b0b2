import { useEffect, useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { getShortUUID } from '#/analytics/visitor/visitorIds'
import { livePosts, usePost, useRemainingPosts } from '#/domain/posts/livePosts'
import { normalizePostResources, type PostView } from '#/domain/posts/model/postResources'
import { postApi } from '#/foundation/api/postApi'
import type { PostId, ShortId } from '#/foundation/api/records/common'
import { errorText, messageForCode } from '#/foundation/net/errorText'
import { useOnline } from '#/ui-kit/hooks/useOnline'

interface LoadedPost {
  /** As it is now. Without it, and without a problem, it is gone. */
  post?: PostView
  /** Why it can't be shown, in words. */
  problem?: string
  isLoading: boolean
  reload: () => void
}

/** The post of a page, which begins with what the opener knows of it. */
export function usePostDetail(postId: PostId | ShortId, preloaded?: PostView): LoadedPost {
  const [state, setState] = useState<Omit<LoadedPost, 'reload'>>({ post: preloaded, isLoading: true })
  const [attempt, setAttempt] = useState(0)
  const userId = useUserStore(({ userState }) => userState.userId)
  const post = usePost(state.post)
  const [remaining] = useRemainingPosts(post ? [post] : [])
  const reload = () => setAttempt(attempt + 1)
  useOnline(() => state.problem !== undefined && reload())

  useEffect(() => {
    let isCurrent = true
    const finish = (result: { post?: PostView; problem?: string }) => {
      if (isCurrent) setState(earlier => ({ ...earlier, ...result, isLoading: false }))
    }
    setState(earlier => ({ ...earlier, problem: undefined, isLoading: true }))
    fetchPost(postId, preloaded).then(
      loaded => finish({ post: loaded }),
      reason => finish({ problem: errorText(reason) }),
    )
    return () => {
      isCurrent = false
    }
    // Whoever signs in here may have given it a heart before.
  }, [postId, attempt, userId])

  return { ...state, post: remaining, reload }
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
