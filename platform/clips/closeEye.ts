import { channelsOf } from '../pictures/kit/colours'
import type { Raster } from '../pictures/kit/Raster'
import { middleOf } from '../sight/middleOf'
import { rise } from '../sight/plane/rise'
import type { Point } from '../sight/Seen'
import { readRim } from './readRim'

/** Beyond the marks of an eye its lashes begin. */
const WIDE = 1.36
/** In widths of the eye: how much more than its marks a lid covers above and below. */
const MORE = { above: 0.15, below: 0.16 }
/** Lashes of a closed eye lie this far above the lower end of what is covered, in the same widths. */
const REST = 0.13
/** An eye that is open no wider than this is closed. */
const CLOSED = 0.13
/** How much darker a lid is in its crease, at its corners and where it turns under, and lighter in its middle. */
const [CREASE, CORNERS, UNDER, MIDDLE] = [0.1, 0.03, 0.06, 0.1]
/** Lashes are darker than hair and skin; how many there are, how many pixels apart, how long in widths of the eye, how far they lean outwards. */
const LASHES = { dark: 0.26, count: 17, apart: 4, length: 0.13, lean: 0.5 }

/**
 * Draws a lid over an eye; `share` 1 closes it. It goes on from the skin around the eye, with its light and its grain,
 * and ends in lashes. The points run around the eye.
 */
export function closeEye(
  photo: Raster,
  result: Raster,
  eye: { points: Point[]; hair: string },
  share: number,
) {
  if (share <= 0) return
  const { points } = eye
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
  const [above, below] = [top - size * MORE.above, bottom + size * MORE.below]
  const toPhoto = (along: number, down: number): Point => [
    x0 + along * ux - down * uy,
    y0 + along * uy + down * ux,
  ]
  const skinAt = readRim(photo, { half, above, below, size, toPhoto })
  const hair = channelsOf(eye.hair)
  for (let row = Math.floor(y0 - size); row < y0 + size; row++)
    for (let column = Math.floor(x0 - size); column < x0 + size; column++) {
      if (row < 0 || column < 0 || row >= photo.height || column >= photo.width) continue
      const [dx, dy] = [column - x0, row - y0]
      const [across, down] = [dx * ux + dy * uy, dy * ux - dx * uy]
      const along = across / half
      if (Math.abs(along) >= 1) continue
      const arch = 1 - along * along
      // Lashes stand out at the corners, too.
      const upper = above * arch ** 0.6
      const lower = below * arch ** 0.8
      const edge = upper + (lower - size * REST * arch - upper) * share
      const soft = size * 0.07
      // The lower lid covers what is left of an eye once it is closed.
      const end = share < 1 ? rise(edge + 1, edge - 1, down) : rise(lower + soft, lower - soft, down)
      const lid = rise(upper - soft, upper + soft, down) * end * rise(0, 0.25, arch)
      const lash = drawLashes({ along, below: (down - edge) / size, arch, size }) * rise(0, 0.4, share)
      if (!lid && !lash) continue
      const place = Math.min(1, Math.max(0, (down - upper) / Math.max(1, edge - upper)))
      const light =
        1 +
        MIDDLE * Math.sin(Math.PI * place) * arch -
        CREASE * Math.exp(-(((place - 0.16) / 0.07) ** 2)) * rise(0.1, 0.6, arch) -
        CORNERS * (1 - arch) -
        UNDER * rise(0.75, 1, place) * (down > edge ? 0 : 1)
      const skin = skinAt(column, row)
      const at = (row * photo.width + column) * 3
      for (let channel = 0; channel < 3; channel++) {
        const own = result.data[at + channel]
        const closed = own + (skin[channel] * light - own) * lid
        const dark = ((hair[channel] + skin[channel]) / 2) * LASHES.dark
        result.data[at + channel] = Math.min(255, Math.max(0, closed + (dark - closed) * lash))
      }
    }
}

type Place = { along: number; below: number; arch: number; size: number }

/** How much of a lash there is at a place, which lies so far below the edge of a lid. */
function drawLashes({ along, below, arch, size }: Place): number {
  // Most are at the outer corner; a small eye has no thinner ones.
  const line = rise(Math.max(0.044, 1.8 / size), 0.008, Math.abs(below)) * rise(0.04, 0.45, arch) * 0.72
  if (below <= 0 || below > LASHES.length) return line
  // They don't stand in line like the teeth of a comb.
  const strand =
    (along + Math.sin(along * 23) * 0.012 - below * LASHES.lean * Math.sign(along) * Math.abs(along) * 2) *
    LASHES.count
  const [number, apart] = [Math.round(strand), Math.abs(strand - Math.round(strand))]
  // No two are as long.
  const length = LASHES.length * (0.62 + 0.38 * Math.abs(Math.sin(number * 7.3)))
  const tip = below / length
  const hair = tip < 1 ? rise(0.42 * (1 - tip * 0.6), 0.1, apart) * (1 - tip) * rise(0.1, 0.5, arch) * 0.5 : 0
  return Math.max(line, hair)
}
