import { measureTurn } from '../pictures/heads/measureFace'
import type { Raster } from '../pictures/kit/Raster'
import { rise } from '../sight/plane/rise'
import type { Face, Point } from '../sight/Seen'
import { type Opening, toPhoto } from './eyes/findOpening'
import { lowerLids } from './eyes/lowerLids'
import { readBetween } from './eyes/readBetween'

/** How far one eye or both are closed and the mouth smiles, 0 to 1 each. */
export type Expression = { wink?: number; blink?: number; smile?: number }

/** Moves the skin of a photographed face: lids come down over the eyes, the corners of the mouth go up. */
export function moveFace(photo: Raster, face: Face, { wink = 0, blink = 0, smile = 0 }: Expression): Raster {
  const { points } = face
  const turn = measureTurn(face)
  let winker: { eye: Opening; side: -1 | 1 } | undefined
  const result = lowerLids(photo, face, eyes => {
    // Whoever looks aside winks with the eye that one sees well.
    const best = turn > 0.15 ? 0 : 1
    const isClear = eyes[best] && !(face.hasGlasses && isMirrored(photo, eyes[best]))
    const winking = isClear || !eyes[1 - best] ? best : 1 - best
    const eye = eyes[winking]
    if (wink > 0 && eye) winker = { eye, side: winking ? 1 : -1 }
    // Where glasses mirror something before one eye, the other doesn't close alone.
    const both = face.hasGlasses && eyes.some(eye => !eye) ? 0 : blink
    return [0, 1].map(index => (index === winking ? Math.max(wink, both) : both))
  })
  if (winker) squeeze(result, winker.eye, wink, face.hasGlasses)
  const size = Math.max(
    ...[points.slice(36, 42), points.slice(42, 48)].map(([left, , , right]) =>
      Math.hypot(right[0] - left[0], right[1] - left[1]),
    ),
  )
  if (smile > 0)
    for (const [corner, side] of [
      [points[48], -1],
      [points[54], 1],
    ] as const) {
      // Whoever winks smiles more with that side.
      const share = winker ? smile * (side === winker.side ? 1.75 : 1) : smile
      const far = size * 1.1
      const source = { ...result, data: Uint8Array.from(result.data) }
      bend(
        source,
        result,
        { left: corner[0] - far, right: corner[0] + far, top: corner[1] - far, bottom: corner[1] + far },
        (x, y) => {
          const near = rise(1, 0, Math.hypot(x - corner[0], y - corner[1]) / far) * share
          return [x - side * near * size * 0.09, y + near * size * 0.16]
        },
      )
    }
  return result
}

/** What coated glasses mirror is greener than skin by this much; a lid below that would not be seen. */
const [GREEN, HIDDEN] = [12, 0.12]

function isMirrored(photo: Raster, eye: Opening): boolean {
  const places = [-0.7, -0.4, -0.1, 0.2, 0.5, 0.8].flatMap(along =>
    [-0.3, -0.1, 0.1, 0.3].map(down =>
      readBetween(photo, ...toPhoto(eye, along * eye.half, down * eye.half * 1.4)),
    ),
  )
  return places.filter(([red, green]) => green > red + GREEN).length > places.length * HIDDEN
}

/** How far a cheek and a brow are from the eye between them, how far around that they move, and how far, in widths of the eye. */
const CHEEK = { below: 1.05, around: 1.15, lift: 0.19 }
const BROW = { below: -0.62, around: 0.85, lift: -0.1 }

/** Nobody winks with a lid alone: the cheek comes up, and the brow down. No frame of glasses is bent. */
function squeeze(result: Raster, eye: Opening, wink: number, hasGlasses: boolean) {
  const size = eye.half * 2
  for (const { below, around, lift } of hasGlasses
    ? [{ ...CHEEK, below: 1.35, around: 0.85 }]
    : [CHEEK, BROW]) {
    const [x, y] = toPhoto(eye, 0, below * size)
    const far = around * size
    const source = { ...result, data: Uint8Array.from(result.data) }
    bend(source, result, { left: x - far, right: x + far, top: y - far, bottom: y + far }, (column, row) => {
      const near = rise(1, 0, Math.hypot(column - x, row - y) / far) * wink * lift * size
      return [column - eye.way[1] * near, row + eye.way[0] * near]
    })
  }
}

type Area = { left: number; right: number; top: number; bottom: number }

/** Takes each pixel of an area from where `find` says. */
function bend(
  from: Raster,
  to: Raster,
  { left, right, top, bottom }: Area,
  find: (x: number, y: number) => Point,
) {
  const { width, height } = from
  for (let y = Math.max(0, Math.floor(top)); y < Math.min(height, bottom); y++) {
    for (let x = Math.max(0, Math.floor(left)); x < Math.min(width, right); x++) {
      const [column, row] = find(x, y)
      if (column === x && row === y) continue
      to.data.set(readBetween(from, column, row), (y * to.width + x) * 3)
    }
  }
}
