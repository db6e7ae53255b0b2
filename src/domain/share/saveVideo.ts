import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { platform } from '#/foundation/platform/platform'
import { Toast } from '#/foundation/util/Toast'
import { saveVideoFile } from './saveFile'
import { videoDownloadQueueStore } from './videoDownloadQueueStore'

const HINT_MS = 1000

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
