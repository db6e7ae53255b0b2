/*
 * Lists, reads, publishes and deletes posts, and records likes and shares. Most methods pass their
 * arguments straight to one endpoint. Publishing does more: it first works out a theme colour for
 * each picture and sends the post only when all of them are described. The post list is cached
 * unless the caller's config says otherwise.
 */
import { appImageUrl } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { dominantColorHex, NO_COLOR } from '#/foundation/media/dominantColor'
import { type HttpCall, httpClient } from '#/foundation/net/httpClient'
import { path } from './path'
import type { Id, PageQuery, PostId, ShortId, UserId } from './records/common'
import type { Comment, Post, PostBody } from './records/posts'
import type { ResultImage } from './records/tasks'
import type { PageReply, Reply } from './reply'

type PostedImage = Pick<ResultImage, 'appId' | 'appVersionId' | 'image'> & { id: Id }

export const postApi = {
  /** `sortType` 0: popular, 1: most run, 2: new. */
  getPostList: (
    query: PageQuery & { sortType?: 0 | 1 | 2; labelId?: Id | '' },
    uniqueId = '',
    config?: HttpCall['config'],
  ): PageReply<Post> =>
    httpClient.get({
      url: '/api/resources/v1/posts/list',
      data: { pageSize: 20, ...query },
      headers: { uniqueId },
      config: { cache: true, ...config },
    }),

  getPostById: (postId: PostId | ShortId, uniqueId = ''): Reply<Post> =>
    httpClient.get({
      url: path`/api/resources/v1/posts/${postId}`,
      data: { showCommentTotalNum: true, showFollow: true },
      headers: { uniqueId },
    }),

  // The pictures are described in parallel, yet `resources` keeps the order of `image`. If one
  // description rejects, the whole call rejects and no post is created. An empty `content` becomes
  // undefined, so a post of pictures alone does not send an empty text.
  async postPublish({
    content,
    image,
    ...body
  }: Omit<PostBody, 'resources'> & { image: PostedImage[] }): Reply<{
    id: Id
    shortId: ShortId
    commentInfo?: { comment: Comment }
  }> {
    const resources = await Promise.all(image.map(describeImage))
    return httpClient.post({
      url: '/api/resources/v1/posts/create',
      data: { content: content || undefined, resources, ...body },
    })
  },

  /** `userId` is the author's. */
  postLike: (postId: PostId, body: { addition: boolean; userId: UserId }): Reply =>
    httpClient.post({
      url: path`/api/resources/v1/posts/${postId}/like`,
      data: body,
      config: { keepalive: true },
    }),

  postShare: (postId: PostId, body: { userId: UserId }): Reply =>
    httpClient.post({ url: path`/api/resources/v1/posts/${postId}/share`, data: body }),

  postDelete: (postId: ShortId): Reply => httpClient.del({ url: path`/api/resources/v1/posts/${postId}` }),

  getPostHome: (query: PageQuery & { userId: UserId; state?: 10 }): PageReply<Post> =>
    httpClient.get({ url: '/api/resources/v1/posts/home', data: query }),

  getPostLike: (query: PageQuery & { userId: UserId }): PageReply<{ resource: Post }> =>
    httpClient.get({ url: '/api/resources/v1/posts/like', data: query }),

  /** The text before its translation. */
  getPostOriginContent: (postId: ShortId): Reply<{ content: string }> =>
    httpClient.get({ url: path`/api/resources/v1/posts/${postId}/origin-content` }),
}

/**
 * Turns a picture into the record that a post stores. `appId` and `appVersionId` serve only to
 * build the image address; the server gets the id and the colour.
 */
async function describeImage({
  id,
  appId,
  appVersionId,
  image,
}: PostedImage): Promise<PostBody['resources'][number]> {
  // The colour is read from the CDN address of the picture. `NO_COLOR` is turned into undefined
  // below, so the marker itself is not sent as a colour.
  const themeColor = await dominantColorHex(cdnImageUrl(appImageUrl(appId, appVersionId, image)))
  return { type: 1, imageId: id, themeColor: themeColor === NO_COLOR ? undefined : themeColor }
}
