import { commentApi } from '#/foundation/api/commentApi'
import { dataOf } from '#/foundation/api/dataOf'
import type { Id } from '#/foundation/api/records/common'
import type { Comment } from '#/foundation/api/records/posts'
import { currentUser } from '#/foundation/state/currentUser'
import { sendOnce } from '#/foundation/state/sendOnce'
import { DateTime } from '#/foundation/util/DateTime'
import type { CommentTarget } from './CommentTarget'
import type { CommentPlace } from './CommentView'
import { contentToText } from './commentContent'
import type { CommentDraft } from './commentDraftCache'

const SEARCHED = 50

/** Comments that this page has been told of: whoever writes the same again means another one. */
const answeredIds = new Set<Id>()

/** Sends a comment, which comes to stand once, also over a line that dies. Rejects with what `errorText` understands. */
export async function requestComment(
  { relatedResourceId: objId, relatedResourceType: objType }: CommentTarget,
  { text, image }: CommentDraft,
  { replyId, parentId = replyId }: CommentPlace,
): Promise<Comment> {
  const words = contentToText(text).trim()
  const findIn = (comments: Comment[], since: number) =>
    comments.find(
      ({ id, user, content, imageId, createDate }) =>
        user.userId === currentUser.id &&
        contentToText(content).trim() === words &&
        imageId === image?.id &&
        DateTime.from(createDate).valueOf() >= since &&
        !answeredIds.has(id),
    )

  async function find(since: number): Promise<Comment | undefined> {
    if (!parentId) {
      const { list } = dataOf(await commentApi.getCommentList({ objId, objType, pageSize: SEARCHED }))
      return findIn(list, since)
    }
    // The newest replies come last.
    for (let lastValue: string | undefined; ; ) {
      const query = { rootId: parentId, pageSize: SEARCHED, lastValue }
      const { list, page } = dataOf(await commentApi.getReplyCommentList(query))
      const found = findIn(list, since)
      if (found || !page.hasMore || page.lastValue === lastValue) return found
      lastValue = page.lastValue
    }
  }

  async function send(): Promise<Comment> {
    const body = { objId, objType, content: text, replyCommentId: replyId, imageId: image?.id }
    return dataOf(await commentApi.commentCreate(body)).comment
  }

  const comment = await sendOnce([objId, replyId, text, image?.id], send, find)
  answeredIds.add(comment.id)
  return comment
}
