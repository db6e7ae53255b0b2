import { loadImage } from './drawImage'
import { isVideoUrl } from './mediaInfo'

/** Stands for the colour of videos and of pictures that cannot be read. */
export const NO_COLOR = '000'

const SAMPLE_SIDE_PX = 32
/** Colours that share the upper bits of each channel count as one. */
const DROPPED_BITS = 4

/** The colour that covers most of a picture, as six hexadecimal digits. */
export async function dominantColorHex(address: string): Promise<string> {
  if (!address || isVideoUrl(address)) return NO_COLOR
  try {
    return findDominantColor(readPixels(await loadImage(address)))
  } catch {
    return NO_COLOR
  }
}

function readPixels(image: HTMLImageElement): Uint8ClampedArray {
  const canvas = document.createElement('canvas')
  canvas.width = SAMPLE_SIDE_PX
  canvas.height = SAMPLE_SIDE_PX
  const context = canvas.getContext('2d', { willReadFrequently: true })
  if (!context) throw new Error('Failed to get canvas 2D context')
  context.drawImage(image, 0, 0, SAMPLE_SIDE_PX, SAMPLE_SIDE_PX)
  return context.getImageData(0, 0, SAMPLE_SIDE_PX, SAMPLE_SIDE_PX).data
}

function findDominantColor(pixels: Uint8ClampedArray): string {
  const groups = new Map<number, { count: number; sums: [number, number, number] }>()
  for (let index = 0; index < pixels.length; index += 4) {
    const [red, green, blue, alpha] = pixels.subarray(index, index + 4)
    if (alpha < 128) continue
    const key = [red, green, blue].reduce((bits, channel) => (bits << 4) | (channel >> DROPPED_BITS), 0)
    const group = groups.get(key) ?? { count: 0, sums: [0, 0, 0] }
    group.count += 1
    group.sums = [group.sums[0] + red, group.sums[1] + green, group.sums[2] + blue]
    groups.set(key, group)
  }
  const largest = [...groups.values()].reduce((best, group) => (group.count > best.count ? group : best))
  return largest.sums
    .map(sum =>
      Math.round(sum / largest.count)
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')
}

const colors = new Map<string, string>()

/** The main colour of a picture, as six hexadecimal digits; found once per picture. */
export async function getCachedDominantColor(url: string): Promise<string> {
  const known = colors.get(url)
  if (known) return known
  const color = await dominantColorHex(url)
  if (color !== NO_COLOR) colors.set(url, color)
  return color
}

/** The same at once, if it has been found already. */
export const readCachedDominantColor = (url: string): string | undefined => colors.get(url)
