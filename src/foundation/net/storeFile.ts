import type { StoredFile } from '#/foundation/api/records/files'
import { LogCategory, logger } from '#/foundation/log/logger'
import { compressImage } from '#/foundation/media/compressImage'
import { digestFile } from '#/foundation/media/digestFile'
import { REFUSED_FILE_CODE } from './errorText'
import { uploadApi } from './uploadApi'
import { uploadErrorOf } from './uploadErrors'
import { UPLOAD_TYPE, type UploadKind, type VideoPart } from './uploadTypes'

/** Why a file is not with the server. */
export interface UploadRefusal {
  /** The server's. Without one the connection failed: another try may do. */
  code?: number
  /** As events name it. */
  reason: string
  /** What the server, or the line to it, gave in place of a file. */
  problem?: unknown
  /** The device could not read it. */
  isUnreadable?: boolean
}

interface Options {
  /** The server files it there: under the app's own id or its publication's. */
  appId?: string
  mediaType?: UploadKind
  motionVideoParams?: VideoPart
  /** Stands for the file's own, as with a cover that goes by its video's. Nobody asks the server for such a file. */
  md5?: string
}

type Stored =
  { file: StoredFile; isKnown: boolean; refused?: undefined } | { file?: undefined; refused: UploadRefusal }

/** Events carry these as the reason of a failure, and the dashboards count them by these words. */
const FAILURES = {
  brokenOff: '上传过程发生未知错误',
  notLookedUp: '检查图片是否已上传失败',
  notSent: '上传图片失败',
}

/** Videos, and what tools work on: they need every pixel. */
const KINDS_SENT_UNCHANGED: UploadKind[] = [
  'video',
  'videoTemplate',
  'videoAnimate',
  'FACESWAP',
  'SEGMENT',
  'RECOLOR',
  'ENHANCE_RESOLUTION',
  'CHANGE_BACKGROUND',
  'CHANGE_BACKGROUND_SEGMENT',
]
const RECENT_KINDS: UploadKind[] = ['image', 'faceSwapImage']

/** Brings a file to the server, or finds it there. Never fails, and leaves it to the caller to tell the user. */
export async function storeFile(file: File, options: Options): Promise<Stored> {
  const { appId, mediaType = 'image', motionVideoParams } = options
  const type = UPLOAD_TYPE[mediaType]
  const isMotionVideo = mediaType === 'videoAnimate'
  let prepared: File
  let md5: string
  try {
    prepared = await prepareFile(file, mediaType)
    md5 = options.md5 ?? (await digestFile(prepared))
  } catch (error) {
    return { refused: { ...breakOff(FAILURES.brokenOff, error), isUnreadable: true } }
  }

  try {
    const known = options.md5
      ? undefined
      : await findStored(md5, isMotionVideo && { type, ...motionVideoParams })
    if (known) return { file: known, isKnown: true }
  } catch (error) {
    return { refused: breakOff(FAILURES.notLookedUp, error) }
  }

  try {
    const { stored, ...reply } = isMotionVideo
      ? await sendVideo({ file: prepared, type, md5, motionVideoParams })
      : await sendPicture({
          files: [prepared],
          appId,
          type,
          md5,
          recent: RECENT_KINDS.includes(mediaType),
        })
    const { code } = reply
    if (stored) return { file: stored, isKnown: false }
    const { message: reason } = uploadErrorOf(code)
    const category = code === REFUSED_FILE_CODE ? LogCategory.BUSINESS_ERROR : LogCategory.FILE_UPLOAD
    logger.error(category, 'A file was refused', { code, reason })
    return { refused: { code, reason, problem: reply } }
  } catch (error) {
    return { refused: breakOff(FAILURES.notSent, error) }
  }
}

function breakOff(reason: string, problem: unknown): UploadRefusal {
  logger.error(LogCategory.FILE_UPLOAD, 'An upload broke off', problem)
  return { reason, problem }
}

async function prepareFile(file: File, kind: UploadKind): Promise<File> {
  if (KINDS_SENT_UNCHANGED.includes(kind)) return file
  return compressImage({ file, suffix: kind === 'flowCanvas' ? 'png' : undefined })
}

/** What was sent before isn't sent again. A video is known by the part of it that is used, too. */
async function findStored(md5: string, part: object | false): Promise<StoredFile | undefined> {
  const { data } = await uploadApi.findStored({ md5: [md5], ...part })
  const known = data?.list?.[0]
  return known?.filename ? { filename: known.filename, path: known.path } : undefined
}

type Sent = { code: number; msg?: string; stored?: StoredFile }

async function sendPicture(upload: Parameters<typeof uploadApi.uploadImages>[0]): Promise<Sent> {
  const { code, msg, data } = await uploadApi.uploadImages(upload)
  return { code, msg, stored: code === 0 ? { filename: data.fileNames[0], path: data.path } : undefined }
}

async function sendVideo(upload: Parameters<typeof uploadApi.uploadImageAsync>[0]): Promise<Sent> {
  const { code, msg, data } = await uploadApi.uploadImageAsync(upload)
  return { code, msg, stored: code === 0 ? { filename: data.filename, path: data.path } : undefined }
}
