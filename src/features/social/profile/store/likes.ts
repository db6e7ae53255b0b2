/*
 * Turns the heart of an app or a post on or off for a signed-in user, and gives list updaters that
 * put such a change into cards already loaded. Each toggle first passes mayLike, then shows the
 * change and sends it, and tells other screens only once it has been accepted. The caller supplies
 * show, so nothing here knows which list holds the card.
 */
import { openLoginWithReason } from '#/account/requireLogin'
import { useUserStore } from '#/account/useUserStore'
import { announceAppLike } from '#/domain/apps/announceAppLike'
import { changeAppLike } from '#/domain/apps/changeAppLike'
import { isVideoGenForm } from '#/domain/apps/model/abilityName'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { withLike } from '#/domain/apps/withLike'
import type { PostView } from '#/domain/posts/model/postResources'
import { postApi } from '#/foundation/api/postApi'
import type { Id } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'
import { optimistic } from '#/foundation/state/optimistic'

/** Nobody likes anything without being signed in. */
function mayLike(): boolean {
  const isLogin = useUserStore.getState().getIsLogin()
  if (!isLogin) openLoginWithReason('like_click')
  return isLogin
}

export const withAppLike = (pubId: Id, isFavored: boolean) => (apps: AppCardData[]) =>
  apps.map(app => (app.id === pubId ? withLike(app, isFavored) : app))

/**
 * A post that already has the wanted state is returned as it is, so applying the same like twice
 * counts once: 4 becomes 5 and stays 5. The total never drops below 0.
 */
export const withPostLike = (postId: Id, isLiked: boolean) => (posts: PostView[]) =>
  posts.map(post =>
    post.id !== postId || post.isLiked === isLiked
      ? post
      : { ...post, isLiked, likeTotal: Math.max(0, post.likeTotal + (isLiked ? 1 : -1)) },
  )

interface LikeOptions {
  /** Puts the heart on the screen; the old one comes back when the server refuses. */
  show: (isLiked: boolean) => void
  /** The list, as events name it. */
  from: string
}

export async function toggleAppLike(app: AppCardData, { show, from }: LikeOptions): Promise<void> {
  if (!mayLike()) return
  if (await changeAppLike(app, show)) announceAppLike(app, from)
}

export async function togglePostLike(post: PostView, { show, from }: LikeOptions): Promise<void> {
  if (!mayLike()) return
  const isLiked = !post.isLiked
  // The key carries the post's id, so each post's likes go under a key of their own.
  const isAccepted = await optimistic({
    key: `post-like-${post.id}`,
    from: post.isLiked,
    to: isLiked,
    show,
    send: addition => postApi.postLike(post.id, { addition, userId: post.user.userId }),
  })
  // A refused like ends here, and no other screen hears of it.
  if (!isAccepted) return
  contentEvents.emit('postLiked', {
    postId: post.id,
    isLiked,
    from,
    trace_info: post.aiRecTraceInfo ?? '',
    is_ai_video: isVideoGenForm(post.resources[0]?.resource?.form) ? 1 : undefined,
  })
}
