import type { StoredFile } from '#/foundation/api/records/files'
import { i18n } from '#/foundation/i18n/i18n'
import { compressImage } from '#/foundation/media/compressImage'
import { Toast } from '#/foundation/util/Toast'
import { messageForCode } from './errorText'
import { uploadApi } from './uploadApi'
import { UPLOAD_TYPE, type UploadKind } from './uploadTypes'

/** From here on, files are sent as they are: tools and templates need every pixel. */
const FIRST_UNCHANGED_TYPE = 300

/** Uploads a picture under a digest that the caller knows. A failure has been shown when it is thrown. */
export async function uploadTypedImage(
  file: File,
  md5: string,
  { mediaType = 'faceSwapImage', recent = true }: { mediaType?: UploadKind; recent?: boolean } = {},
): Promise<StoredFile> {
  const type = UPLOAD_TYPE[mediaType]
  const prepared = type < FIRST_UNCHANGED_TYPE ? await compressImage({ file }) : file
  const upload = uploadApi.uploadImages({ files: [prepared], type, md5, recent })
  const reply = await upload.catch((error: unknown) => {
    Toast.error(i18n.get('Build_Image_Upload_Error_Toast'))
    throw error
  })
  if (reply.code === 0) return { filename: reply.data.fileNames[0], path: reply.data.path }
  Toast.error(messageForCode(reply.code) ?? i18n.get('Build_Image_Upload_Error_Toast'))
  throw reply
}
