import { isNodeApp } from '#/domain/apps/model/appKind'
import { formToNodeParam } from '#/domain/apps/model/nodeParams'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { groupByType } from '#/domain/forms/model/formGroups'
import { toGenerateParams } from '#/domain/forms/model/toGenerateParams'
import type { Application } from '#/foundation/api/records/apps'
import type { FileName, TraceId } from '#/foundation/api/records/common'
import type { RunBody, VideoSpecs } from '#/foundation/api/records/runs'
import type { Reply } from '#/foundation/api/reply'
import { GENERATE_TIMEOUT_MS, isNodeParamEnabled } from '#/foundation/config/appConstants'
import { brandConfig } from '#/foundation/config/brandConfig'
import { httpClient } from '#/foundation/net/httpClient'

type Run = {
  app: Pick<Application, 'id' | 'versionId' | 'type' | 'form'>
  formNode: FormItem[]
  wordArtImage?: FileName
  postParam?: RunBody['postParam']
  videoSpecs?: VideoSpecs
}

/** Asks the server for one run of an app; the reply is the new task's trace id. */
export async function postGenerate(run: Run): Reply<TraceId> {
  const { app, formNode, wordArtImage, postParam, videoSpecs } = run
  const { id: appId, versionId } = app
  const inputs = toGenerateParams(groupByType(formNode), { wordArtImage, needReport: true })
  const params = { ...inputs, appId, versionId }
  return httpClient.post({
    url: '/api/resources/v1/images/generate',
    data: {
      ...(isNodeApp(app) && isNodeParamEnabled() ? formToNodeParam(params) : params),
      async: true,
      newDag: true,
      appOrigin: brandConfig.appOrigin,
      postParam,
      videoSpecs,
    },
    config: { timeout: GENERATE_TIMEOUT_MS },
  })
}
