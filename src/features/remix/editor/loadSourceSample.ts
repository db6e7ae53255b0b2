import { listInputs, type RunInput } from '#/domain/runs/model/runInputs'
import { dataOf } from '#/foundation/api/dataOf'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { ApplicationId } from '#/foundation/api/records/common'
import { LogCategory, logger } from '#/foundation/log/logger'
import { appImageUrl } from '#/foundation/media/assetUrls'

/** What went into the original app, and what came out. */
export interface SourceSample {
  inputs?: RunInput[]
  result?: string
}

/** Nobody needs it to go on: without it, the cards show that nothing is there yet. */
export async function loadSourceSample(sourceId: ApplicationId): Promise<SourceSample> {
  try {
    const { resource } = dataOf(await publicationApi.getPubAppByAppId(sourceId))
    const sample = resource.sampleImage
    if (!sample) return {}
    const { appId, appVersionId, image, param } = sample
    return {
      inputs: listInputs({ param, form: resource.form }),
      result: appImageUrl(appId, appVersionId, image),
    }
  } catch (error) {
    logger.error(LogCategory.APP_BUILD, 'The sample of the original app could not be loaded', error)
    return {}
  }
}
