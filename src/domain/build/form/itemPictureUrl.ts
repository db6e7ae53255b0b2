import type { FormItemOf } from '#/domain/forms/model/FormItem'
import type { ApplicationId } from '#/foundation/api/records/common'
import { appFormAssetUrl } from '#/foundation/media/assetUrls'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'

const SHOWN_PX = 180

/** What holds a picture of the creator's. */
export type PictureItem = FormItemOf<'cnet' | 'groupPhoto'>

/** An item's picture as editors show it. */
export const itemPictureUrl = (
  { imgData, path }: Pick<PictureItem, 'imgData' | 'path'>,
  appId: ApplicationId,
) => fittingImageUrl(appFormAssetUrl(appId, imgData, path) ?? '', SHOWN_PX)
