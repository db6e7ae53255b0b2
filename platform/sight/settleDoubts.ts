import { dropScraps } from './dropScraps'
import { blurPlane } from './plane/blurPlane'
import { resizePlane } from './plane/resizePlane'
import { rise } from './plane/rise'
import type { Photo, Seen } from './Seen'
import { lookCloser } from './things/lookCloser'

const LONG_SIDE = 256
/** Locks and fingers are half seen as well, but only in narrow places. */
const RADIUS = 3
/** Around so much the colours decide as well, so that no seam shows. */
const AROUND = 4
/** Of the photo: less isn't worth another look. */
const LEAST_DOUBT = 0.002

/**
 * Of people in groups, behind tables and on stairs the net sees some parts by half, over wide areas. There the colours
 * nearby decide what belongs to somebody.
 */
export async function settleDoubts({ raster, seen }: Photo): Promise<Seen> {
  const { width, height, faces } = seen
  const scale = LONG_SIDE / Math.max(width, height)
  const size = { width: Math.round(width * scale), height: Math.round(height * scale) }
  const small = resizePlane(seen.figure, seen, size)
  const doubts = findDoubts(small, size.width)
  if (doubts.reduce((sum, value) => sum + value, 0) < doubts.length * LEAST_DOUBT) return seen
  const likely = small.map(value => 0.05 + 0.9 * value)
  const closer = await lookCloser(raster, size, small, likely, faces.length > 1 ? 'group' : 'person')
  const clear = resizePlane(closer.figure, closer.small, seen)
  const shares = resizePlane(
    blurPlane(doubts, size.width, AROUND).map(value => rise(0.02, 0.2, value)),
    size,
    seen,
  )
  const figure = seen.figure.map((value, pixel) => value + (clear[pixel] - value) * shares[pixel])
  dropScraps(figure, width, faces)
  return { ...seen, figure }
}

/** Where all values nearby lie in the middle. */
function findDoubts(mask: Float32Array, width: number): Float32Array {
  const mean = blurPlane(mask, width, RADIUS)
  const square = blurPlane(
    mask.map(value => value * value),
    width,
    RADIUS,
  )
  return mean.map((value, at) => {
    const spread = Math.sqrt(Math.max(0, square[at] - value * value))
    return rise(0.1, 0.2, value) * rise(0.92, 0.82, value) * rise(0.3, 0.2, spread)
  })
}
