import { cropPhoto } from '../../sight/cropPhoto'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { findBounds } from '../guests/cutSheet'
import type { Body } from './takeBody'

/** How far apart the highest places of a collar are, in lengths from the eyes to the chin of who wears it. */
const COLLAR = 1.3
/** So much deeper it is between them, in such lengths, and so much wider shoulders are than a collar. */
const [OPEN, SHOULDERS] = [0.12, 2.1]
/** How far above a collar the chin is, and how far down one sees the chest: empty sleeves stay outside. */
const [ABOVE, CHEST] = [0.02, 2.1]
/** How steeply a neck rises inside it, and how soft the edge of the collar is. */
const [SLOPE, RIM] = [0.7, 0.03]
/** Room for a head with a hat. */
const AIR = 3.4

/** A garment that lies flat or hangs, as if somebody stood in it; nothing if it has no collar that is open. */
export async function takeGarment(shown: Photo, length: number): Promise<Body | undefined> {
  const collar = findCollar(shown)
  if (!collar) return undefined
  const { left, right, top, own } = collar
  const chin = top - ABOVE * own
  const { width } = shown.seen
  const part = { x: 0, y: Math.round(chin - AIR * own), width, height: Math.round((AIR + CHEST) * own) }
  const scale = length / own
  const near = await cropPhoto(shown, part, Math.round(width * scale), Math.round(part.height * scale))
  // Its outline still has the colour of the table.
  const figure = near.seen.figure.map(value => rise(0.55, 0.95, value))
  // Inside a collar one sees the neck, which rises from its sides.
  const whole = figure.map((value, pixel) => {
    const [x, y] = [(pixel % near.seen.width) / scale, pixel / near.seen.width / scale + part.y]
    const inside = Math.min(x - left, right - x) / own + RIM
    return inside > 0 && (y - top) / own > -SLOPE * inside ? 1 : value
  })
  return {
    photo: { ...near, seen: { ...near.seen, figure } },
    skin: new Float32Array(figure.length),
    whole,
    tone: [255, 255, 255],
    neck: { x: ((left + right) / 2) * scale, half: 0.42 * length },
    chin: (chin - part.y) * scale,
  }
}

/** The highest places of a collar on both sides, how high they are, and the length of a face above it. */
function findCollar({ seen }: Photo): { left: number; right: number; top: number; own: number } | undefined {
  const { width, height, figure } = seen
  const box = findBounds(figure, width)
  if (box.width < 1 || box.height < 1) return undefined
  const topOf = (x: number) => {
    let y = box.y
    while (y < height && figure[y * width + Math.round(x)] < 0.5) y++
    return y
  }
  const center = box.x + box.width / 2
  const findPeak = (side: number) => {
    let best = center
    for (let x = center; Math.abs(x - center) < box.width * 0.3; x += side)
      if (topOf(x) < topOf(best)) best = x
    return best
  }
  const [left, right] = [-1, 1].map(findPeak)
  const own = (right - left) / COLLAR
  const top = (topOf(left) + topOf(right)) / 2
  if (own < 20 || topOf((left + right) / 2) - top < OPEN * own) return undefined
  const row = Math.round(top + own * 0.8) * width
  const across = figure.subarray(row, row + width).filter(value => value > 0.5).length
  const isWhole = top + (CHEST - ABOVE) * own < box.y + box.height
  return isWhole && across > (right - left) * SHOULDERS ? { left, right, top, own } : undefined
}
