/*
 * Finds posts and comments and turns them into the records that readers get. showPost gathers the
 * pictures that are left, the text in a fitting language and the result of reviewPost, which it
 * lays over each picture. showComment uses listReplies and calls itself for the few replies that
 * are shown with a comment. Both take the viewer to tell what that person likes, and nobody signed
 * in counts as liking nothing.
 */
import type { Comment, Post } from '#/foundation/api/records/posts'
import { newestFirst } from '../content/newestFirst'
import type { CommentRow, PostRow, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { CODE, Refusal } from '../serving/codes'
import { localName } from '../users/localName'
import { reviewPost } from './reviewPost'
import { countComments } from './showApp'
import { showGalleryImage, stillOf } from './showImage'
import { showAuthor, showBrief } from './showUser'

const SHOWN_REPLIES = 2

export function findPost({ world }: Platform, id: string): PostRow {
  // Tries the full id first and then walks through the posts for a short one. Only own keys count,
  // so an inherited name finds no post.
  const post = Object.hasOwn(world.posts, id)
    ? world.posts[id]
    : Object.values(world.posts).find(({ shortId }) => shortId === id)
  if (!post) throw new Refusal(CODE.REFUSED, 'This post is gone')
  return post
}

/** What everybody may see: posts of people who have left are not shown. */
export function listPosts({ world }: Platform): PostRow[] {
  // A post whose author is not in the world at all stays in the list; only a frozen author removes
  // it.
  return Object.values(world.posts).filter(({ userId }) => !world.users[userId]?.isFrozen)
}

/** Readers get the English text where the post was written in another language than theirs. */
function translate(
  { content, en }: { content: string; en?: string },
  origin: string | undefined,
  language: string,
) {
  // A post of origin pt_BR stays as written for a reader with pt_BR and turns English for others.
  // Where there is no English text, or an empty one, the original is shown.
  return en && origin !== language ? en : content
}

/**
 * The empty default language matches no named origin, so a caller who gives none gets the English
 * text where there is one.
 */
export function showPost(platform: Platform, post: PostRow, viewer: User | undefined, language = ''): Post {
  const { world, catalogue } = platform
  const images = post.imageIds.map(id => world.images[id]).filter(image => image && !image.isDeleted)
  const { contentOriginLanguage } = post
  const review = reviewPost(post, viewer)
  return {
    id: post.id,
    shortId: post.shortId,
    content: translate(post, contentOriginLanguage, language),
    ...(contentOriginLanguage ? { contentOriginLanguage } : {}),
    publishDate: post.publishDate,
    user: showAuthor(world.users[post.userId], viewer),
    isLiked: viewer?.likes.posts.includes(post.id) ?? false,
    likeTotal: post.likeTotal,
    shareTotal: post.shareTotal,
    useTotal: post.useTotal,
    commentTotalNum: countComments(platform, post.id),
    subjects: catalogue.labels.topics
      .filter(({ id }) => post.subjects.includes(id))
      .map(({ id, name }) => ({ id, name: localName(name) })),
    resources: images.map(image => {
      // The review comes last in the spread, so its fields replace those of the picture with the
      // same name.
      return { type: 1, resource: { ...showGalleryImage(platform, image, viewer), ...review } }
    }),
  }
}

export function listReplies({ world }: Platform, rootId: string): CommentRow[] {
  const replies = Object.values(world.comments).filter(comment => comment.rootId === rootId)
  // Gives the opposite of the order in which newestFirst puts the dates. Sorting in place is
  // harmless, because filter has made a new array.
  return replies.sort(newestFirst(({ createDate }) => createDate)).reverse()
}

export function showComment(
  platform: Platform,
  comment: CommentRow,
  viewer: User | undefined,
  { firstReplyIds = [] as string[] } = {},
): Comment {
  const { world } = platform
  const answered = comment.answersId ? world.comments[comment.answersId] : undefined
  const image = comment.imageId ? world.images[comment.imageId] : undefined
  // A comment with a rootId is itself a reply and gets no replies of its own. This ends the
  // recursion below after one level.
  const replies = comment.rootId ? [] : listReplies(platform, comment.id)
  const isFirst = ({ id }: CommentRow) => firstReplyIds.includes(id)
  // Wanted replies move to the front, in their order from listReplies and not in that of
  // firstReplyIds. Of replies a, b, c and d with d wanted, d and a are shown, subCommentHasMore is
  // true and replyCount is 4.
  const shown = [...replies.filter(isFirst), ...replies.filter(reply => !isFirst(reply))].slice(
    0,
    SHOWN_REPLIES,
  )
  return {
    id: comment.id,
    content: comment.content,
    images: image ? [`/${stillOf(image)}`] : [],
    ...(comment.imageId ? { imageId: comment.imageId } : {}),
    user: showBrief(world.users[comment.userId]),
    createDate: comment.createDate,
    likeTotal: comment.likeTotal,
    isLiked: viewer?.likes.comments.includes(comment.id) ?? false,
    languageType: comment.languageType,
    ...(answered
      ? { replyComment: { id: answered.id, user: { userName: world.users[answered.userId]?.name ?? '' } } }
      : {}),
    subComments: shown.map(reply => showComment(platform, reply, viewer)),
    subCommentHasMore: replies.length > shown.length,
    replyCount: replies.length,
  }
}
