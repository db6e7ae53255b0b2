import { measureTurn } from '../pictures/heads/measureFace'
import type { Raster } from '../pictures/kit/Raster'
import { rise } from '../sight/plane/rise'
import type { Face, Point } from '../sight/Seen'
import { closeEye } from './closeEye'

/** How far one eye or both are closed and the mouth smiles, 0 to 1 each. */
export type Expression = { wink?: number; blink?: number; smile?: number }

/** Moves the skin of a photographed face: lids come down over the eyes, the corners of the mouth go up. */
export function moveFace(photo: Raster, face: Face, { wink = 0, blink = 0, smile = 0 }: Expression): Raster {
  const { points } = face
  const result = { ...photo, data: Uint8Array.from(photo.data) }
  const eyes = [points.slice(36, 42), points.slice(42, 48)]
  const sizes = eyes.map(eye => Math.hypot(eye[3][0] - eye[0][0], eye[3][1] - eye[0][1]))
  const size = Math.max(...sizes)
  // Whoever looks aside winks with the eye that one sees well.
  const near = measureTurn(face) > 0.15 ? 0 : 1
  for (const [index, eye] of eyes.entries())
    closeEye(photo, result, { points: eye, hair: face.hair }, index === near ? Math.max(wink, blink) : blink)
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
  const { width, height, data } = from
  for (let y = Math.max(0, Math.floor(top)); y < Math.min(height, bottom); y++) {
    for (let x = Math.max(0, Math.floor(left)); x < Math.min(width, right); x++) {
      const [column, row] = find(x, y)
      if (column === x && row === y) continue
      const [x0, y0] = [
        Math.min(width - 2, Math.max(0, Math.floor(column))),
        Math.min(height - 2, Math.max(0, Math.floor(row))),
      ]
      const [u, v] = [Math.min(1, Math.max(0, column - x0)), Math.min(1, Math.max(0, row - y0))]
      for (let channel = 0; channel < 3; channel++) {
        const at = (y0 * width + x0) * 3 + channel
        const upper = data[at] * (1 - u) + data[at + 3] * u
        const lower = data[at + width * 3] * (1 - u) + data[at + width * 3 + 3] * u
        to.data[(y * width + x) * 3 + channel] = upper * (1 - v) + lower * v
      }
    }
  }
}
