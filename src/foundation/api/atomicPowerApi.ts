/*
 * Starts the studio's one-step tools and lists background templates. The background tool goes
 * through the general `generate`, so both share one endpoint and one way of setting the origin.
 */
import { brandConfig } from '#/foundation/config/brandConfig'
import { httpClient } from '#/foundation/net/httpClient'
import type { Id, PageQuery, Path, TraceId } from './records/common'
import type { ToolBody } from './records/runs'
import type { PageReply, Reply } from './reply'

/** The studio's tools that work in one step. */
export const atomicPowerApi = {
  // The body is spread last, so an `appOrigin` in it replaces the brand's.
  generate: (body: ToolBody): Reply<TraceId> =>
    httpClient.post({
      url: '/api/resources/v1/images/atomic-power/generate',
      data: { appOrigin: brandConfig.appOrigin, ...body },
    }),

  // `extra` is spread last and can replace even the tool's name or its pictures.
  BackgroundGenerate: (
    imageParamList: ToolBody['imageParamList'],
    extra?: Partial<ToolBody>,
  ): Reply<TraceId> => atomicPowerApi.generate({ typeName: 'CHANGE_BACKGROUND', imageParamList, ...extra }),

  BackgroundTemplate: (query: PageQuery & { labelId?: Id | '' }): PageReply<{ id: Id; image: Path }> =>
    httpClient.get({ url: '/api/resources/v1/background/template/list', data: query }),
}
