import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { saveBlob } from '#/foundation/media/downloadWithWatermark'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import { Toast } from '#/foundation/util/Toast'
import { videoDownloadQueueStore } from './videoDownloadQueueStore'

const HINT_MS = 1000

/**
 * Saves a picture: the host does it, and so does a browser on a desktop. On a phone a browser shows the user how,
 * and the answer is false, as it is when the picture cannot be had.
 */
export async function nativeDownloadImage(url: string, fileName: string) {
  if (platform.isInApp && hostBridge.downloadImage) {
    hostBridge.downloadImage(url)
    return true
  }
  if (platform.isInApp || platform.isMobile) {
    Toast.info(i18n.get('ImageDetails_DownloadTips_Toast'))
    return false
  }
  try {
    await saveFromPage(url, fileName)
    return true
  } catch (error) {
    logger.error(LogCategory.RESULT, 'a picture cannot be saved', error)
    Toast.error(i18n.get('Video_Download_Timeout_Toast'))
    return false
  }
}

/** Hands a video to the host or saves it from the page. Fails when the file cannot be had. */
export async function saveVideoFile(url: string, fileName: string) {
  if (platform.isInApp && hostBridge.downloadVideo) hostBridge.downloadVideo(url, fileName)
  else await saveFromPage(url, fileName)
}

async function saveFromPage(url: string, fileName: string) {
  const response = await fetch(url)
  if (!response.ok) throw new Error(`The file cannot be loaded: ${response.status}`)
  saveBlob(await response.blob(), fileName)
}

/** Saves a video under the eyes of the user, and answers whether that worked. Its address may take a while. */
export async function saveVideo(id: Id, fileName: string, url: string | Promise<string>): Promise<boolean> {
  const { addVideoDownload, removeVideoDownload } = videoDownloadQueueStore.getState()
  if (platform.isInApp) Toast.info(i18n.get('Video_Downloading_Toast'), HINT_MS)
  addVideoDownload(id)
  try {
    await saveVideoFile(await url, fileName)
    return true
  } catch (error) {
    logger.error(LogCategory.RESULT, 'a video cannot be saved', error)
    removeVideoDownload(id)
    Toast.error(i18n.get('Video_Download_Timeout_Toast'))
    return false
  }
}
