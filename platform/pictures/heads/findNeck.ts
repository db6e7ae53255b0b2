import { toColour } from '../../sight/colourGroups'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Box, Face, Photo } from '../../sight/Seen'
import type { HairField } from './findHair'
import { measureFace, measureTurn } from './measureFace'

/** Where a neck goes down: its middle, and half its width. */
export type Neck = { x: number; half: number }

/** Rows below the chin and columns around it in which skin is the neck's, in lengths from the eyes to the chin. */
const ROWS = { from: 0.1, to: 0.42 }
const ASIDE = 0.95
const STEPS = 24
const LEAST_SEEN = 0.12
const USUAL_HALF = 0.4
/** How far the neck of a turned head lies behind the middle of its face. */
const BEHIND = 0.42

/** Heads turn and lean, necks stay where they are: under the ear of somebody who looks aside. */
export function findNeck({ raster, seen }: Photo, face: Face, hair: HairField): Neck {
  const { chin, length } = measureFace(face)
  const guess = (face.points[0][0] + face.points[16][0]) / 2 - measureTurn(face) * BEHIND * length
  let [sum, count] = [0, 0]
  for (let row = 0; row < STEPS; row++) {
    const y = Math.round(chin[1] + (ROWS.from + ((ROWS.to - ROWS.from) * row) / STEPS) * length)
    for (let column = 0; column < STEPS; column++) {
      const x = Math.round(guess + ((column + 0.5) / STEPS - 0.5) * 2 * ASIDE * length)
      if (x < 0 || y < 0 || x >= seen.width || y >= seen.height) continue
      const pixel = y * seen.width + x
      if (seen.figure[pixel] < 0.6 || hair.at(...hair.place(x, y)) > 0.4) continue
      if (!hair.isBare(toColour(raster.data, pixel * 3))) continue
      sum += x
      count++
    }
  }
  const share = count / STEPS ** 2
  if (share < LEAST_SEEN) return { x: guess, half: USUAL_HALF * length }
  return { x: (sum / count + guess) / 2, half: Math.min(0.55, Math.max(0.34, share * ASIDE * 1.1)) * length }
}

/** How far down a neck is cut out, below the chin: the new collar begins higher. */
const LOWEST = 0.55

/** The skin between jaw and collar; `box` is the part of the photo that is looked at. */
export function shapeNeck(
  { raster, seen }: Photo,
  face: Face,
  { hair, neck }: { hair: HairField; neck: Neck },
  box: Box,
): Float32Array {
  const { chin, length } = measureFace(face)
  const shape = new Float32Array(box.width * box.height)
  const top = Math.max(0, Math.round(chin[1] - length * 0.6 - box.y))
  const end = Math.min(box.height, Math.round(chin[1] + length * LOWEST - box.y))
  for (let row = top; row < end; row++) {
    for (let column = 0; column < box.width; column++) {
      const aside = Math.abs(column + box.x - neck.x) / neck.half
      const pixel = (row + box.y) * seen.width + column + box.x
      if (aside > 1.2 || !hair.isBare(toColour(raster.data, pixel * 3))) continue
      shape[row * box.width + column] = seen.figure[pixel] * rise(1.2, 1, aside)
    }
  }
  return blurPlane(shape, box.width, Math.max(1, Math.round(length / 50)))
}
