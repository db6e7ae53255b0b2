import type { Raster } from '../../pictures/kit/Raster'
import type { Colour } from '../colourGroups'
import { cutPlane } from '../cutRaster'
import { lookTwice, SQUARE } from '../findPeople'
import { runNet } from '../nets/runNet'
import { openNet } from '../openNet'
import { resizePlane, type Size } from '../plane/resizePlane'
import { rise } from '../plane/rise'
import type { Box } from '../Seen'
import { findBarriers } from './findBarriers'

export type Frame = Box & { isAnimal?: boolean; isPerson?: boolean; kind?: number; parts?: Box[] }

/** Around a thing, so much of its frame is looked at, too. */
const MARGIN = 0.08
/** Colours that change by more than this on the way in from outside lead to another thing. */
const MOST_CALM = 0.34

/**
 * How likely each place belongs to the thing: in the middle of its frame, behind a change of colour, and where the net
 * for people sees somebody. 0 is for what lies outside.
 */
export async function guessThing(
  photo: Raster,
  frame: Frame,
  colours: Colour[],
  width: number,
  figure?: Float32Array,
): Promise<Float32Array> {
  const [right, bottom] = [frame.x + frame.width, frame.y + frame.height]
  const x = Math.max(0, Math.floor(frame.x - frame.width * MARGIN))
  const y = Math.max(0, Math.floor(frame.y - frame.height * MARGIN))
  const part = {
    x,
    y,
    width: Math.min(photo.width, Math.ceil(right + frame.width * MARGIN)) - x,
    height: Math.min(photo.height, Math.ceil(bottom + frame.height * MARGIN)) - y,
  }
  const { steps, weights } = openNet('people')
  const close = await lookTwice(photo, part, square => runNet(square, steps, weights))
  const seen = figure ? agree(close, cutPlane(figure, photo, part), part) : close
  // Where it sees next to nothing, it doesn't know such things.
  const trust = rise(0.12, 0.32, seen.reduce((sum, value) => sum + (value > 0.5 ? 1 : 0), 0) / seen.length)
  const step = photo.width / width
  const isWhole = part.width * part.height > photo.width * photo.height * 0.97
  const isOutside = (column: number, row: number) =>
    column * step < part.x ||
    row * step < part.y ||
    column * step >= part.x + part.width ||
    row * step >= part.y + part.height
  const barriers = findBarriers(
    colours,
    width,
    place => (isWhole ? !place.x || !place.y || place.x === width - 1 : isOutside(place.x, place.y)),
    frame.kind === CHAIR ? LEAP : 1,
  )
  const within = barriers.filter((_, pixel) => !isOutside(pixel % width, Math.floor(pixel / width)))
  const calm = Math.min(MOST_CALM, split(within))
  const hasWheels = CYCLES.includes(frame.kind ?? -1) && frame.width > frame.height * 1.1
  const parts = frame.kind === CHAIR && frame.parts ? frame.parts : [frame]
  return barriers.map((barrier, pixel) => {
    const [column, row] = [pixel % width, Math.floor(pixel / width)]
    if (isOutside(column, row)) return 0
    const inside = hasWheels
      ? guessWheels(frame, (column + 0.5) * step, (row + 0.5) * step)
      : Math.max(...parts.map(part => guessInside(part, (column + 0.5) * step, (row + 0.5) * step)))
    const left = Math.floor(((column * step - part.x) / part.width) * SQUARE.width)
    const top = Math.floor(((row * step - part.y) / part.height) * SQUARE.height)
    const somebody = seen[top * SQUARE.width + left] - 0.45
    // Of things it may see a part only.
    const word = somebody > 0 || frame.isAnimal ? 0.9 : 0.35
    const value =
      inside +
      Math.max(findLeast(parts, (row + 0.5) * step), barrier - calm) *
        (hasWheels ? 0.8 : 1.8) *
        (1 - trust * 0.7) +
      somebody * word * trust
    return Math.min(0.95, Math.max(0.05, value))
  })
}

/** From further away the net sees less, but knows better what is grass. */
function agree(close: Float32Array, far: Float32Array, part: Size): Float32Array {
  const again = resizePlane(far, part, SQUARE)
  const sum = (plane: Float32Array) => plane.reduce((all, value) => all + value, 0)
  const common = sum(close.map((value, at) => Math.min(value, again[at])))
  return common < LEAST_COMMON * sum(close) ? close : close.map((value, at) => Math.sqrt(value * again[at]))
}

const LEAST_COMMON = 0.5

/** The middle of a box belongs to the thing rather than its corners. */
function guessInside({ x, y, width, height }: Box, column: number, row: number): number {
  const [across, down] = [Math.abs(((column - x) / width) * 2 - 1), Math.abs(((row - y) / height) * 2 - 1)]
  return Math.max(0.06, 0.71 - 0.41 * Math.max(across, down) ** 2 - 0.19 * across * down)
}

const CHAIR = 56
/** The floor goes on behind the legs of a chair. */
const LEAP = 4
/** Backs of chairs are as smooth as the wall behind them; below one looks through between the legs. */
function findLeast(parts: Box[], row: number): number {
  if (parts.length < 2) return -1
  const [{ y, height }] = parts
  return row < y + height / 2 ? 0.12 : 0
}

/** Bicycles and motorbikes. */
export const CYCLES = [1, 3]

/** Seen from the side they have a wheel in each lower corner, and the rest lies above and between. */
function guessWheels({ x, y, width, height }: Frame, column: number, row: number): number {
  const radius = Math.min(height * 0.29, width * 0.2)
  const away = Math.min(
    ...[x + radius, x + width - radius].map(middle => Math.hypot(column - middle, row - y - height + radius)),
  )
  if (away < radius) return 0.86
  const [across, down] = [Math.abs(((column - x) / width) * 2 - 1), (row - y) / height]
  return down > 0.86 ? 0.25 : Math.max(0.1, 0.78 - 0.45 * across ** 2 - 0.9 * Math.max(0, 0.45 - down))
}

/** The value that parts a plane best into two groups. */
function split(plane: Float32Array): number {
  const counts = new Float64Array(64)
  for (const value of plane) counts[Math.min(63, Math.floor(value * 64))]++
  const total = plane.length
  const all = counts.reduce((sum, count, index) => sum + count * index, 0)
  let [below, sum, best, cut] = [0, 0, 0, 32]
  for (let index = 0; index < 63; index++) {
    below += counts[index]
    sum += counts[index] * index
    if (!below || below === total) continue
    const gap = sum / below - (all - sum) / (total - below)
    const worth = below * (total - below) * gap * gap
    if (worth > best) [best, cut] = [worth, index + 1]
  }
  return cut / 64
}
