import { httpClient } from '#/foundation/net/httpClient'
import { path } from './path'
import type { ApplicationDetail } from './records/apps'
import type { ApplicationId, Id, Json } from './records/common'
import type { RecentImage, StoredFile } from './records/files'
import type { ReportBody } from './records/posts'
import type { ListReply, PageReply, Reply } from './reply'

/** Which text of an app to translate: 11 its description, 13 its video prompt. */
type TranslateBody = {
  type: 11 | 13
  /** As in "en_US". */
  language: string
  resource: { appId: ApplicationId; appVersionId: Id }
}
type Translation = { id: string; text?: string; prompt?: string; inputs?: unknown[] }

export const resourceMiscApi = {
  upgradeApp: (appId: ApplicationId): Reply<ApplicationDetail> =>
    httpClient.patch({ url: path`/api/resources/v1/applications/${appId}/upgrade` }),

  getImageHistoryList: (lastValue?: string): PageReply<RecentImage> =>
    httpClient.get({
      url: '/api/resources/v1/images/recent',
      data: { lastValue: lastValue || undefined },
    }),

  /** Moves a recent upload to the top. */
  resetImageHistory: (recentId: Id): Reply =>
    httpClient.patch({ url: path`/api/resources/v1/images/recent/${recentId}/reset` }),

  deleteRecentImage: (ids: Id | Id[]): Reply =>
    httpClient.post({
      url: '/api/resources/v1/images/recent/delete',
      data: { recentIds: [ids].flat() },
      config: { keepalive: true },
    }),

  /** Finds files with the same content that are already on the server. */
  checkImageUploaded: (body: {
    md5: string[]
    type?: number
    startMs?: number
    durationMs?: number
  }): ListReply<StoredFile> => httpClient.post({ url: '/api/common/v1/upload/check', data: body }),

  /** Something is wrong, or just not for this user. The server expects the same origin from every brand. */
  sendNegativeFeedback: (body: Omit<ReportBody, 'appOrigin'>): Reply =>
    httpClient.post({
      url: '/api/resources/v1/negative-feedback/save',
      data: { ...body, appOrigin: '20001' } satisfies ReportBody,
    }),

  translate: (body: TranslateBody): Reply<{ result: Json<Translation> }> =>
    httpClient.post({ url: '/api/resources/v1/llm/translate', data: body }),
}
