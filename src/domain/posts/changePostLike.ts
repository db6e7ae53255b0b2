import { listOrigin, notePlace } from '#/analytics/context/trackingOrigins'
import { isVideoGenForm } from '#/domain/apps/model/abilityName'
import { postApi } from '#/foundation/api/postApi'
import { contentEvents } from '#/foundation/events/contentEvents'
import { livePosts } from './livePosts'
import type { PostView } from './model/postResources'

export interface PostLikeOptions {
  /** Given or taken back in the list of what the user likes, which keeps the post until it is opened again. */
  staysInList?: boolean
  /** Where in a wide window, as the event names it. */
  location?: string
}

/** Gives a post the user's heart, or takes it back. Answers whether the server took it; only then others hear of it. */
export async function changePostLike(
  post: PostView,
  { staysInList, location }: PostLikeOptions = {},
): Promise<boolean> {
  const { id, user, aiRecTraceInfo = '', resources } = post
  const isLiked = !livePosts.read(post).isLiked
  const place = notePlace(listOrigin())
  const isAccepted = await livePosts.change(post, 'isLiked', isLiked, addition =>
    postApi.postLike(id, { addition, userId: user.userId }),
  )
  if (!isAccepted) return false
  contentEvents.emit('postLiked', {
    postId: id,
    isLiked,
    place,
    staysInList,
    location,
    trace_info: aiRecTraceInfo,
    is_ai_video: isVideoGenForm(resources[0]?.resource?.appInfo?.form) ? 1 : undefined,
  })
  return true
}
