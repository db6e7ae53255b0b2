import { dataOf } from '#/foundation/api/dataOf'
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
  const { path, images } = dataOf(await uploadApi.annotateMask({ path: photo.path, imageUrl: photo.imgData }))
  const annotation = path && prefixedAssetUrl(images[0], path)
  return annotation ? extractFaceMasks(annotation, appId, shape) : { maskBox: [], maskUrl: [] }
}
