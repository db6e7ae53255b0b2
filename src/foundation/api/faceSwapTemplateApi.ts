/*
 * Covers face-swap templates from browsing and lookup to starting a swap and adding a video of
 * one's own. The list and the swap request carry the brand's origin, while lookups and the upload
 * go without it. `checkTemplate` and the upload both send an MD5, so a caller can ask for a stored
 * copy first and pass its `url` on instead of the file.
 */
import { brandConfig } from '#/foundation/config/brandConfig'
import { httpClient } from '#/foundation/net/httpClient'
import { path } from './path'
import type { Id, PageQuery, TraceId } from './records/common'
import type { FaceSwapTemplate } from './records/files'
import type { SwapParams } from './records/runs'
import type { PageReply, Reply } from './reply'

/** Fifty megabytes take their time on a phone. */
const VIDEO_TIMEOUT_MS = 300_000

export const faceSwapTemplateApi = {
  faceSwapGeneration: (body: SwapParams): Reply<TraceId> =>
    httpClient.post({
      url: '/api/resources/v1/template/generate',
      data: { ...body, appOrigin: brandConfig.appOrigin },
    }),

  /** `sortType` 203: popular, 1: new. */
  faceSwapList: (
    query: PageQuery & { sortType?: 203 | 1; labelId?: Id | ''; uniqueId?: string },
  ): PageReply<FaceSwapTemplate> =>
    httpClient.get({
      url: '/api/resources/v1/template',
      data: { appOrigin: brandConfig.appOrigin, ...query },
    }),

  // The ids travel as one comma-separated value, so ['7', '9'] is sent as "7,9".
  faceSwapListByIds: (ids: Id[]): Reply<FaceSwapTemplate[]> =>
    httpClient.get({ url: '/api/resources/v1/template/batch', data: { ids: ids.join(',') } }),

  faceSwapDetail: (id: Id): Reply<FaceSwapTemplate | null> =>
    httpClient.get({ url: path`/api/resources/v1/template/${id}`, data: { id } }),

  /** Finds a video that was uploaded before. */
  checkTemplate: (md5: string): Reply<{ url: string } | null> =>
    httpClient.post({ url: '/api/resources/v1/template/check', data: { md5 } }),

  // A non-empty `url` wins and `file` is then ignored. With neither, the form still goes out with
  // just the hash and the cover.
  faceSwapUpLoadVideo(
    { url, file, md5, coverUrl }: { url?: string; file?: File; md5: string; coverUrl: string },
    signal?: AbortSignal,
  ): Reply<FaceSwapTemplate> {
    const form = new FormData()
    if (url) form.append('url', url)
    else if (file) form.append('file', file)
    form.append('md5', md5)
    form.append('coverUrl', coverUrl)
    return httpClient.post({
      url: '/api/resources/v1/template',
      data: form,
      config: { signal, timeout: VIDEO_TIMEOUT_MS },
    })
  },
}
