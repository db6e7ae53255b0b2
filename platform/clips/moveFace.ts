import { measureTurn } from '../pictures/heads/measureFace'
import type { Raster } from '../pictures/kit/Raster'
import { rise } from '../sight/plane/rise'
import type { Face, Point } from '../sight/Seen'
import { lowerLids } from './eyes/lowerLids'
import { readBetween } from './eyes/readBetween'

/** How far one eye or both are closed and the mouth smiles, 0 to 1 each. */
export type Expression = { wink?: number; blink?: number; smile?: number }

/** Moves the skin of a photographed face: lids come down over the eyes, the corners of the mouth go up. */
export function moveFace(photo: Raster, face: Face, { wink = 0, blink = 0, smile = 0 }: Expression): Raster {
  const { points } = face
  const turn = measureTurn(face)
  const result = lowerLids(photo, face, eyes => {
    // Whoever looks aside winks with the eye that one sees well.
    const best = turn > 0.15 ? 0 : 1
    const winking = eyes[best] ? best : 1 - best
    // Where glasses mirror something before one eye, the other doesn't close alone.
    const both = face.hasGlasses && eyes.some(eye => !eye) ? 0 : blink
    return [0, 1].map(index => (index === winking ? Math.max(wink, both) : both))
  })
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
      const far = size * 1.1
      const source = { ...result, data: Uint8Array.from(result.data) }
      bend(
        source,
        result,
        { left: corner[0] - far, right: corner[0] + far, top: corner[1] - far, bottom: corner[1] + far },
        (x, y) => {
          const near = rise(1, 0, Math.hypot(x - corner[0], y - corner[1]) / far) * smile
          return [x - side * near * size * 0.09, y + near * size * 0.16]
        },
      )
    }
  return result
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
