import { cdnImageUrl } from './cdnImageUrl'

/** Few sizes, so that the picture servers and the browser's cache hold them all. */
const WIDTHS = [200, 300, 500, 700, 1000]
/** A picture may be a little smaller than its place: nobody sees it, and the next size weighs twice as much. */
const ENOUGH = 0.9
/** What leads to a smaller copy, not to one with a watermark. */
const SIZE = /\?imageMogr2\/format\/webp\/thumbnail\/[^|]*$/

/**
 * The address of a copy for a place of this width in CSS pixels, also in place of a copy of another size. Videos come as
 * they are.
 */
export function fittingImageUrl(address: string, width: number): string {
  const needed = width * window.devicePixelRatio * ENOUGH
  const resize = WIDTHS.find(step => step >= needed) ?? WIDTHS[WIDTHS.length - 1]
  return cdnImageUrl(address.replace(SIZE, ''), { resize })
}
