import { cutSheet, findBounds } from '../../pictures/guests/cutSheet'
import { keepPiece } from '../../pictures/heads/cutHead'
import { findHair } from '../../pictures/heads/findHair'
import { findHat } from '../../pictures/heads/findHat'
import { guessHair, SHORT } from '../../pictures/heads/guessHair'
import { measureFace, measureTurn } from '../../pictures/heads/measureFace'
import { shapeHead } from '../../pictures/heads/shapeHead'
import type { Sheet } from '../../pictures/kit/Pen'
import type { Raster } from '../../pictures/kit/Raster'
import { toColour } from '../../sight/colourGroups'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Box, Face, Photo } from '../../sight/Seen'

/** Whoever looks further aside than this shows the neck. */
const ASIDE = 0.3
/** How far a head with its hair reaches beside and below the eyes, in lengths from there to the chin. */
const EGG = { beside: 1.22, above: 1.6, below: 1.42 }
const HAT = { beside: 2.4, above: 2.4, below: 0 }
/** Further beside a head there are only arms, and from here on down there may be a collar. */
const [ARMS, COLLAR] = [1.95, 0.8]
/** How much less of a neck shows where no hair hides a collar. */
const COLLARED = 0.2
/** Dark hair before a dark wall has corners that no head has. */
const DOME = { wide: 1.16, tall: 1.66, bow: 2.5 }
/** How far the middle of a head lies behind the eyes of somebody who looks aside. */
const BEHIND = 0.42
/** How wide the bends are that scissors take, in parts of the photo's width. */
const BEND = 0.016

/**
 * The head of somebody who is alone in a trimmed photo, as one cuts it out by hand: along the jaw if the hair is short,
 * and else in one curve around hair and neck.
 */
export async function cutForPaper({ raster, seen }: Photo, face: Face): Promise<{ sheet: Sheet; box: Box }> {
  const { width, height, figure } = seen
  const hair = findHair({ raster, seen }, face)
  const turn = measureTurn(face)
  const isShort = SHORT.includes(guessHair(hair, face))
  const isNeat = isShort && Math.abs(turn) < ASIDE
  const hasHat = isNeat && findHat({ raster, seen }, face) !== undefined
  const isRaised =
    !isNeat &&
    figure.some((value, pixel) => {
      if (value < 0.5) return false
      const [x, y] = hair.place(pixel % width, Math.floor(pixel / width))
      return y < 0 && Math.abs(x) > ARMS
    })
  const shape = isNeat
    ? shapeHead(seen, face, hair, { x: 0, y: 0, width, height }).map((value, pixel) => {
        const [x, y] = hair.place(pixel % width, Math.floor(pixel / width))
        if (!value || y > 0 || hasHat) return value
        return (
          value * rise(1.02, 0.97, Math.abs(x / DOME.wide) ** DOME.bow + Math.abs(y / DOME.tall) ** DOME.bow)
        )
      })
    : figure.map((value, pixel) => {
        if (!value) return 0
        const [x, y] = hair.place(pixel % width, Math.floor(pixel / width))
        if (y > COLLAR && hair.isWorn(toColour(raster.data, pixel * 3))) return 0
        const { beside, above, below } = y < 0 && !isRaised ? HAT : EGG
        const down = y / (y < 0 ? above : below - (isShort ? COLLARED : 0))
        return value * rise(1.02, 0.97, Math.hypot((x + turn * BEHIND) / beside, down))
      })
  const { eyes, chin } = measureFace(face)
  keepPiece(shape, width, [(eyes[0] + chin[0]) / 2, (eyes[1] + chin[1]) / 2])
  return followScissors({ raster, seen: { ...seen, figure: shape } })
}

/** A shape without the bends that are too narrow for scissors. */
export async function followScissors({ raster, seen }: Photo): Promise<{ sheet: Sheet; box: Box }> {
  const { width, figure, fine } = seen
  const near = blurPlane(figure, width, Math.max(1, Math.round(width * BEND)))
  const whole = near.map(value => rise(0.4, 0.56, value))
  const box = findBounds(whole, width, 2)
  return { sheet: await cutSheet(fillGaps(raster, figure), whole, fine, box), box }
}

/** What scissors take along between curls has the colours of these. */
function fillGaps({ data, width, height }: Raster, shape: Float32Array): Raster {
  const solid = shape.map(value => rise(0.86, 1, value))
  const radius = Math.round(width * BEND * 1.6)
  const weights = blurPlane(solid, width, radius)
  const result = Uint8Array.from(data)
  for (const channel of [0, 1, 2]) {
    const inner = blurPlane(
      solid.map((value, pixel) => value * data[pixel * 3 + channel]),
      width,
      radius,
    )
    for (let pixel = 0; pixel < solid.length; pixel++) {
      if (solid[pixel] >= 1 || weights[pixel] < 0.004) continue
      const at = pixel * 3 + channel
      result[at] += (inner[pixel] / weights[pixel] - data[at]) * (1 - solid[pixel])
    }
  }
  return { data: result, width, height }
}
