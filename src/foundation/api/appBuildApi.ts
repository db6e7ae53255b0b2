import { httpClient } from '#/foundation/net/httpClient'
import { path } from './path'
import type { Application, ApplicationDetail, PublishBody, SaveBody } from './records/apps'
import type { ApplicationId, Id, Json, PublicationId, ShortId, TraceId } from './records/common'
import type { ControlNet } from './records/forms'
import type { GenerateParams, NodeParams } from './records/runs'
import type { ResultImage } from './records/tasks'
import type { ListReply, PageReply, Reply } from './reply'

/** Which text of an app to translate: 11 its description, 13 its video prompt. */
type TranslateBody = {
  type: 11 | 13
  /** As in "en_US". */
  language: string
  resource: { appId: ApplicationId; appVersionId: Id }
}
type Translation = { id: string; text?: string; prompt?: string; inputs?: unknown[] }
type TestRun = (GenerateParams | NodeParams) & { appId: ApplicationId; versionId: Id }

const TEST_TIMEOUT_MS = 300_000
/** The app has been saved elsewhere meanwhile. */
export const OUTDATED_SAVE_CODE = 331020
/** The app is gone. */
export const APP_DELETED_CODE = 331002

/** Making apps: drafts, their versions, test runs, and their way to the public. */
export const appBuildApi = {
  createApplication: (type: Application['type'] = 'form', version = 2): Reply<ApplicationDetail> =>
    httpClient.post({ url: '/api/resources/v1/applications', data: { type, version } }),

  getApplication: (id: ApplicationId | ShortId): Reply<ApplicationDetail> =>
    httpClient.get({ url: path`/api/resources/v1/applications/${id}` }),

  /**
   * Opens a new version once something has changed that was tested. Refused with `OUTDATED_SAVE_CODE` and the present
   * revision, if that is not the one on which it builds.
   */
  saveApplication: (body: SaveBody): Reply<{ appVersionId: Id; cost: number; revision?: Id }> =>
    httpClient.patch({ url: '/api/resources/v1/applications', data: body }),

  /** Brings an app of an older form version up to the present one. */
  upgradeApp: (appId: ApplicationId): Reply<ApplicationDetail> =>
    httpClient.patch({ url: path`/api/resources/v1/applications/${appId}/upgrade` }),

  translate: (body: TranslateBody): Reply<{ result: Json<Translation> }> =>
    httpClient.post({ url: '/api/resources/v1/llm/translate', data: body }),

  getControlNets: (version: 1 | 2 = 1): ListReply<ControlNet> =>
    httpClient.get({ url: path`/api/resources/v${version}/control_net`, data: { version } }),

  /** Answers the room in which the result arrives. */
  testGenerate: (run: TestRun): Reply<TraceId> =>
    httpClient.post({
      url: '/api/resources/v1/images/test',
      data: { ...run, async: true, newDag: true },
      config: { timeout: TEST_TIMEOUT_MS },
    }),

  /** What test runs of any version have made, latest first. */
  getTempCreations: (id: ApplicationId, lastValue = ''): PageReply<ResultImage> =>
    httpClient.get({ url: path`/api/resources/v1/applications/${id}/temp-creations`, data: { lastValue } }),

  publishApplication: ({ appId, ...body }: PublishBody): Reply<{ id: PublicationId }> =>
    httpClient.post({
      url: path`/api/resources/v2/applications/${appId}/publish`,
      data: { appId, ...body },
      config: { keepalive: true },
    }),

  /** The picture that stands for an app where a link to it is shown. */
  uploadLinkPicture(id: PublicationId, file: File): Reply {
    const form = new FormData()
    form.append('file', file)
    form.append('pubId', id)
    return httpClient.post({
      url: '/api/resources/v2/applications/upload/publication/seo_img',
      data: form,
    })
  },
}
