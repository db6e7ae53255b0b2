/*
 * Registers the routes that list, write, like, delete and translate comments, working on the rows
 * in world.comments. Top-level comments are read in pages, and the replies under one of them
 * through a cursor that names the last reply shown. A row with a rootId is a reply, which is how
 * the list tells the two apart.
 */
import { createComment, findComment, findCommented } from '../content/createComment'
import { newestFirst } from '../content/newestFirst'
import type { CommentRow } from '../keeping/World'
import type { Platform } from '../Platform'
import type { Api } from '../serving/Api'
import { CODE, Refusal } from '../serving/codes'
import { listReplies, showComment } from '../show/showPost'
import { likeComment } from '../users/deeds'
import { noticeComment } from '../users/neighbours'

/** Comments on posts and apps, with one level of replies. */
export function answerComments({ open, post, delete: remove }: Api, platform: Platform) {
  const { world } = platform

  open.get('/api/interaction/v1/comment/list', call => {
    const topIds = call.texts('topId')
    // A topId may name a reply, which then stands for its root comment. An id without a row stands
    // for itself and matches nothing.
    const rootOf = (id: string) => world.comments[id]?.rootId ?? id
    const isTop = ({ id }: CommentRow) => topIds.some(topId => rootOf(topId) === id)
    // The second sort is stable, so the comments picked by topId come first and both groups stay
    // newest first.
    const comments = Object.values(world.comments)
      .filter(({ objId, rootId }) => objId === call.text('objId') && !rootId)
      .sort(newestFirst(({ createDate }) => createDate))
      .sort((a, b) => Number(isTop(b)) - Number(isTop(a)))
    const firstReplyIds = topIds.filter(id => world.comments[id]?.rootId)
    return call.page(comments, comment => showComment(platform, comment, call.user, { firstReplyIds }), {
      size: 10,
    })
  })

  // The first cursor is made by the client from the last reply that it shows: "<createDate>$<id>".
  open.get('/api/interaction/v1/comment/reply/list', call => {
    const replies = listReplies(platform, call.text('rootId'))
    const [, lastId] = call.text('lastValue').split('$')
    // A last reply that is gone gives -1 + 1 = 0, so the list starts again from its head.
    const start = replies.findIndex(({ id }) => id === lastId) + 1
    const topIds = call.texts('topId')
    // The replies named in topId are left out only once there is a cursor.
    const rest = lastId ? replies.slice(start).filter(({ id }) => !topIds.includes(id)) : replies
    // Sizes stay within 1 to 50: 0 becomes 1, 200 becomes 50.
    const size = Math.min(50, Math.max(1, call.number('pageSize', 6)))
    const list = rest.slice(0, size)
    const last = list.at(-1)
    const page = {
      lastValue: last ? `${last.createDate}$${last.id}` : '',
      hasMore: rest.length > size,
      pageSize: size,
    }
    return { list: list.map(reply => showComment(platform, reply, call.user)), page }
  })

  post('/api/interaction/v1/comment/create', call => {
    const comment = createComment(platform, call.user, {
      objType: call.number('objType'),
      objId: call.text('objId'),
      content: call.text('content'),
      replyCommentId: call.text('replyCommentId'),
      imageId: call.text('imageId'),
      languageType: call.language,
    })
    noticeComment(platform, world.comments[comment.id])
    return { comment }
  })

  post('/api/interaction/v1/comment/:id/like', call => {
    likeComment(platform, call.user, findComment(platform, call.text('id')), call.flag('addition'))
  })

  remove('/api/interaction/v1/comment/:id', call => {
    const comment = findComment(platform, call.text('id'))
    // The owner of the post or app may delete the comment too, not just its writer.
    const isHost = findCommented(platform, comment.objType, comment.objId).userId === call.user.id
    if (comment.userId !== call.user.id && !isHost) {
      throw new Refusal(CODE.NOT_YOURS, 'This comment belongs to somebody else')
    }
    // Replies go with their comment, or their rootId would lead to no row.
    for (const reply of listReplies(platform, comment.id)) delete world.comments[reply.id]
    delete world.comments[comment.id]
  })

  open.get('/api/community/v1/translation/comment/:id', call => {
    const comment = findComment(platform, call.text('id'))
    return { translationText: comment.en ?? comment.content }
  })
}
