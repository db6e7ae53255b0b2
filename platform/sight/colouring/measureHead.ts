import { measureTurn } from '../../pictures/guests/measureFace'
import { fillShape, traceFace } from '../fillShape'
import { rise } from '../plane/rise'
import type { Face, Point } from '../Seen'

export type Head = ReturnType<typeof measureHead>

export function measureHead(face: Face, width: number, figure: Float32Array) {
  const { points, box } = face
  const side = Math.hypot(points[16][0] - points[0][0], points[16][1] - points[0][1])
  const turn = measureTurn(face)
  const [x0, y0] = [box.x + box.width / 2, box.y + box.height / 2]
  const place = (pixel: number): Point => {
    const x = pixel % width
    return [(x - x0) / side, ((pixel - x) / width - y0) / side]
  }
  // The far side of a profile is guessed, and may lie beside the nose.
  const outline = fillShape(traceFace(points), { width, height: figure.length / width }, side / 50).map(
    (value, pixel) => value * figure[pixel],
  )
  const mouth = fillShape(points.slice(48, 60), { width, height: figure.length / width }, side / 30)
  return {
    side,
    isMouth: (pixel: number) => mouth[pixel] > 0.1,
    place,
    outline,
    /** From the middle of a head, 1 at its edge. Ears and neck of somebody who looks aside lie behind the face. */
    away: (pixel: number) => {
      const [x, y] = place(pixel)
      return Math.hypot((x + turn * 0.2) / 0.78, (y + 0.1) / 1.05)
    },
    below: (pixel: number) => rise(-0.25, 0.1, (Math.floor(pixel / width) - points[8][1]) / box.height),
    behind: (pixel: number) => place(pixel)[0] + turn * 0.4,
    skinLight: (light: Float32Array) => {
      const tones = light.filter((_, pixel) => pixel % 5 === 0 && outline[pixel] > 0.9).sort()
      return tones[tones.length >> 1] ?? 0.6
    },
  }
}
