import { toColour } from '../../sight/colourGroups'
import { fillShape, traceFace } from '../../sight/fillShape'
import type { Face, Photo, Seen } from '../../sight/Seen'
import { findHat } from './findHat'
import { measureFace, measureTurn } from './measureFace'
import { partPeople } from './partPeople'

/** In lengths from the eyes to the chin, upright: where the middle of a head is beside its eyes, and half its width. */
type Skull = { x: number; half: number }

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
  const half = Math.min(HALF.most, Math.max(HALF.least, (right - left) / 2))
  // Long hair may hang on one side only.
  const middle = Math.min(guess + 0.16, Math.max(guess - 0.16, (left + right) / 2))
  return { x: middle, half }
}

function isFigure({ width, height, figure }: Seen, [x, y]: [number, number]): boolean {
  const [column, row] = [Math.round(x), Math.round(y)]
  return column >= 0 && row >= 0 && column < width && row < height && figure[row * width + column] > 0.5
}

function openHead(face: Face) {
  const { eyes, chin, lean } = measureFace(face)
  const length = Math.max(4, Math.hypot(chin[0] - eyes[0], chin[1] - eyes[1]))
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

/** How much lower a hat sits on whoever has one on already. */
const PULLED = 0.24
/** Where an old hat shows below the new one: beside the skull's middle in halves of its width, and below the eyes. */
const OLD_HAT = { to: 1.6, below: 0.3 }

/** Under a hat nothing shows of the hair above its brim. What is left of an old hat below it becomes hair. */
export function tuckHair(photo: Photo): Photo {
  const { raster, seen } = photo
  const figure = Float32Array.from(seen.figure)
  const data = Uint8Array.from(raster.data)
  const shares = seen.faces.length > 1 ? partPeople(seen, seen.faces) : []
  for (const [index, face] of seen.faces.entries()) {
    const { place, length, eyes } = openHead(face)
    const skull = measureSkull(photo, face)
    const hat = findHat(photo, face)
    const skin = hat && fillShape(traceFace(face.points), raster, length / 40)
    const line = (hat ? PULLED : 0) - HAT_LINE - 0.08
    const [reach, top] = [length * 2.1, length * 2.6]
    for (let y = Math.max(0, Math.round(eyes[1] - top)); y < Math.min(seen.height, eyes[1] + length); y++)
      for (let x = Math.max(0, Math.round(eyes[0] - reach)); x < Math.min(seen.width, eyes[0] + reach); x++) {
        const [across, down] = place(x, y)
        const away = Math.abs(across - skull.x) / skull.half
        const aside = Math.max(0, away - 0.8)
        // Beside the head it comes out from under the brim in a curve.
        const hidden = (line + aside * 0.55 - down) / 0.05
        const pixel = y * seen.width + x
        if (hidden > 0 && aside < (hat ? 0.4 : 1.4))
          figure[pixel] *= 1 - Math.min(1, hidden) * (shares[index]?.[pixel] ?? 1)
        else if (hat && away < OLD_HAT.to && down < OLD_HAT.below && !skin?.[pixel]) {
          const colour = toColour(raster.data, pixel * 3)
          if (hat.isHat(colour)) data.fill(hat.hair[0] * (0.6 + colour[0] / 400), pixel * 3, pixel * 3 + 3)
        }
      }
  }
  return { raster: { ...raster, data }, seen: { ...seen, figure } }
}
