/*
 * Turns a video file into a template on the server. The file is examined and digested, the server
 * is asked whether it knows the digest, the first frame is stored as cover, and then the template
 * is created from the known address or the file itself. Faults of the video and of the connection
 * end in the same kind of answer but with different texts.
 */
import { findVideoProblem } from '#/domain/forms/films/findVideoProblem'
import { StudioTool } from '#/domain/runs/model/studioTools'
import { faceSwapTemplateApi } from '#/foundation/api/faceSwapTemplateApi'
import type { FaceSwapTemplate } from '#/foundation/api/records/files'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { digestFile } from '#/foundation/media/digestFile'
import { errorText } from '#/foundation/net/errorText'
import { storeFile } from '#/foundation/net/storeFile'
import { takeFirstFrame } from './takeFirstFrame'

/**
 * Only fills in the message; the server decides whether a video has too many frames.
 */
const MAX_FPS = 30
const TOO_MANY_FRAMES = 520_002
const UNUSABLE = 520_000

/**
 * The undefined counterparts let callers destructure both fields and tell success from failure by
 * looking at either one.
 */
type UploadedVideo =
  { template: FaceSwapTemplate; problem?: undefined } | { template?: undefined; problem: string }

/** Makes a film of the user's own one that takes faces, or says in words for the user why not. Never fails. */
export async function uploadOwnVideo(file: File, signal: AbortSignal): Promise<UploadedVideo> {
  const problem = await findVideoProblem(file)
  if (problem) return { problem }
  try {
    const md5 = await digestFile(file)
    // Only the last request takes the signal, so an abort during the other steps is noticed at
    // these checks and ends in the catch below.
    signal.throwIfAborted()
    const { data: known } = await faceSwapTemplateApi.checkTemplate(md5)
    // Caught here so that a missing picture is told as a problem of the video; in the outer catch
    // it would pass for a failed connection.
    const cover = await takeFirstFrame(file).catch((error: unknown) => {
      logger.error(LogCategory.BASIC, 'A video has no first picture', error)
    })
    if (!cover) return { problem: i18n.get('FaceSwap_UploadVideo_Error') }
    signal.throwIfAborted()
    const { file: picture, refused } = await storeFile(cover, { mediaType: StudioTool.FaceSwap, md5 })
    // Thrown to share the handling of failed connections below.
    if (refused) throw refused.problem
    signal.throwIfAborted()
    // A video the server knows is sent as its address, which spares the user a second transfer;
    // otherwise the file goes along.
    const upload = {
      md5,
      coverUrl: `${picture.path}${picture.filename}`,
      ...(known?.url ? { url: known.url } : { file }),
    }
    const { code, data, msg } = await faceSwapTemplateApi.faceSwapUpLoadVideo(upload, signal)
    if (code === 0) return { template: data }
    return { problem: explain(code, msg) }
  } catch (error) {
    // An abort is the user's own choice and no error, so it isn't logged.
    if (!signal.aborted) logger.error(LogCategory.BASIC, 'A video could not be uploaded', error)
    // The connection or the server has failed, not the video.
    return { problem: errorText(error) }
  }
}

function explain(code: number, message: string): string {
  if (code === TOO_MANY_FRAMES) return i18n.get('FaceSwap_Video_Fps_Error', { number: MAX_FPS })
  if (code === UNUSABLE) return i18n.get('FaceSwap_UploadVideo_Error')
  // An empty message also falls back to the general text, so the user is never shown a blank one.
  return message || i18n.get('FaceSwap_UploadVideo_Error')
}
