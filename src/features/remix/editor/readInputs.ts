import { listOf, readObject } from '#/domain/apps/model/storedParam'
import type { ApplicationId } from '#/foundation/api/records/common'
import { appFormAssetUrl } from '#/foundation/media/assetUrls'

/** What somebody gave to an app: addresses of pictures, and words. */
export interface Inputs {
  pictures: string[]
  texts: string[]
}

/** Takes the stored parameters of a run. */
export function readInputs(appId: ApplicationId, param?: string): Inputs {
  const { cnet, description } = readObject(param) ?? {}
  return {
    pictures: listOf(cnet).flatMap(({ imageUrl, path }) => appFormAssetUrl(appId, imageUrl, path) ?? []),
    texts: listOf(description).flatMap(({ value }) => value || []),
  }
}
