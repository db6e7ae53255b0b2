import { httpClient } from '#/foundation/net/httpClient'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { path, withQuery } from './path'
import type { Id, PageQuery } from './records/common'
import type { GalleryImage, ResultImage, ReviewInfo } from './records/tasks'
import type { PageReply, Reply } from './reply'
import { serviceHooks } from './serviceHooks'

export const galleryImageApi = {
  getAiGalleryList: (query?: PageQuery): PageReply<GalleryImage> =>
    httpClient.get({ url: '/api/resources/v1/images', data: query }),

  getBigDataGalleryList: (query: PageQuery, touristId: string): PageReply<GalleryImage> =>
    httpClient.get({
      url: '/api/resources/v1/images/recommends',
      data: { pageSize: '24', pageNum: '1', ...query },
      headers: { 'tourist-id': touristId },
      config: { cache: true },
    }),

  getAiGalleryRecommendList({
    imageId,
    lastValue,
  }: {
    imageId: Id
    lastValue?: string
  }): PageReply<GalleryImage> {
    const origin = encryptedLocalStorage.getItem(STORAGE_KEYS.PIC_ORIGIN) || 'share'
    serviceHooks.logEvent('pic_visit', { image_id: imageId, pic_id: imageId, origin, current_tab: origin })
    return httpClient.get({
      url: path`/api/resources/v1/images/${imageId}/recommend`,
      data: { lastValue },
      config: { cache: !lastValue },
    })
  },

  getAiGalleryInfoById: (imageId: Id): Reply<GalleryImage> =>
    httpClient.get({ url: path`/api/resources/v1/images/${imageId}` }),

  aiGalleryPictureLike({ id, addition }: { id: Id; addition: boolean }, tracking: object = {}): Reply {
    if (addition) serviceHooks.logEvent('pic_like', { pictureid: id, ...tracking })
    return httpClient.post({ url: withQuery(path`/api/resources/v1/images/${id}/like`, { addition }) })
  },

  /** Counts a download in full quality. */
  aiGalleryPictureDown: (imageId: Id): Reply<ResultImage> =>
    httpClient.patch({
      url: withQuery(path`/api/resources/v1/images/${imageId}/download`, { type: 'origin' }),
    }),

  aiGalleryPictureShare: (imageId: Id): Reply =>
    httpClient.patch({ url: path`/api/resources/v1/images/${imageId}/share` }),

  // for reviewers

  getGalleryFeatureList: (idList: Id[]): Reply<ReviewInfo[]> =>
    httpClient.post({ url: '/api/resources/v1/images/whiteUser/featureInfo', data: { idList } }),

  postGalleryPictureOperate: ({ type = 1, ...body }: { type?: number } & Record<string, unknown>): Reply =>
    httpClient.post({ url: '/api/resources/v1/images/whiteUser/operate', data: { ...body, type } }),
}
