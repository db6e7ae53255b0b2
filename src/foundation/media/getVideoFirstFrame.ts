/*
 * Turns a video file into a PNG of its first frame and uploads that picture. An object URL feeds
 * the file to a video element that is never attached to the page; the frame is drawn at the
 * video's own size and handed to `uploadFile`. A failed load, a failed drawing or a rejected
 * upload is logged, shown as a toast and answered with `refused`, so these do not reject to the
 * caller.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { type UploadAnswer, uploadFile } from '#/foundation/net/uploadFile'
import type { UploadKind } from '#/foundation/net/uploadTypes'
import { Toast } from '#/foundation/util/Toast'
import { drawImage } from './drawImage'

interface Options {
  uploadMediaType?: UploadKind
  /** From the event's video callers read width, height and duration. */
  onLoadedmetadata?: (event: Event) => void
}

/** Uploads the first frame of a video as a picture. */
export async function getVideoFirstFrame(
  file: File,
  appId?: string,
  { uploadMediaType = 'videoImage', onLoadedmetadata }: Options = {},
): Promise<UploadAnswer> {
  const address = URL.createObjectURL(file)
  try {
    const video = await loadFirstFrame(address, onLoadedmetadata)
    const frame = await drawImage(video, video.videoWidth, video.videoHeight, 'image/png')
    const picture = new File([frame], 'frame.png', { type: 'image/png' })
    // Without `await`, a rejected upload would pass by the `catch` below and reach the caller.
    return await uploadFile(picture, appId, { mediaType: uploadMediaType })
  } catch (error) {
    logger.error(LogCategory.FILE_UPLOAD, 'Error in getVideoFirstFrame:', error)
    Toast.error(i18n.get('Onboarding_Uploadfailedtoast_Text'))
    return { refused: { reason: 'no first frame' } }
  } finally {
    URL.revokeObjectURL(address)
  }
}

function loadFirstFrame(
  address: string,
  onLoadedmetadata?: (event: Event) => void,
): Promise<HTMLVideoElement> {
  return new Promise((resolve, reject) => {
    const video = document.createElement('video')
    video.muted = true
    video.playsInline = true
    video.preload = 'auto'
    video.onloadedmetadata = event => onLoadedmetadata?.(event)
    // At `loadedmetadata` only the size is certain; from `loadeddata` on there is a frame to draw.
    video.onloadeddata = () => {
      video.pause()
      resolve(video)
    }
    video.onerror = () => reject(new Error(`Video loading error: ${video.error?.message}`))
    video.src = address
    // Phones load no frame before the video plays.
    video.play().catch(() => {})
  })
}
