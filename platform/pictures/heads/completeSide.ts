import { cropPhoto } from '../../sight/cropPhoto'
import type { Photo } from '../../sight/Seen'
import { clamp } from '../kit/Raster'
import { measureFace } from './measureFace'

// All in lengths from the eyes to the chin.

/** Between which heights a head is round at its back, above and below the eyes, and how much of that must be cut off. */
const [HIGH, LOW, LEAST] = [2, 0.5, 0.4]
/** How far the back of a head reaches beyond the cut, and how much of the hair beside that is drawn out. */
const [ROUND, DRAWN] = [0.3, 0.24]

/** Whoever's hair is cut off by a side of the photo gets a round back of the head. */
export async function completeSide(photo: Photo): Promise<Photo> {
  const { width, height, figure, faces } = photo.seen
  const { eyes, length } = measureFace(faces[0])
  const isLeft = eyes[0] < width / 2
  const edge = isLeft ? 1 : width - 2
  const rows = { from: eyes[1] - HIGH * length, to: Math.min(height, eyes[1] + LOW * length) }
  const [top, low] = findCut(row => figure[row * width + edge] > 0.5, rows)
  if (low - top < LEAST * length) return photo
  const room = Math.ceil(length * ROUND) + 2
  const size = { width: width + room, height }
  const wide = await cropPhoto(photo, { x: isLeft ? -room : 0, y: 0, ...size }, size.width, height)
  const { data } = wide.raster
  const result = { data: Uint8Array.from(data), figure: Float32Array.from(wide.seen.figure) }
  const [middle, half, drawn] = [(top + low) / 2, (low - top) / 2, length * DRAWN]
  for (let y = top; y < low; y++) {
    const reach = (room - 2) * Math.sqrt(1 - ((y - middle) / half) ** 2)
    for (let out = 0; out < reach + drawn; out++) {
      // From where hair stays as it is outwards.
      const source = 2 + drawn - (out * drawn) / (reach + drawn)
      const columnOf = (inwards: number) => Math.round(isLeft ? room + inwards : width - 1 - inwards)
      const [from, to] = [y * size.width + columnOf(source), y * size.width + columnOf(2 + drawn - out)]
      result.figure[to] = wide.seen.figure[from] * Math.min(1, reach + drawn - out)
      for (let channel = 0; channel < 3; channel++)
        result.data[to * 3 + channel] = clamp(data[from * 3 + channel])
    }
  }
  return {
    raster: { ...wide.raster, data: result.data },
    seen: { ...wide.seen, figure: result.figure, isCut: photo.seen.isCut },
  }
}

/** The longest part of an edge where somebody touches it. */
function findCut(isSomebody: (row: number) => boolean, { from, to }: { from: number; to: number }): number[] {
  let [best, start] = [[0, 0], 0]
  for (let row = Math.max(0, Math.round(from)), was = false; row <= to; row++) {
    const is = row < to && isSomebody(row)
    if (is && !was) start = row
    if (!is && was && row - start > best[1] - best[0]) best = [start, row]
    was = is
  }
  return best
}
