import type { Comment } from '#/foundation/api/records/posts'
import type { Api } from '../Api'
import { dateText } from '../clock'
import { CODE, Refusal } from '../codes'
import { sendMessage } from '../messages'
import type { Platform } from '../Platform'
import { findOwnImage } from '../show/showImage'
import { listReplies, showComment } from '../show/showPost'
import { toggle } from '../toggle'
import type { CommentRow, User } from '../World'

const COMMENT_LENGTH = 500
const POST = 5
const APP = 11

/** Comments on posts and apps, with one level of replies. */
export function answerComments({ open, post, delete: remove }: Api, platform: Platform) {
  const { world } = platform

  open.get('/api/interaction/v1/comment/list', call => {
    const topIds = call.texts('topId')
    const rootOf = (id: string) => world.comments[id]?.rootId ?? id
    const isTop = ({ id }: CommentRow) => topIds.some(topId => rootOf(topId) === id)
    const comments = Object.values(world.comments)
      .filter(({ objId, rootId }) => objId === call.text('objId') && !rootId)
      .sort((a, b) => Number(isTop(b)) - Number(isTop(a)) || (a.createDate < b.createDate ? 1 : -1))
    const firstReplyIds = topIds.filter(id => world.comments[id]?.rootId)
    return call.page(comments, comment => showComment(platform, comment, call.user, { firstReplyIds }), {
      size: 10,
    })
  })

  // The first cursor is made by the client from the last reply that it shows: "<createDate>$<id>".
  open.get('/api/interaction/v1/comment/reply/list', call => {
    const replies = listReplies(platform, call.text('rootId'))
    const [, lastId] = call.text('lastValue').split('$')
    const start = replies.findIndex(({ id }) => id === lastId) + 1
    const topIds = call.texts('topId')
    const rest = lastId ? replies.slice(start).filter(({ id }) => !topIds.includes(id)) : replies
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
    const fields = ['objId', 'objType', 'content', 'replyCommentId', 'imageId'] as const
    const sent = Object.fromEntries(fields.map(name => [name, call.text(name)]))
    return { comment: createComment(platform, call.user, sent) }
  })

  post('/api/interaction/v1/comment/:id/like', call => {
    const { user } = call
    const comment = findComment(platform, call.text('id'))
    const change = toggle(user.likes.comments, comment.id, call.flag('addition'))
    user.likes.comments = change.ids
    comment.likeTotal += change.step
    const about = { ...nameObject(platform, comment), commentId: comment.id }
    if (change.step === 1) {
      sendMessage(platform, user, comment.userId, { type: 1, resType: '40', resId: comment.id, ...about })
    }
  })

  remove('/api/interaction/v1/comment/:id', call => {
    const comment = findComment(platform, call.text('id'))
    const isHost = findObject(platform, comment.objType, comment.objId).userId === call.user.id
    if (comment.userId !== call.user.id && !isHost) {
      throw new Refusal(CODE.NOT_YOURS, 'This comment belongs to somebody else')
    }
    for (const reply of listReplies(platform, comment.id)) delete world.comments[reply.id]
    delete world.comments[comment.id]
  })

  open.get('/api/community/v1/translation/comment/:id', call => {
    const comment = findComment(platform, call.text('id'))
    return { translationText: comment.en ?? comment.content }
  })
}

function findComment({ world }: Platform, id: string): CommentRow {
  if (!Object.hasOwn(world.comments, id)) throw new Refusal(CODE.REFUSED, 'This comment has been deleted')
  return world.comments[id]
}

/** The post or app that a comment hangs on. */
function findObject({ world }: Platform, objType: number, objId: string) {
  const app = Object.values(world.apps).find(({ publication }) => publication?.id === objId)
  const found =
    objType === POST && Object.hasOwn(world.posts, objId)
      ? world.posts[objId]
      : objType === APP
        ? app
        : undefined
  if (!found) throw new Refusal(CODE.REFUSED, 'This has been deleted')
  return found
}

function nameObject(platform: Platform, { objType, objId }: Pick<CommentRow, 'objType' | 'objId'>) {
  const { id } = findObject(platform, objType, objId)
  return objType === POST ? { postId: id } : { appId: id }
}

export function createComment(platform: Platform, user: User, sent: Record<string, unknown>): Comment {
  const { world } = platform
  const objType = Number(sent.objType) === POST ? POST : APP
  const objId = String(sent.objId)
  const object = findObject(platform, objType, objId)
  const content = escapeMarkup(String(sent.content ?? '').trim())
  const imageId = sent.imageId ? findOwnImage(platform, String(sent.imageId), user).id : undefined
  if ([...content].length > COMMENT_LENGTH * 5)
    throw new Refusal(CODE.BAD_PARAMETER, 'This comment is too long')
  if (!content && !imageId) throw new Refusal(CODE.BAD_PARAMETER, 'Please write something')
  const answered = sent.replyCommentId ? findComment(platform, String(sent.replyCommentId)) : undefined
  if (answered && answered.objId !== objId)
    throw new Refusal(CODE.BAD_PARAMETER, 'This comment is somewhere else')
  const comment: CommentRow = {
    id: platform.createId(),
    objType,
    objId,
    userId: user.id,
    content,
    languageType: 'en_US',
    ...(imageId ? { imageId } : {}),
    createDate: dateText(),
    likeTotal: 0,
    ...(answered ? { rootId: answered.rootId ?? answered.id, answersId: answered.id } : {}),
  }
  world.comments[comment.id] = comment
  const about = { ...nameObject(platform, comment), commentId: comment.id }
  const resType = objType === POST ? '30' : '10'
  sendMessage(platform, user, answered?.userId ?? object.userId, {
    type: 2,
    resType,
    resId: object.id,
    ...about,
    ...(answered ? { answersId: answered.id } : {}),
  })
  return showComment(platform, comment, user)
}

/** Comments are kept as escaped text. What the client has escaped already stays as it is. */
function escapeMarkup(text: string): string {
  return text
    .replace(/&(?!(?:amp|lt|gt|quot|#\d{1,6}|#x[0-9a-f]{1,6});)/gi, '&amp;')
    .replaceAll('<', '&lt;')
    .replaceAll('>', '&gt;')
    .replaceAll('"', '&quot;')
}
