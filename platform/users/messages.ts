/*
 * Keeps the messages people get about each other's deeds, announces them live and shapes them for
 * the reader. A new message goes to the front of one list shared by all users, and the
 * announcements count from that list afterwards. When a message is shown, the post, app and
 * comments it points to are looked up afresh, so it shows their present state, or a mark that they
 * are gone.
 */
import type { Id } from '#/foundation/api/records/common'
import type { Message, Note } from '#/foundation/api/records/posts'
import type { CommentRow, MessageRow, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { stillOf } from '../show/showImage'
import { showBrief } from '../show/showUser'
import { dateText } from '../util/clock'

/**
 * Comments are exempt from the check for repeats: each one is news, even from the same person on
 * the same thing.
 */
const COMMENT = 2

/** Tells somebody what another did. Nobody gets messages about themselves. */
export function sendMessage(
  platform: Platform,
  from: User,
  to: Id,
  message: Omit<MessageRow, 'id' | 'from' | 'to' | 'isRead' | 'createDate'>,
) {
  // Messages to somebody the platform does not know are dropped silently.
  if (from.id === to || !platform.findUser(to)) return
  const isKnown = (old: MessageRow) =>
    old.from === from.id && old.to === to && old.type === message.type && old.resId === message.resId
  // Who likes, thinks again and likes once more is no news.
  if (message.type !== COMMENT && platform.world.messages.some(isKnown)) return
  // Newest first is a rule `countNew` relies on: whatever stands before the last seen message
  // counts as new.
  platform.world.messages.unshift({
    ...message,
    id: platform.createId(),
    from: from.id,
    to,
    isRead: false,
    createDate: dateText(),
  })
  // Comes after the message is in the list, so that the counts sent out include it.
  announceNewMessages(platform, to)
}

/**
 * Sends two different numbers: everything unread for the profile, and what is new since the last
 * look for the toast.
 */
export function announceNewMessages(platform: Platform, to: Id) {
  announceMessages(platform, to)
  platform.realtime.send('message_tab', to, 'message_toast_count', countNew(platform, to))
}

/** What has come since the user last opened the list. */
function countNew({ world }: Platform, userId: Id) {
  const own = world.messages.filter(({ to }) => to === userId)
  // With messages m5, m4, m3 and m3 seen last, the index is 2 and the two before it are new. If m5
  // was seen last, the index is 0 and nothing is new.
  const seen = own.findIndex(({ id }) => id === world.users[userId].seenMessageId)
  // When the last seen message is not among them, the unread ones count as new instead. Otherwise
  // the place in the list decides, whether or not a message has been read.
  return countByType(seen < 0 ? own.filter(({ isRead }) => !isRead) : own.slice(0, seen))
}

export function announceMessages(platform: Platform, userId: Id) {
  const { All } = countMessages(platform, userId)
  platform.realtime.send('message_profile', userId, 'message_unread_count', { All })
}

export function countMessages({ world }: Platform, userId: Id) {
  return countByType(world.messages.filter(({ to, isRead }) => to === userId && !isRead))
}

/**
 * `All` is the length of the whole list, and the other counts sort the same messages by type.
 */
function countByType(messages: MessageRow[]) {
  const count = (type: MessageRow['type']) => messages.filter(message => message.type === type).length
  return { All: messages.length, Like: count(1), Comment: count(2), Follow: count(3) }
}

/**
 * Null means the message concerns no comment. An id whose comment no longer exists gives an empty
 * note marked `deleted: 1`, so the reader can tell the two apart.
 */
function showNote({ world }: Platform, id: Id | undefined): Note | null {
  if (!id) return null
  const comment: CommentRow | undefined = world.comments[id]
  if (!comment) return { id, content: '', images: [], deleted: 1, status: 0 }
  const image = comment.imageId ? world.images[comment.imageId] : undefined
  return { id, content: comment.content, images: image ? [`/${stillOf(image)}`] : [], deleted: 0, status: 0 }
}

export function showMessage(platform: Platform, message: MessageRow): Message {
  const { world } = platform
  const { id, type, resType, resId, createDate, gone } = message
  const post = message.postId ? world.posts[message.postId] : undefined
  const app = message.appId ? world.apps[message.appId] : undefined
  const answered = message.answersId ? world.comments[message.answersId] : undefined
  // Images that are missing or deleted are left out, so a post may be shown with fewer images than
  // it lists, or none.
  const images = (post?.imageIds ?? [])
    .map(imageId => world.images[imageId])
    .filter(image => image && !image.isDeleted)
  const [sample] = app?.samples ?? []
  const cover =
    sample && `/assets/images/app_${app?.id}/${sample.appVersionId}/${sample.cover ?? sample.image}`
  // Three cases: a post that exists is shown as it is; one that is named but not found, or
  // described in `gone`, becomes a placeholder marked deleted with the recipient as its user;
  // without either there is no post at all. Apps below follow the same pattern.
  const postFields = post
    ? {
        shortId: post.shortId,
        userId: post.userId,
        images: images.map(image => `/${stillOf(image)}`),
        deleted: 0,
        state: 10,
      }
    : message.postId || gone?.post
      ? { shortId: '', userId: message.to, images: [], deleted: 1, state: 0 }
      : null
  const appFields = app
    ? { id: app.publication?.id ?? '', userId: app.userId, image: cover ?? '', deleted: 0, state: app.state }
    : message.appId || gone?.publication
      ? { id: '', userId: message.to, image: '', deleted: 1, state: 0 }
      : null
  // What `gone` holds is laid over the looked-up fields and wins where both have a value.
  return {
    id,
    type,
    resType,
    resId,
    readState: message.isRead ? 1 : 0,
    createDate,
    from: showBrief(world.users[message.from]),
    post: postFields && ({ ...postFields, ...gone?.post } as Message['post']),
    publication: appFields && ({ ...appFields, ...gone?.publication } as Message['publication']),
    comment: mix(showNote(platform, message.commentId), gone?.comment),
    replyComment: showNote(platform, message.answersId),
    replyCommentUser: answered ? { userName: world.users[answered.userId]?.name ?? '' } : null,
  }
}

/**
 * Later spreads win: defaults first, then the note, then `gone`. With no note and `{ deleted: 1 }`
 * as `gone`, the result is an empty note marked deleted.
 */
function mix(note: Note | null, gone: object | undefined): Note | null {
  if (!gone) return note
  return { id: '', content: '', images: [], deleted: 0, status: 0, ...note, ...gone }
}
