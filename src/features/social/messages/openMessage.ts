import { openAuthorProfile } from '#/domain/people/openAuthorProfile'
import type { Message } from '#/foundation/api/records/posts'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { MessageType, whatIsGone, whereItHappened } from './describeMessage'

/** Leads to what a message speaks of: the person, or the post or app with the comment first. */
export function openMessage(message: Message): void {
  if (message.type === MessageType.Follow) {
    openAuthorProfile(message.from, 'app')
    return
  }
  const gone = whatIsGone(message)
  // The row says so.
  if (gone && gone !== 'Message_Comment_Delete_Text') return
  const topCommentId = gone ? undefined : message.comment?.id
  const { post, publication } = whereItHappened(message)
  // Where the server tells no more than an id, the page finds out what has become of it.
  if (post || message.resType === '30') {
    openStack(PopupId.PostDetail, { postId: post?.shortId || message.resId, topCommentId })
  } else if (publication || message.resType === '10') {
    openStack(PopupId.AppDetailPage, { pubId: publication?.id || message.resId, topCommentId })
  }
}
