/*
 * Writes, likes, translates, deletes and lists comments, and finds pictures to attach to them.
 * Comments have two levels: `getCommentList` reads those of a post or an app, and
 * `getReplyCommentList` the replies under one of them, by its `rootId`. Lists of ids are joined
 * with commas before they are sent.
 */
import { httpClient } from '#/foundation/net/httpClient'
import { path } from './path'
import type { Id, PageQuery } from './records/common'
import type { Comment } from './records/posts'
import type { HistoryImage } from './records/tasks'
import type { PageReply, Reply } from './reply'

/** What a comment hangs on: 5 a post, 11 an app. */
type CommentTarget = { objId: Id; objType: 5 | 11 }

export const commentApi = {
  // A reply needs `replyCommentId` and still has to name the post or app to which the whole thread
  // belongs.
  commentCreate: (
    body: CommentTarget & { content: string; replyCommentId?: Id; imageId?: Id },
  ): Reply<{ comment: Comment }> =>
    httpClient.post({ url: '/api/interaction/v1/comment/create', data: body }),

  // `keepalive` lets the browser finish the request even if the user leaves the page right after
  // the tap.
  commentLike: (commentId: Id, body: { addition: boolean }): Reply =>
    httpClient.post({
      url: path`/api/interaction/v1/comment/${commentId}/like`,
      data: body,
      config: { keepalive: true },
    }),

  // `kind` is a part of the address, so its default leads to `/translation/comment/` followed by
  // the id.
  commentTranslation: (id: Id, kind = 'comment'): Reply<{ translationText: string }> =>
    httpClient.get({ url: path`/api/community/v1/translation/${kind}/${id}` }),

  commentDelete: (commentId: Id): Reply =>
    httpClient.del({ url: path`/api/interaction/v1/comment/${commentId}`, config: { keepalive: true } }),

  /** The comments of `topId` stand before all others. */
  getCommentList: ({
    topId = [],
    pageSize = 10,
    lastValue,
    ...query
  }: PageQuery & CommentTarget & { topId?: Id[] }): PageReply<Comment> =>
    httpClient.get({
      url: '/api/interaction/v1/comment/list',
      data: { pageSize, topId: topId.join(','), lastValue: lastValue || undefined, ...query },
    }),

  // With `topId` of ['a', 'b'] the server gets "a,b", and without it an empty string. Unlike in
  // `getCommentList`, a `lastValue` is passed on unchanged, even when empty.
  getReplyCommentList: ({
    topId = [],
    pageSize = 6,
    ...query
  }: PageQuery & { rootId: Id; topId?: Id[] }): PageReply<Comment> =>
    httpClient.get({
      url: '/api/interaction/v1/comment/reply/list',
      data: { pageSize, topId: topId.join(','), ...query },
    }),

  /** The user's own results of these apps, to be put into a comment. */
  commentGalleryList: ({ pubIdList, ...query }: PageQuery & { pubIdList: Id[] }): PageReply<HistoryImage> =>
    httpClient.get({
      url: '/api/community/v1/publications/creations',
      data: { ...query, filterScene: 1, pubIdList: pubIdList.join(',') },
    }),
}
