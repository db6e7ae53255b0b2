/*
 * Turns a post into the options for sharing it, taking the picture details from its first
 * resource. A post without resources still gives a valid link, with the picture fields empty or
 * undefined.
 */
import { isVideoGenForm } from '#/domain/apps/model/abilityName'
import { getPosterScale } from '#/domain/apps/model/resultSize'
import type { PostView } from '#/domain/posts/model/postResources'
import { isEmojiComposite } from '#/domain/runs/model/emojiComposite'
import type { ShareOptions } from '#/domain/share/shareRecords'

/** What is shared of a post: the link to it, and what a poster shows. */
export function describePost(post: PostView, shareOrigin = 'none'): ShareOptions {
  const picture = post.resources[0]?.resource
  // A missing or empty shortId gives way to the full id, while longId carries the full one in each
  // case. Scale and watermark are worked out just when there is a picture, as both helpers need
  // one.
  return {
    shareWay: 'poster',
    shareOrigin,
    postId: post.shortId || post.id,
    longId: post.id,
    imageId: picture?.id,
    traceId: picture?.traceId ?? '',
    imageSrc: picture?.url,
    userId: post.user.userId,
    userInfo: post.user,
    likes: post.likeTotal,
    desc: post.content,
    appId: picture?.appId ?? '',
    rec_trace: post.aiRecTraceInfo,
    scale: picture && getPosterScale(picture),
    is_ai_video: isVideoGenForm(picture?.appInfo?.form) ? 1 : undefined,
    withoutWatermark: picture && isEmojiComposite(picture),
  }
}
