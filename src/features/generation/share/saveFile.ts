import { i18n } from '#/foundation/i18n/i18n'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import { Toast } from '#/foundation/util/Toast'

/** Hands a picture to the host. A phone's browser cannot save one: the user is told how to, and the answer is false. */
export function nativeDownloadImage(url: string) {
  if (platform.isInApp && hostBridge.downloadImage) {
    hostBridge.downloadImage(url)
    return true
  }
  Toast.info(i18n.get('ImageDetails_DownloadTips_Toast'))
  return false
}

/** Hands a video to the host or saves it from the page. Fails when the file cannot be had. */
export async function saveVideoFile(url: string, fileName: string) {
  if (platform.isInApp && hostBridge.downloadVideo) {
    hostBridge.downloadVideo(url, fileName)
    return
  }
  const response = await fetch(url)
  if (!response.ok) throw new Error(`The video cannot be loaded: ${response.status}`)
  const link = document.createElement('a')
  link.href = URL.createObjectURL(await response.blob())
  link.download = fileName
  link.click()
  URL.revokeObjectURL(link.href)
}
