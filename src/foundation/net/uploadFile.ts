import type { FileName } from '#/foundation/api/records/common'
import type { StoredFile } from '#/foundation/api/records/files'
import { resourceMiscApi } from '#/foundation/api/resourceMiscApi'
import { serviceHooks } from '#/foundation/api/serviceHooks'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { compressImage } from '#/foundation/media/compressImage'
import { digestFile } from '#/foundation/media/digestFile'
import { platform } from '#/foundation/platform/platform'
import { Toast } from '#/foundation/util/Toast'
import { REFUSED_FILE_CODE } from './errorText'
import { uploadApi } from './uploadApi'
import { uploadErrorOf } from './uploadErrors'
import { UPLOAD_TYPE, type UploadKind, type VideoPart } from './uploadTypes'

/** Why a file is not with the server. The user has been told. */
export interface UploadRefusal {
  /** The server's. Without one the connection failed: another try may do. */
  code?: number
  /** As events name it. */
  reason: string
}

export type UploadAnswer =
  { file: StoredFile; refused?: undefined } | { file?: undefined; refused: UploadRefusal }

interface Options {
  mediaType?: UploadKind
  /** Leaves the list of recent pictures as it is. */
  withoutResetRecent?: boolean
  /** Stands for the app's id in reports. */
  appResourceId?: string
  motionVideoParams?: VideoPart
  /** Takes the place of our own report. */
  onUploadResult?: (result: 'success' | 'duplicate') => void
  onUploadComplete?: (isSuccess: boolean, fileName?: FileName) => void
}

type Outcome = { file: StoredFile; isKnown: boolean; refused?: undefined } | { refused: UploadRefusal }

/** Events carry these as the reason of a failure, and the dashboards count them by these words. */
const FAILURES = {
  brokenOff: '上传过程发生未知错误',
  notLookedUp: '检查图片是否已上传失败',
  notSent: '上传图片失败',
}

const KINDS_SENT_UNCHANGED: UploadKind[] = ['video', 'videoTemplate', 'videoAnimate']
const RECENT_KINDS: UploadKind[] = ['image', 'faceSwapImage']

/**
 * Brings a picture or video of the user to the server, or finds it there. The server files it under `pubId`, be that the
 * app's own id or its publication's. Never fails: the answer says why there is no file.
 */
export async function uploadFile(file: File, pubId?: string, options: Options = {}): Promise<UploadAnswer> {
  const outcome = await runUpload(file, pubId, options).catch((error: unknown) =>
    breakOff(FAILURES.brokenOff, error),
  )
  if (outcome.refused) {
    options.onUploadComplete?.(false)
    return outcome
  }
  announce(outcome, pubId, options)
  return { file: outcome.file }
}

async function runUpload(
  file: File,
  appId: string | undefined,
  { mediaType = 'image', motionVideoParams }: Options,
): Promise<Outcome> {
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
    if (known?.filename) return { file: { filename: known.filename, path: known.path }, isKnown: true }
  } catch (error) {
    return breakOff(FAILURES.notLookedUp, error)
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
    if (code === 0 && stored) return { file: stored, isKnown: false }
    const { message: reason, text } = uploadErrorOf(code)
    const category = code === REFUSED_FILE_CODE ? LogCategory.BUSINESS_ERROR : LogCategory.FILE_UPLOAD
    logger.error(category, 'A file was refused', { code, reason })
    Toast.error(text())
    return { refused: { code, reason } }
  } catch (error) {
    return breakOff(FAILURES.notSent, error)
  }
}

function breakOff(reason: string, error: unknown): { refused: UploadRefusal } {
  logger.error(LogCategory.FILE_UPLOAD, 'An upload broke off', error)
  Toast.error(i18n.get('Build_Image_Upload_Error_Toast'))
  return { refused: { reason } }
}

async function prepareFile(file: File, kind: UploadKind): Promise<File> {
  if (KINDS_SENT_UNCHANGED.includes(kind)) return file
  return compressImage({ file, suffix: kind === 'flowCanvas' ? 'png' : undefined })
}

type Sent = { code: number; stored?: StoredFile }

async function sendPicture(upload: Parameters<typeof uploadApi.uploadImages>[0]): Promise<Sent> {
  const { code, data } = await uploadApi.uploadImages(upload)
  return { code, stored: data && { filename: data.fileNames[0], path: data.path } }
}

async function sendVideo(upload: Parameters<typeof uploadApi.uploadImageAsync>[0]): Promise<Sent> {
  const { code, data } = await uploadApi.uploadImageAsync(upload)
  return { code, stored: data && { filename: data.filename, path: data.path } }
}

function announce(
  { file: { filename, path }, isKnown }: Extract<Outcome, { file: StoredFile }>,
  appId: string | undefined,
  { withoutResetRecent, appResourceId, onUploadResult, onUploadComplete }: Options,
): void {
  if (!withoutResetRecent) contentEvents.emit('fileUploaded')
  onUploadComplete?.(true, filename)

  const outcome = isKnown ? 'duplicate' : 'success'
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
