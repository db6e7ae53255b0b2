/*
 * Translates a post into what the general comment section needs. The ids and the kind of app come
 * from the first picture, while the number of comments comes from the post.
 */
import { RelatedResourceType } from '#/domain/posts/comments/CommentTarget'
import type { PostView } from '#/domain/posts/model/postResources'
import { getResultAbility } from '#/domain/runs/model/resultAbility'
import type { Id } from '#/foundation/api/records/common'
import { CommentSection } from './CommentSection'

/**
 * `topCommentId` is a single id, but the section takes a list. It gets a list of one, or undefined
 * and not an empty list when there is no such comment.
 */
interface PostCommentsProps {
  post: PostView
  /** The comment that they begin with. */
  topCommentId?: Id
}

/** What others say about a post. */
export function PostComments({ post, topCommentId }: PostCommentsProps) {
  // A post without pictures still gets its comments; the app ids are then undefined.
  const picture = post.resources[0]?.resource
  return (
    <CommentSection
      type={RelatedResourceType.Post}
      relatedResourceId={post.id}
      relatedAppPubId={picture?.pubId}
      relatedAppId={picture?.appId}
      appCategory={getResultAbility(picture)}
      authorId={post.user.userId}
      commentsTotal={post.commentTotalNum}
      topIds={topCommentId ? [topCommentId] : undefined}
    />
  )
}
