import type { FileName, Folder } from '#/foundation/api/records/common'
import { resourceMiscApi } from '#/foundation/api/resourceMiscApi'
import { serviceHooks } from '#/foundation/api/serviceHooks'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { compressImage } from '#/foundation/media/compressImage'
import { digestFile } from '#/foundation/media/digestFile'
import { platform } from '#/foundation/platform/platform'
import { Toast } from '#/foundation/util/Toast'
import { uploadApi } from './uploadApi'
import { uploadErrorOf } from './uploadErrors'
import { UPLOAD_TYPE, type UploadKind, type VideoPart } from './uploadTypes'

export type UploadedFile = [fileName: FileName, path: Folder]

export type UploadResult =
  | { success: true; code: 0 | 'duplicate'; message: string; data: UploadedFile }
  | {
      success: false
      /** The server's code, or what went wrong before it answered. */
      code: number | string
      message: string
      originalCode?: number
      originalError?: unknown
    }

interface Options {
  mediaType?: UploadKind
  /** Gives every result as a record, failures included, instead of raising them. */
  returnDetailedResult?: boolean
  /** Leaves the list of recent pictures as it is. */
  withoutResetRecent?: boolean
  /** Stands for the app's id in reports. */
  appResourceId?: string
  motionVideoParams?: VideoPart
  /** Takes the place of our own report. */
  onUploadResult?: (result: 'success' | 'duplicate') => void
  onUploadComplete?: (isSuccess: boolean, fileName?: FileName) => void
}

/** Events carry these as the reason of a failure, and the dashboards count them by these words. */
const FAILURES = {
  brokenOff: '上传过程发生未知错误',
  notLookedUp: '检查图片是否已上传失败',
  notSent: '上传图片失败',
}

const KINDS_SENT_UNCHANGED: UploadKind[] = ['video', 'videoTemplate', 'videoAnimate']
const RECENT_KINDS: UploadKind[] = ['image', 'faceSwapImage']

/**
 * Brings a picture or video of the user to the server, or finds it there. The server files it under `appId`, be that
 * the app's own id or its publication's. A failure has been shown when it comes back; it raises an error whose message
 * is the code, such as "700106" for a refused picture.
 */
export async function uploadFile(
  file: File,
  appId: string | undefined,
  options: Options & { returnDetailedResult: true },
): Promise<UploadResult>
export async function uploadFile(
  file: File,
  appId?: string,
  options?: Options & { returnDetailedResult?: false },
): Promise<UploadedFile>
export async function uploadFile(
  file: File,
  appId?: string,
  options: Options = {},
): Promise<UploadResult | UploadedFile> {
  const result = await runUpload(file, appId, options).catch((error: unknown) => {
    console.error('an upload broke off', error)
    return failure(FAILURES.brokenOff, error)
  })
  if (!result.success) {
    options.onUploadComplete?.(false)
    if (options.returnDetailedResult) return result
    throw new Error(String(result.code))
  }
  announce(result, appId, options)
  return options.returnDetailedResult ? result : result.data
}

async function runUpload(
  file: File,
  appId: string | undefined,
  { mediaType = 'image', motionVideoParams }: Options,
): Promise<UploadResult> {
  const prepared = await prepareFile(file, mediaType)
  const md5 = await digestFile(prepared)
  const type = UPLOAD_TYPE[mediaType]
  const isMotionVideo = mediaType === 'videoAnimate'

  try {
    const { data } = await resourceMiscApi.checkImageUploaded({
      md5: [md5],
      ...(isMotionVideo && { type, ...motionVideoParams }),
    })
    const known = data?.list?.[0]
    if (known?.filename) return success('duplicate', 'already there', [known.filename, known.path])
  } catch (error) {
    Toast.error(i18n.get('Build_Image_Upload_Error_Toast'))
    return failure(FAILURES.notLookedUp, error)
  }

  try {
    const { code, stored } = isMotionVideo
      ? await sendVideo({ file: prepared, type, md5, motionVideoParams })
      : await sendPicture({
          files: [prepared],
          appId,
          type,
          md5,
          recent: RECENT_KINDS.includes(mediaType),
        })
    if (code === 0 && stored) return success(0, 'success', stored)
    const { message, text } = uploadErrorOf(code)
    Toast.error(text())
    return { success: false, code, message, originalCode: code }
  } catch (error) {
    Toast.error(i18n.get('Build_Image_Upload_Error_Toast'))
    return failure(FAILURES.notSent, error)
  }
}

async function prepareFile(file: File, kind: UploadKind): Promise<File> {
  if (KINDS_SENT_UNCHANGED.includes(kind)) return file
  return compressImage({ file, suffix: kind === 'flowCanvas' ? 'png' : undefined })
}

type Sent = { code: number; stored?: UploadedFile }

async function sendPicture(upload: Parameters<typeof uploadApi.uploadImages>[0]): Promise<Sent> {
  const { code, data } = await uploadApi.uploadImages(upload)
  return { code, stored: data && [data.fileNames[0], data.path] }
}

async function sendVideo(upload: Parameters<typeof uploadApi.uploadImageAsync>[0]): Promise<Sent> {
  const { code, data } = await uploadApi.uploadImageAsync(upload)
  return { code, stored: data && [data.filename, data.path] }
}

function announce(
  { code, data: [fileName, path] }: Extract<UploadResult, { success: true }>,
  appId: string | undefined,
  { withoutResetRecent, appResourceId, onUploadResult, onUploadComplete }: Options,
): void {
  if (!withoutResetRecent) contentEvents.emit('fileUploaded')
  onUploadComplete?.(true, fileName)

  const outcome = code === 0 ? 'success' : 'duplicate'
  if (onUploadResult) {
    onUploadResult(outcome)
  } else if (!platform.isPhone) {
    serviceHooks.logEvent('image_upload_front', {
      appId: appResourceId ?? appId,
      filePath: path,
      failureReason: outcome,
    })
  }
}

function success(code: 0 | 'duplicate', message: string, data: UploadedFile): UploadResult {
  return { success: true, code, message, data }
}

function failure(message: string, originalError: unknown): UploadResult {
  return { success: false, code: message, message, originalError }
}
