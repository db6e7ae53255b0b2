import type { Face, Photo, Seen } from '../../sight/Seen'
import { measureFace, measureTurn } from './measureFace'

/** In lengths from the eyes to the chin, upright: where the middle of a head is beside its eyes, and half its width. */
type Skull = {
  x: number
  half: number
  /** The same as the photo shows it, with all of the hair. */
  seen: number
}

/** Where hats end on a forehead, above the eyes. */
export const HAT_LINE = 0.52
/** Hair is pressed down below a hat: a head counts as no wider than this, and as no narrower. */
const HALF = { least: 0.74, most: 0.98 }
const FURTHEST = 1.5
const STEP = 0.04
/** How far the middle of a skull lies behind a face that looks aside. */
const BEHIND = 0.5

/** How wide somebody's head is where a hat sits. */
export function measureSkull({ seen }: Pick<Photo, 'seen'>, face: Face): Skull {
  const { at } = openHead(face)
  const guess = -measureTurn(face) * BEHIND
  const [left, right] = [-1, 1].map(side => {
    let reach = 0
    for (const below of [0.02, 0.1, 0.18]) {
      let x = 0
      while (x < FURTHEST && isFigure(seen, at(guess + side * x, below - HAT_LINE))) x += STEP
      reach = Math.max(reach, x)
    }
    return guess + side * Math.min(FURTHEST, reach)
  })
  const shown = (right - left) / 2
  const half = Math.min(HALF.most, Math.max(HALF.least, shown))
  // Long hair may hang on one side only.
  const middle = Math.min(guess + 0.16, Math.max(guess - 0.16, (left + right) / 2))
  return { x: middle, half, seen: shown }
}

/** Whether a place of a photo belongs to somebody. */
export function isFigure({ width, height, figure }: Seen, [x, y]: [number, number]): boolean {
  const [column, row] = [Math.round(x), Math.round(y)]
  return column >= 0 && row >= 0 && column < width && row < height && figure[row * width + column] > 0.5
}

function openHead(face: Face) {
  const { eyes, length: measured, lean } = measureFace(face)
  const length = Math.max(4, measured)
  const [cos, sin] = [Math.cos((lean * Math.PI) / 180), Math.sin((lean * Math.PI) / 180)]
  return {
    at: (x: number, y: number): [number, number] => [
      eyes[0] + (x * cos - y * sin) * length,
      eyes[1] + (x * sin + y * cos) * length,
    ],
    place: (x: number, y: number): [number, number] => {
      const [dx, dy] = [(x - eyes[0]) / length, (y - eyes[1]) / length]
      return [dx * cos + dy * sin, dy * cos - dx * sin]
    },
    length,
    eyes,
  }
}
