import { rise } from '../../sight/plane/rise'
import type { Photo, Seen } from '../../sight/Seen'
import type { Ring } from '../surfaces/lathe'
import type { Pose } from '../surfaces/Pose'
import { findLine, findSlant } from './findLine'

/** All in millimetres. Hair is pressed in from so far inside the edge of a hat, and so far below it. */
const [INSIDE, BELOW] = [14, 130]
/** What stands out further than this beside a head is an arm; it comes along. */
const FURTHEST = 88
/** How far hair stands out right below a hat, and how much further with each step down. */
const [CLOSE, SPREAD] = [5, 0.5]
/** Locks come and go: outlines are smoothed over so many steps up and down. */
const [STEP, SOFT] = [2, 7]

/** Hair comes out from under a hat close to the head and spreads further below, as if it were held there. */
export function tuckHair(photo: Photo, pose: Pose, ring: Ring): Photo {
  const { raster, seen } = photo
  const { sides, toLevel, lineAt } = findLine(pose, ring)
  const shifts = [-1, 1].map(side => measureShifts(seen, pose, { side, sides, lineAt }))
  const figure = Float32Array.from(seen.figure)
  const data = Uint8Array.from(raster.data)
  const [cos, sin] = findSlant(pose)
  for (let y = 0; y < seen.height; y++)
    for (let x = 0; x < seen.width; x++) {
      const [level, height] = toLevel(x, y)
      const index = level < 0 ? 0 : 1
      const side = index ? 1 : -1
      const out = (level - sides[index]) * side + INSIDE
      const row = Math.max(0, (lineAt(sides[index]) - height) / STEP)
      if (out <= 0 || row >= BELOW / STEP) continue
      const { kept, shift } = shifts[index](row)
      if (shift < 0.5) continue
      const moved = side * shift * Math.min(1, out / (kept + INSIDE)) ** 1.5 * pose.scale
      take(photo, x + moved * cos, y - moved * sin, { figure, data, pixel: y * seen.width + x })
    }
  return { ...photo, raster: { ...raster, data }, seen: { ...seen, figure } }
}

type Edge = { side: number; sides: number[]; lineAt: (level: number) => number }

/** How far hair may reach beside a head at each step below a hat, and how much further it does. */
function measureShifts({ width, height, figure }: Seen, pose: Pose, { side, sides, lineAt }: Edge) {
  const { x, y, scale } = pose
  const [cos, sin] = findSlant(pose)
  const start = sides[side < 0 ? 0 : 1]
  const isFigure = (level: number, high: number) => {
    const column = Math.round(x + (level * cos - high * sin) * scale)
    const row = Math.round(y - (level * sin + high * cos) * scale)
    return column >= 0 && row >= 0 && column < width && row < height && figure[row * width + column] > 0.5
  }
  const reaches = Array.from({ length: BELOW / STEP + 1 }, (_, index) => {
    const high = lineAt(start) - index * STEP
    let reach = 0
    while (reach < FURTHEST && isFigure(start + side * (reach + STEP), high)) reach += STEP
    return reach
  })
  const smooth = reaches.map((_, index) => {
    const near = reaches.slice(Math.max(0, index - SOFT), index + SOFT + 1)
    return near.reduce((sum, reach) => sum + reach, 0) / near.length
  })
  return (row: number) => {
    const index = Math.min(smooth.length - 2, Math.floor(row))
    const reach = smooth[index] + (smooth[index + 1] - smooth[index]) * Math.min(1, row - index)
    const below = row * STEP
    const held = Math.min(reach, CLOSE + below * SPREAD)
    const kept = held + (reach - held) * rise(BELOW * 0.3, BELOW, below)
    return { kept, shift: reach - kept }
  }
}

type Taken = { figure: Float32Array; data: Uint8Array; pixel: number }

/** Gives a pixel what lies at another place of the photo. */
function take({ raster, seen }: Photo, x: number, y: number, { figure, data, pixel }: Taken) {
  const { width, height } = seen
  if (x < 0 || y < 0 || x > width - 1 || y > height - 1) {
    figure[pixel] = 0
    return
  }
  const [left, top] = [Math.min(width - 2, Math.floor(x)), Math.min(height - 2, Math.floor(y))]
  const [u, v] = [x - left, y - top]
  const at = top * width + left
  const mix = (read: (place: number) => number) =>
    (read(at) * (1 - u) + read(at + 1) * u) * (1 - v) +
    (read(at + width) * (1 - u) + read(at + width + 1) * u) * v
  figure[pixel] = mix(place => seen.figure[place])
  for (let channel = 0; channel < 3; channel++)
    data[pixel * 3 + channel] = mix(place => raster.data[place * 3 + channel])
}
