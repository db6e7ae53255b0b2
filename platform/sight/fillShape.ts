import { blurPlane } from './plane/blurPlane'
import type { Size } from './plane/resizePlane'
import type { Point } from './Seen'

/** 1 inside an outline, 0 outside, with a soft edge if one is asked for. */
export function fillShape(outline: Point[], { width, height }: Size, softness = 0): Float32Array {
  const shape = new Float32Array(width * height)
  const rows = outline.map(([, y]) => y)
  const top = Math.max(0, Math.ceil(Math.min(...rows)))
  const bottom = Math.min(height - 1, Math.floor(Math.max(...rows)))
  for (let y = top; y <= bottom; y++) {
    const crossings = outline
      .flatMap(([x, from], index) => {
        const [nextX, to] = outline[(index + 1) % outline.length]
        return from <= y !== to <= y ? [x + ((y - from) / (to - from)) * (nextX - x)] : []
      })
      .sort((a, b) => a - b)
    for (let index = 0; index + 1 < crossings.length; index += 2) {
      const left = Math.max(0, Math.round(crossings[index]))
      const right = Math.min(width, Math.round(crossings[index + 1]))
      if (right > left) shape.fill(1, y * width + left, y * width + right)
    }
  }
  return softness >= 1 ? blurPlane(shape, width, Math.round(softness)) : shape
}

/** Up to the brows a face is skin for certain. */
export const BROWS = 0.04

/** The outline of a face with some of its forehead, which has no points of its own; 0.34 reaches up to the hair. */
export function traceFace(points: Point[], lift = 0.34): Point[] {
  const [[chinX, chinY], [noseX, noseY]] = [points[8], points[27]]
  const forehead = points
    .slice(17, 27)
    .reverse()
    .map(([x, y], index): Point => {
      const height = lift * (0.45 + 0.55 * Math.sin((Math.PI * (index + 1)) / 11))
      return [x + (noseX - chinX) * height, y + (noseY - chinY) * height]
    })
  return [...points.slice(0, 17), ...forehead]
}
