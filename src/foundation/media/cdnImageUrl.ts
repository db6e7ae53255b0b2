import { brandConfig } from '#/foundation/config/brandConfig'

/** How a watermark lies on a picture. Users whose plan removes it have none. */
export interface WatermarkProps {
  /** Distance from the lower edge. */
  dy?: string | number
  /** Its size. */
  resize?: string
}

interface RenditionOptions {
  format?: string
  /** Width in pixels. */
  resize?: number | string
  interlace?: 0 | 1 | '0' | '1'
  watermarkProps?: WatermarkProps
}

const INLINE_IMAGE = /data:image\/[^,]*;base64,/

/** Two light greys in a 2 x 2 pattern, to be repeated behind transparent pictures. */
export const CHECKERBOARD_BACKGROUND =
  'url(data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAIAAAACCAIAAAD91JpzAAAACXBIWXMAAAPoAAAD6AG1e1JrAAAAFUlEQVQI12P4++/v46fPGYD477+/AE8oC0+Z2jQ7AAAAAElFTkSuQmCC)'

/** The address of a smaller or re-encoded copy. Videos, animations and addresses with a query stay as they are. */
export function cdnImageUrl(address?: string, options: RenditionOptions = {}): string {
  if (!isPlainImage(address)) return textOf(address)
  const { format = 'webp', resize, interlace = 0, watermarkProps } = options
  const size = resize ? `/thumbnail/${resize}x/quality/60/interlace/${interlace}` : ''
  const watermark = watermarkProps ? `|${watermarkChain(watermarkProps)}` : ''
  return `${address}?imageMogr2/format/${format}${size}${watermark}`
}

/** The address of a full-size copy with the brand's watermark. */
export function watermarkedUrl(address?: string, watermarkProps?: WatermarkProps): string {
  if (!isPlainImage(address) || !watermarkProps || address.includes('watermark')) return textOf(address)
  return `${address}?${watermarkChain(watermarkProps)}`
}

/** Gives a full-size picture the same relative offset as its small copy of `baseWidth` pixels. */
export function scaleWatermarkOffset(
  { width, height }: { width?: number; height?: number },
  offset?: number | string,
  baseWidth = 360,
): string {
  if (!width || !height || !offset) return '0'
  return ((Number(offset) * width) / baseWidth).toFixed(2)
}

/** Records from outside may hold anything in place of an address. */
function textOf(address: unknown): string {
  return typeof address === 'string' ? address : ''
}

function isPlainImage(address: unknown): address is string {
  if (typeof address !== 'string' || !address) return false
  return !/\.(mp4|gif)$|\?|^blob/.test(address) && !INLINE_IMAGE.test(address)
}

function watermarkChain({ dy = '10', resize = '300' }: WatermarkProps): string {
  const image = `watermark/1/image/${brandConfig.watermarkImage}`
  return `${image}/dissolve/100/dx/0/dy/${dy}/gravity/south/scatype/1/spcent/${resize}`
}
