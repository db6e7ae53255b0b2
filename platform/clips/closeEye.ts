import type { Raster } from '../pictures/kit/Raster'
import { middleOf } from '../sight/middleOf'
import { rise } from '../sight/plane/rise'
import type { Point } from '../sight/Seen'

/** Beyond the marks of an eye its lashes begin. */
const WIDE = 1.4
/** In widths of the eye: how much more than its marks a lid covers above and below, and where skin is bare. */
const MORE = { above: 0.15, below: 0.12 }
const BARE = { above: 0.24, below: 0.3 }
/** An eye that is open no wider than this is closed. */
const CLOSED = 0.13
/** Columns of skin that are read above and below an eye. */
const COLUMNS = 9

/** Draws a lid over an eye, in the colours of the skin around it; `share` 1 closes it. The points run around the eye. */
export function closeEye(photo: Raster, result: Raster, points: Point[], share: number) {
  if (share <= 0) return
  const [left, , , right] = points
  const [acrossX, acrossY] = [right[0] - left[0], right[1] - left[1]]
  const size = Math.max(2, Math.hypot(acrossX, acrossY))
  const [ux, uy] = [acrossX / size, acrossY / size]
  const [x0, y0] = middleOf([left, right])
  /** How far below the line between its corners something lies. */
  const depth = ([x, y]: Point) => (y - y0) * ux - (x - x0) * uy
  const top = Math.min(depth(points[1]), depth(points[2]))
  const bottom = Math.max(depth(points[4]), depth(points[5]))
  if (bottom - top < size * CLOSED) return
  const half = (size / 2) * WIDE
  const skin = Array.from({ length: COLUMNS }, (_, column) => {
    const along = (column / (COLUMNS - 1)) * 2 - 1
    const [over, under] = [top - size * BARE.above, bottom + size * BARE.below].map(down => {
      const [x, y] = [along * half * 0.8, down * (1 - along * along * 0.5)]
      return readSkin(photo, x0 + x * ux - y * uy, y0 + x * uy + y * ux, size * 0.1)
    })
    // Brows throw their shade on what lies above an eye.
    return { over: over.map((value, channel) => Math.max(value, under[channel] * 0.8)), under }
  })
  for (let row = Math.floor(y0 - size); row < y0 + size; row++)
    for (let column = Math.floor(x0 - size); column < x0 + size; column++) {
      if (row < 0 || column < 0 || row >= photo.height || column >= photo.width) continue
      const [dx, dy] = [column - x0, row - y0]
      const along = (dx * ux + dy * uy) / half
      if (Math.abs(along) >= 1) continue
      const [down, arch] = [dy * ux - dx * uy, 1 - along * along]
      // Lashes stand out at the corners, too.
      const upper = (top - size * MORE.above) * arch ** 0.6
      const lower = (bottom + size * MORE.below) * arch
      const edge = upper + (lower - upper) * share
      const soft = Math.max(1, size * 0.08)
      const lid = rise(upper - soft, upper + soft, down) * rise(edge + soft, edge, down) * rise(0, 0.3, arch)
      // Lashes lie on the edge, and a little shade below them.
      const lash = rise(size * 0.085, 0, Math.abs(down - edge + size * 0.03)) * rise(0.12, 0.6, arch) * 0.74
      if (!lid && !lash) continue
      const place = Math.min(1, Math.max(0, (down - upper) / Math.max(1, lower - upper)))
      const at = (row * photo.width + column) * 3
      const [first, part] = [((along + 1) / 2) * (COLUMNS - 1), (((along + 1) / 2) * (COLUMNS - 1)) % 1]
      const [one, next] = [skin[Math.floor(first)], skin[Math.min(COLUMNS - 1, Math.floor(first) + 1)]]
      // A lid is round: lighter in its middle.
      const light = 0.95 + 0.07 * Math.sin(Math.PI * place)
      for (let channel = 0; channel < 3; channel++) {
        const over = one.over[channel] + (next.over[channel] - one.over[channel]) * part
        const under = one.under[channel] + (next.under[channel] - one.under[channel]) * part
        const colour = (over + (under - over) * place) * light
        const own = result.data[at + channel]
        const closed = own + (colour - own) * lid
        result.data[at + channel] = closed + (colour * 0.32 - closed) * lash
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
