import { brandConfig } from '#/foundation/config/brandConfig'
import { type WatermarkProps, watermarkedUrl } from './cdnImageUrl'
import { drawImage, loadImage } from './drawImage'

const NAME_LENGTH = 30

/** Saves a picture to the device. `onSaved` is not called when it cannot be loaded. */
export async function downloadWithWatermark(
  address: string,
  { appName, watermarkProps }: { appName: string; watermarkProps?: WatermarkProps },
  onSaved?: () => void,
): Promise<void> {
  const image = await loadImage(watermarkedUrl(address, watermarkProps)).catch(() => undefined)
  if (!image) return

  const extension = address.includes('format/webp') ? 'webp' : (address.split('.').at(-1) ?? '')
  const type = extension === 'png' || extension === 'webp' ? `image/${extension}` : 'image/jpeg'
  const picture = await drawImage(image, image.width, image.height, type)
  saveBlob(picture, `${appName.slice(0, NAME_LENGTH)}_${brandConfig.productName}_.${extension}`)
  onSaved?.()
}

const RELEASE_MS = 60_000

/** Saves a file to the device as browsers do. Safari goes on reading it for a while after the click. */
export function saveBlob(blob: Blob, fileName: string): void {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(blob)
  link.download = fileName
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), RELEASE_MS)
}
