import { averagePlane } from '../../sight/plane/blurPlane'
import type { Raster } from '../kit/Raster'

const LIKE = 30
const LEAST_CONTRAST = 34
/** Tears are corners: neither specks nor half of the picture. */
const TEAR = { least: 0.004, most: 0.2, rim: 0.036 }

/** What lies below a print is plain: a wall has light and shade. */
const PLAIN = 9

/** How much of the photo may have the same colour. */
const ELSEWHERE = 0.01

/** Marks corners that are gone: patches of one colour that have nothing to do with what is next to them. */
export function findTears({ data, width, height }: Raster): Uint8Array | undefined {
  const gone = new Float32Array(width * height)
  const differ = (first: number, second: number) =>
    Math.abs(data[first * 3] - data[second * 3]) +
    Math.abs(data[first * 3 + 1] - data[second * 3 + 1]) +
    Math.abs(data[first * 3 + 2] - data[second * 3 + 2])
  const inset = 3
  for (const [x, y] of [
    [inset, inset],
    [width - 1 - inset, inset],
    [inset, height - 1 - inset],
    [width - 1 - inset, height - 1 - inset],
  ]) {
    const start = y * width + x
    const patch = new Set([start])
    const queue = [start]
    for (let pixel = queue.pop(); pixel !== undefined; pixel = queue.pop()) {
      const column = pixel % width
      for (const next of [
        column > 0 ? pixel - 1 : -1,
        column < width - 1 ? pixel + 1 : -1,
        pixel - width,
        pixel + width,
      ]) {
        if (next < 0 || next >= gone.length || patch.has(next) || differ(next, start) > LIKE) continue
        patch.add(next)
        queue.push(next)
      }
      if (patch.size > gone.length * TEAR.most) break
    }
    if (patch.size < gone.length * TEAR.least || patch.size > gone.length * TEAR.most) continue
    let shades = 0
    for (const pixel of patch) shades += differ(pixel, start)
    if (shades > patch.size * PLAIN) continue
    // What lies below a torn print is seen nowhere else in it. A wall goes on behind whoever stands before it.
    const isElsewhere = (pixel: number) => !patch.has(pixel) && differ(pixel, start) < LIKE / 3
    if (gone.filter((_, pixel) => pixel % 7 === 0 && isElsewhere(pixel)).length * 7 > gone.length * ELSEWHERE)
      continue
    const rim = Math.round(Math.min(width, height) * TEAR.rim)
    const side = x < width / 2 ? 1 : -1
    if (!isTriangle(patch, start, side, y < height / 2 ? width : -width)) continue
    let [contrast, count] = [0, 0]
    for (const pixel of patch) {
      const beyond = pixel + side * rim * 2
      if (patch.has(pixel + side) || beyond < 0 || beyond >= gone.length) continue
      contrast += differ(beyond, start) / 3
      count++
    }
    if (!count || contrast / count < LEAST_CONTRAST) continue
    for (const pixel of patch) gone[pixel] = 1
  }
  if (!gone.some(Boolean)) return undefined
  // The white of the torn paper goes too.
  const wide = averagePlane(gone, width, Math.round(Math.min(width, height) * TEAR.rim))
  return Uint8Array.from(wide, share => (share > 0.02 ? 0 : 1))
}

/** A corner tears off along one line. Skies and walls that reach a corner have other shapes. */
function isTriangle(patch: Set<number>, start: number, across: number, down: number): boolean {
  const reach = (step: number) => {
    let count = 0
    while (patch.has(start + step * count)) count++
    return count
  }
  const share = patch.size / (reach(across) * reach(down))
  return share > 0.36 && share < 0.68
}
