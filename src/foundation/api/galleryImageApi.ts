/*
 * Reads a single generated picture and reports what users do with it: likes, downloads and shares.
 * The picture id is always part of the path, and extra switches go into the query string because
 * these calls send no body.
 */
import { httpClient } from '#/foundation/net/httpClient'
import { path, withQuery } from './path'
import type { FileName, Id } from './records/common'
import type { GalleryImage, ResultImage } from './records/tasks'
import type { Reply } from './reply'
import { serviceHooks } from './serviceHooks'

export const galleryImageApi = {
  getAiGalleryInfoById: (imageId: Id): Reply<GalleryImage> =>
    httpClient.get({ url: path`/api/resources/v1/images/${imageId}` }),

  // Only a new like is logged, not its removal. The switch ends up in the address as
  // "?addition=true" or "?addition=false". `tracking` is spread last, so a `pictureid` in it would
  // replace the id.
  aiGalleryPictureLike({ id, addition }: { id: Id; addition: boolean }, tracking: object = {}): Reply {
    if (addition) serviceHooks.logEvent('pic_like', { pictureid: id, ...tracking })
    return httpClient.post({
      url: withQuery(path`/api/resources/v1/images/${id}/like`, { addition }),
      config: { keepalive: true },
    })
  },

  /** Counts a download in full quality. */
  aiGalleryPictureDown: (imageId: Id): Reply<ResultImage> =>
    httpClient.patch({
      url: withQuery(path`/api/resources/v1/images/${imageId}/download`, { type: 'origin' }),
    }),

  /** Answers a marked copy of a video that is ready, or the job that makes it. */
  requestVideoWatermark: (imageId: Id): Reply<{ watermark?: FileName; submissionId?: string }> =>
    httpClient.patch({ url: path`/api/resources/v2/images/${imageId}/download` }),

  aiGalleryPictureShare: (imageId: Id): Reply =>
    httpClient.patch({ url: path`/api/resources/v1/images/${imageId}/share` }),
}
