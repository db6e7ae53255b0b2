import { ITEM_PICTURE_WIDTH } from '#/domain/forms/builder/changePicture'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { appImageUrl, staticUrl } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'

/** As small as editors show it. Results of tools say themselves where they lie. */
export function addressOfWork({ path, appId, appVersionId, image }: ResultImage): string {
  const address = path ? staticUrl(path) : appImageUrl(appId, appVersionId, image)
  return cdnImageUrl(address, { resize: ITEM_PICTURE_WIDTH })
}
