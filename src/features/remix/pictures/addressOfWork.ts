import type { ResultImage } from '#/foundation/api/records/tasks'
import { appImageUrl, staticUrl } from '#/foundation/media/assetUrls'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'

const TILE_PX = 180

/** A small copy. Results of tools say themselves where they lie. */
export function addressOfWork({ path, appId, appVersionId, image }: ResultImage): string {
  const address = path ? staticUrl(path) : appImageUrl(appId, appVersionId, image)
  return fittingImageUrl(address, TILE_PX)
}
