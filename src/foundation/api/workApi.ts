/*
 * Lists the user's finished pictures and videos, deletes them and copies them. The personal list
 * is tied to a user and the brand, whereas `getGenerations` sends just the query it is given.
 */
import { brandConfig } from '#/foundation/config/brandConfig'
import { httpClient } from '#/foundation/net/httpClient'
import { path } from './path'
import type { Id, PageQuery, UserId } from './records/common'
import type { ResultImage } from './records/tasks'
import type { PageReply, Reply } from './reply'

/** The user's own results. */
export const workApi = {
  // Being `async`, it turns the missing-id error into a rejected promise, so callers handle it
  // like a failed request.
  async getPersonalWorkList(query: PageQuery & { userId: UserId; sortType?: 1 }): PageReply<ResultImage> {
    if (!query.userId) throw new Error('userId is required')
    return httpClient.get({
      url: '/api/resources/v1/images/home',
      data: { ...query, appOrigin: brandConfig.appOrigin },
    })
  },

  // `keepalive` asks that the deletion may finish even if the page closes right after it.
  deleteImages: (imageIds: Id[]): Reply =>
    httpClient.post({
      url: '/api/resources/v1/images/delete',
      data: { imageIds },
      config: { keepalive: true },
    }),

  /** Everything that was finished, test runs included. */
  getGenerations: (
    query: PageQuery & { sortType?: 1; classify?: 'image' | 'video' },
  ): PageReply<ResultImage & { id: Id }> =>
    httpClient.get({ url: '/api/resources/v1/images/generations', data: query }),

  patchImagesCopy: (imageId: Id): Reply =>
    httpClient.patch({ url: path`/api/resources/v1/images/${imageId}/copy` }),
}
