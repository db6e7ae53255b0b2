import type { FormItemOf } from '#/domain/forms/model/FormItem'
import type { ApplicationId } from '#/foundation/api/records/common'
import { appFormAssetUrl } from '#/foundation/media/assetUrls'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'

const SHOWN_PX = 180

/** What holds a picture of the creator's. */
export type PictureItem = FormItemOf<'cnet' | 'groupPhoto'>
type Picture = Pick<PictureItem, 'imgData' | 'path' | 'newPicture'>

/** An item's picture as editors show it. A new one is seen as soon as it is chosen. */
export function itemPictureUrl({ newPicture, imgData, path }: Picture, appId: ApplicationId): string {
  return newPicture ?? fittingImageUrl(appFormAssetUrl(appId, imgData, path) ?? '', SHOWN_PX)
}
