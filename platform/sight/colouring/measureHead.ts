import { measureTurn } from '../../pictures/heads/measureFace'
import { fillShape, traceFace } from '../fillShape'
import { rise } from '../plane/rise'
import type { Face, Point } from '../Seen'

export type Head = ReturnType<typeof measureHead>

export function measureHead(face: Pick<Face, 'box' | 'points'>, width: number, figure: Float32Array) {
  const { points, box } = face
  const side = Math.hypot(points[16][0] - points[0][0], points[16][1] - points[0][1])
  const turn = measureTurn(face)
  const [x0, y0] = [box.x + box.width / 2, box.y + box.height / 2]
  const place = (pixel: number): Point => {
    const x = pixel % width
    return [(x - x0) / side, ((pixel - x) / width - y0) / side]
  }
  // The far side of a profile is guessed, and may lie beside the nose.
  const shape = fillShape(traceFace(points), { width, height: figure.length / width }, side / 50)
  const outline = shape.map((value, pixel) => value * figure[pixel])
  const sum = (plane: Float32Array) => plane.reduce((total, value) => total + value, 0)
  const mouth = fillShape(points.slice(48, 60), { width, height: figure.length / width }, side / 30)
  return {
    side,
    isMouth: (pixel: number) => mouth[pixel] > 0.1,
    place,
    outline,
    /** Whether a pixel lies on the throat: below the chin, as the face is turned. */
    isThroat: (pixel: number) => {
      const [chin, bridge] = [points[8], points[27]]
      const length = Math.hypot(chin[0] - bridge[0], chin[1] - bridge[1]) || 1
      const [right, below] = [(chin[0] - bridge[0]) / length, (chin[1] - bridge[1]) / length]
      const [x, y] = [(pixel % width) - chin[0], Math.floor(pixel / width) - chin[1]]
      const down = (x * right + y * below) / side
      return down > 0.04 && down < 0.26 && Math.abs(x * below - y * right) < side * 0.24
    },
    /** How much of the face belongs to the figure. */
    cover: sum(outline) / Math.max(1, sum(shape)),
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
