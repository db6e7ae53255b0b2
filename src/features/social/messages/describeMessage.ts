import type { Message, Note } from '#/foundation/api/records/posts'
import { PUBLISHED } from '#/foundation/api/records/published'
import type { TextKey } from '#/foundation/i18n/i18n'

export const MessageType = { Like: 1, Comment: 2, Follow: 3 } as const

const APP = '10'
const COMMENT = '40'
const VISIBLE = 0

type Texts = Partial<Record<Message['resType'], TextKey>>

const LIKES: Texts = { 10: 'Message_LikedYourCreator_Type', 30: 'Message_LikedYourPost_Type' }
const COMMENTS: Texts = { 30: 'Message_CommentedOnYourPost_Type', 40: 'Message_RepliedToYourComment_Type' }
/** Somebody answered somebody else, under what is the user's. */
const ANSWERS: Texts = {
  10: 'Message_RepliedToYourFilter_Type',
  30: 'Message_RepliedToYourPost_Type',
  40: 'Message_RepliedToYourComment_Type',
}

/** What somebody did. */
export function whatHappened({ type, resType, replyComment, replyCommentUser }: Message): TextKey {
  if (type === MessageType.Follow) return 'Message_HasStartedFollowingYou_Type'
  if (type !== MessageType.Comment) return LIKES[resType] ?? 'Message_LikedYourComment_Type'
  const texts = replyComment && replyCommentUser ? ANSWERS : COMMENTS
  return texts[resType] ?? 'Message_CommentedOnYourCreator_Type'
}

interface Thing {
  deleted?: number | null
  state?: number | null
}

/** A thing of which the server says too little counts as being there. */
function isGone(thing: Thing | null, normal: number): boolean {
  const { deleted, state } = thing ?? {}
  if (typeof deleted !== 'number' || typeof state !== 'number') return false
  return deleted === 1 || state !== normal
}

const isNoteGone = (note: Note | null) => isGone(note && { ...note, state: note.status }, VISIBLE)

/** What the message speaks of and nobody can see any more. */
export function whatIsGone({ resType, post, publication, comment, replyComment }: Message) {
  if (isGone(post, PUBLISHED)) return 'Message_PostDeleted_Type'
  if (isGone(publication, PUBLISHED)) return 'Message_CreatorDeleted_Type'
  const isNowhere = resType === COMMENT && !post && !publication
  return isNowhere || isNoteGone(comment) || isNoteGone(replyComment)
    ? 'Message_Comment_Delete_Text'
    : undefined
}

/** The post or the app that it happened to. The message of an app may name a post as well. */
export function whereItHappened({ resType, post, publication }: Message) {
  return post && !(resType === APP && publication) ? { post } : { publication }
}
