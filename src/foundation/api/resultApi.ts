import { brandConfig } from '#/foundation/config/brandConfig'
import { httpClient } from '#/foundation/net/httpClient'
import { path, withQuery } from './path'
import type { FileName, Id, PageQuery, UserId } from './records/common'
import type { GalleryImage, ResultImage } from './records/tasks'
import type { PageReply, Reply } from './reply'
import { serviceHooks } from './serviceHooks'

/** Finished pictures and videos: the user's own, and those that others have published. */
export const resultApi = {
  find: (id: Id): Reply<GalleryImage> => httpClient.get({ url: path`/api/resources/v1/images/${id}` }),

  /** Results that only their owner sees. */
  async listDrafts(query: PageQuery & { userId: UserId; sortType?: 1 }): PageReply<ResultImage> {
    if (!query.userId) throw new Error('userId is required')
    return httpClient.get({
      url: '/api/resources/v1/images/home',
      data: { ...query, appOrigin: brandConfig.appOrigin },
    })
  },

  /** Everything that was finished, test runs included. */
  listAll: (
    query: PageQuery & { sortType?: 1; classify?: 'image' | 'video' },
  ): PageReply<ResultImage & { id: Id }> =>
    httpClient.get({ url: '/api/resources/v1/images/generations', data: query }),

  /** `addition`: false takes the like back. */
  like({ id, addition }: { id: Id; addition: boolean }, tracking: object = {}): Reply {
    if (addition) serviceHooks.logEvent('pic_like', { pictureid: id, ...tracking })
    return httpClient.post({
      url: withQuery(path`/api/resources/v1/images/${id}/like`, { addition }),
      config: { keepalive: true },
    })
  },

  countShare: (id: Id): Reply => httpClient.patch({ url: path`/api/resources/v1/images/${id}/share` }),

  /** Counts a download in full quality. */
  countFullDownload: (id: Id): Reply<ResultImage> =>
    httpClient.patch({ url: withQuery(path`/api/resources/v1/images/${id}/download`, { type: 'origin' }) }),

  /** Answers a marked copy of a video that is ready, or the job that makes it. */
  requestMarkedVideo: (id: Id): Reply<{ watermark?: FileName; submissionId?: string }> =>
    httpClient.patch({ url: path`/api/resources/v2/images/${id}/download` }),

  copy: (id: Id): Reply => httpClient.patch({ url: path`/api/resources/v1/images/${id}/copy` }),

  remove: (imageIds: Id[]): Reply =>
    httpClient.post({
      url: '/api/resources/v1/images/delete',
      data: { imageIds },
      config: { keepalive: true },
    }),
}
