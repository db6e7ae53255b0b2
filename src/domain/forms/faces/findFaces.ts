import type { ApplicationId, FileName, Folder } from '#/foundation/api/records/common'
import { prefixedAssetUrl } from '#/foundation/media/assetUrls'
import { uploadApi } from '#/foundation/net/uploadApi'
import type { Size } from '../run/groupPhoto/faceBoxes'
import { extractFaceMasks, type FaceMasks } from './extractFaceMasks'

/** A group photo needs so many. */
export const LEAST_FACES = 2

/** Has the server look for the faces of an uploaded photo, as results of this shape show it. */
export async function findFaces(
  photo: { imgData: FileName; path: Folder },
  appId: ApplicationId,
  shape: Size,
): Promise<FaceMasks> {
  const { code, msg, data } = await uploadApi.annotateMask({ path: photo.path, imageUrl: photo.imgData })
  if (code !== 0) throw new Error(msg, { cause: code })
  const annotation = data.path && prefixedAssetUrl(data.images[0], data.path)
  return annotation ? extractFaceMasks(annotation, appId, shape) : { maskBox: [], maskUrl: [] }
}
