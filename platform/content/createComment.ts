/*
 * Finds and writes comments on posts and apps. createComment does all its checks before it stores
 * the row, so a refused draft leaves no comment and sends no message. After storing, it sends the
 * messages and returns the comment as showComment gives it to its writer. Posts are found by their
 * own id, but apps by the id of their publication.
 */
import type { Comment } from '#/foundation/api/records/posts'
import type { CommentRow, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { isForbidden } from '../runs/isForbidden'
import { CODE, Refusal } from '../serving/codes'
import { findOwnImage } from '../show/showImage'
import { showComment } from '../show/showPost'
import { sendMessage } from '../users/messages'
import { dateText } from '../util/clock'

/**
 * Counted in code points, with each entity as one: "a &lt; b" counts as 5, not 8.
 */
const COMMENT_LENGTH = 500
const POST = 5
const APP = 11

export function findComment({ world }: Platform, id: string): CommentRow {
  // hasOwn keeps ids such as "constructor" from finding what every object inherits.
  if (!Object.hasOwn(world.comments, id)) throw new Refusal(CODE.REFUSED, 'This comment is gone')
  return world.comments[id]
}

/** The post or app that a comment hangs on. */
export function findCommented({ world }: Platform, objType: number, objId: string) {
  const app = Object.values(world.apps).find(({ publication }) => publication?.id === objId)
  const post = Object.hasOwn(world.posts, objId) ? world.posts[objId] : undefined
  const found = objType === POST ? post : objType === APP ? app : undefined
  if (!found) throw new Refusal(CODE.REFUSED, objType === APP ? 'This app is gone' : 'This post is gone')
  return found
}

export function nameCommented(platform: Platform, { objType, objId }: Pick<CommentRow, 'objType' | 'objId'>) {
  // For an app this is its own id, which need not be the objId of the comment, as that names the
  // publication.
  const { id } = findCommented(platform, objType, objId)
  return objType === POST ? { postId: id } : { appId: id }
}

type Draft = {
  objType: unknown
  objId: unknown
  content?: unknown
  replyCommentId?: unknown
  imageId?: unknown
  /** Of the text, such as "pt_BR". */
  languageType?: string
  en?: string
}

/** Writes a comment. Whoever is answered hears of it, and so does the author of the post or app. */
export function createComment(platform: Platform, user: User, draft: Draft): Comment {
  // Whatever is not 5 is taken as an app, so a missing or unknown type is looked up among the
  // publications.
  const objType = Number(draft.objType) === POST ? POST : APP
  const objId = String(draft.objId)
  const object = findCommented(platform, objType, objId)
  const sent = String(draft.content ?? '').trim()
  // Sent texts are escaped already.
  if ([...sent.replace(/&#?\w+;/g, '&')].length > COMMENT_LENGTH)
    throw new Refusal(CODE.BAD_PARAMETER, 'This comment is too long')
  if (isForbidden(sent)) throw new Refusal(CODE.REFUSED, 'This comment is against our guidelines')
  const imageId = draft.imageId ? findOwnImage(platform, String(draft.imageId), user).id : undefined
  // A picture alone is enough, and so is a text alone.
  if (!sent && !imageId) throw new Refusal(CODE.BAD_PARAMETER, 'Please write something')
  const answered = draft.replyCommentId ? findComment(platform, String(draft.replyCommentId)) : undefined
  if (answered && answered.objId !== objId)
    throw new Refusal(CODE.BAD_PARAMETER, 'This comment is somewhere else')
  // Threads are one level deep: if B answers A and C answers B, both get A as rootId, while the
  // answersId of C is B.
  const comment: CommentRow = {
    id: platform.createId(),
    objType,
    objId,
    userId: user.id,
    content: escapeMarkup(sent),
    languageType: draft.languageType || 'en_US',
    ...(draft.en ? { en: draft.en } : {}),
    ...(imageId ? { imageId } : {}),
    createDate: dateText(),
    likeTotal: 0,
    ...(answered ? { rootId: answered.rootId ?? answered.id, answersId: answered.id } : {}),
  }
  platform.world.comments[comment.id] = comment

  const about = { type: 2, ...nameCommented(platform, comment), commentId: comment.id } as const
  const answers = answered ? { answersId: answered.id } : {}
  if (answered)
    sendMessage(platform, user, answered.userId, { ...about, ...answers, resType: '40', resId: comment.id })
  // An author who is also the one answered gets only the message about the answer. Without an
  // answered comment the right side is undefined, so the author is told.
  if (object.userId !== answered?.userId) {
    const resType = objType === POST ? '30' : '10'
    sendMessage(platform, user, object.userId, { ...about, ...answers, resType, resId: object.id })
  }
  return showComment(platform, comment, user)
}

/** Comments are kept as escaped text. What the client has escaped already stays as it is. */
function escapeMarkup(text: string): string {
  // An "&" that already begins one of the listed entities is left alone: "a & b &lt; <i>" becomes
  // "a &amp; b &lt; &lt;i&gt;". Any other name, as in "&nbsp;", has its "&" escaped.
  return text
    .replace(/&(?!(?:amp|lt|gt|quot|#\d{1,6}|#x[0-9a-f]{1,6});)/gi, '&amp;')
    .replaceAll('<', '&lt;')
    .replaceAll('>', '&gt;')
    .replaceAll('"', '&quot;')
}
