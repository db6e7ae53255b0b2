import { brandConfig } from '#/foundation/config/brandConfig'
import { httpClient } from '#/foundation/net/httpClient'
import { takeLocal } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { path, withQuery } from './path'
import type { Id, PageQuery, UserId } from './records/common'
import type { GalleryImage, ResultImage } from './records/tasks'
import type { PageReply, Reply } from './reply'
import { serviceHooks } from './serviceHooks'

/** The user's own results. */
export const workApi = {
  async getPersonalWorkList(query: PageQuery & { userId: UserId; sortType?: 1 }): PageReply<ResultImage> {
    if (!query.userId) throw new Error('userId is required')
    return httpClient.get({
      url: '/api/resources/v1/images/home',
      data: { ...query, appOrigin: brandConfig.appOrigin },
    })
  },

  getFavoriteWorkList: (query: PageQuery & { userId: UserId }): PageReply<{ resource: GalleryImage }> =>
    httpClient.get({ url: '/api/resources/v1/images/like', data: query }),

  toggleWorkLikeById(imageId: Id, addition = false): Reply {
    if (addition) serviceHooks.logEvent('pic_like', { pictureid: imageId })
    return httpClient.post({
      url: withQuery(path`/api/resources/v1/images/${imageId}/like`, { addition }),
      config: { keepalive: true },
    })
  },

  downloadImageById(imageId: Id): Reply<ResultImage> {
    serviceHooks.logEvent('image_download', {
      image_id: imageId,
      pic_id: imageId,
      ...takeTracking(STORAGE_KEYS.TASK_DOWNLOAD),
    })
    return httpClient.patch({ url: path`/api/resources/v1/images/${imageId}/download` })
  },

  deleteWorkById: (imageId: Id): Reply => httpClient.del({ url: path`/api/resources/v1/images/${imageId}` }),

  shareWorkById: (imageId: Id): Reply =>
    httpClient.patch({ url: path`/api/resources/v1/images/${imageId}/share` }),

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

/** What a screen left for the event. An unreadable value must not stop the download. */
function takeTracking(key: string): object {
  try {
    return Object(takeLocal(key))
  } catch {
    return {}
  }
}
