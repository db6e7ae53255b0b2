import type { Raster } from '../pictures/kit/Raster'
import { middleOf } from '../sight/middleOf'
import { rise } from '../sight/plane/rise'
import type { Point } from '../sight/Seen'

/** Beyond the marks of an eye its lashes begin. */
const WIDE = 1.24
const OPEN = 0.055

/** Draws a lid over an eye, in the colour of the skin below it; `share` 1 closes it. The points run around the eye. */
export function closeEye(photo: Raster, result: Raster, points: Point[], share: number) {
  if (share <= 0) return
  const [left, , , right] = points
  const [acrossX, acrossY] = [right[0] - left[0], right[1] - left[1]]
  const size = Math.max(2, Math.hypot(acrossX, acrossY))
  const [ux, uy] = [acrossX / size, acrossY / size]
  const [x0, y0] = middleOf([left, right])
  /** How far below the line between its corners something lies. */
  const depth = ([x, y]: Point) => (y - y0) * ux - (x - x0) * uy
  const top = Math.min(depth(points[1]), depth(points[2])) - size * OPEN * 3.4
  const bottom = Math.max(depth(points[4]), depth(points[5])) + size * OPEN
  // The skin between eye and brow, and that below the lashes.
  const [above, below] = [top - size * 0.06, bottom + size * 0.26].map(down =>
    readSkin(photo, x0 - uy * down, y0 + ux * down, size * 0.16),
  )
  const lidColour = above.map(
    (value, channel) => Math.max(value, below[channel] * 0.82) * 0.6 + below[channel] * 0.4,
  )
  const half = (size / 2) * WIDE
  for (let row = Math.floor(y0 - size); row < y0 + size; row++)
    for (let column = Math.floor(x0 - size); column < x0 + size; column++) {
      if (row < 0 || column < 0 || row >= photo.height || column >= photo.width) continue
      const [dx, dy] = [column - x0, row - y0]
      const along = (dx * ux + dy * uy) / half
      if (Math.abs(along) >= 1) continue
      const [down, arch] = [dy * ux - dx * uy, 1 - along * along]
      const [upper, lower] = [top * arch, bottom * arch]
      const edge = upper + (lower - upper) * share
      const soft = Math.max(1, size * 0.08)
      const lid = rise(upper - soft, upper + soft, down) * rise(edge + soft, edge, down) * rise(0, 0.3, arch)
      const lash = rise(size * 0.045, 0, Math.abs(down - edge)) * rise(0.05, 0.4, arch) * 0.72
      if (!lid && !lash) continue
      // A lid is round: lighter in its middle, with a fold above.
      const place = (down - upper) / Math.max(1, edge - upper)
      const light = 0.93 + 0.1 * Math.sin(Math.PI * Math.min(1, Math.max(0, place)))
      const at = (row * photo.width + column) * 3
      for (let channel = 0; channel < 3; channel++) {
        const own = result.data[at + channel]
        const skin = own + (lidColour[channel] * light - own) * lid
        result.data[at + channel] = skin + (lidColour[channel] * 0.3 - skin) * lash
      }
    }
}

function readSkin({ data, width, height }: Raster, x: number, y: number, reach: number): number[] {
  const sums = [0, 0, 0, 0]
  for (let row = Math.round(y - reach / 2); row <= y + reach / 2; row++)
    for (let column = Math.round(x - reach); column <= x + reach; column++) {
      if (row < 0 || column < 0 || row >= height || column >= width) continue
      for (let channel = 0; channel < 3; channel++)
        sums[channel] += data[(row * width + column) * 3 + channel]
      sums[3]++
    }
  return sums.slice(0, 3).map(sum => sum / Math.max(1, sums[3]))
}
