import type { Comment } from '#/foundation/api/records/posts'

/** A comment as a list shows it, with what is known of its replies. */
export interface CommentView extends Omit<Comment, 'subComments'> {
  subComments: CommentView[]
  /** Where the next page of replies begins. */
  subLastValue?: string
  subCommentLoading?: boolean
  /** More replies than the first ones have been asked for. */
  isUnfolded?: boolean
  /** Written here a moment ago. It keeps this name when the server gives it an id. */
  newKey?: string
  /** On its way to the server. */
  isPending?: boolean
}

export const keyOfComment = ({ newKey, id }: CommentView): string => newKey ?? id

/** The server continues after the last reply that came with the thread. */
export function toCommentView({ subComments = [], ...comment }: Comment): CommentView {
  const last = subComments.at(-1)
  return {
    ...comment,
    subComments: subComments.map(toCommentView),
    subLastValue: last && `${last.createDate ?? ''}$${last.id}`,
  }
}

type Change = (comment: CommentView) => CommentView

/** Changes one comment of a list, wherever it stands. */
export function changeComment(comments: CommentView[], id: string, change: Change): CommentView[] {
  return comments.map(comment => {
    if (comment.id === id) return change(comment)
    if (!comment.subComments.some(reply => reply.id === id)) return comment
    return { ...comment, subComments: changeComment(comment.subComments, id, change) }
  })
}

export function removeComment(comments: CommentView[], id: string): CommentView[] {
  return comments
    .filter(comment => comment.id !== id)
    .map(comment => {
      const subComments = comment.subComments.filter(reply => reply.id !== id)
      const isSame = subComments.length === comment.subComments.length
      return isSame ? comment : { ...comment, subComments, replyCount: (comment.replyCount ?? 1) - 1 }
    })
}

/** Where a comment is put, and what it answers: nothing, a comment, or a reply in the thread of `parentId`. */
export interface CommentPlace {
  replyId?: string
  parentId?: string
}

/** A new comment stands first, a reply right after what it answers. */
export function placeComment(
  comments: CommentView[],
  { replyId, parentId }: CommentPlace,
  added: CommentView,
): CommentView[] {
  if (!replyId) return [added, ...comments]
  return changeComment(comments, parentId ?? replyId, thread => {
    const index = thread.subComments.findIndex(({ id }) => id === replyId)
    return {
      ...thread,
      subComments: thread.subComments.toSpliced(index + 1, 0, added),
      replyCount: (thread.replyCount ?? 0) + 1,
    }
  })
}
