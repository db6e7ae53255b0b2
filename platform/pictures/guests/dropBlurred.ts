import { blurPlane } from '../../sight/plane/blurPlane'
import type { Photo } from '../../sight/Seen'
import { measureFace, measureTurn } from './measureFace'

/** How steep light is at the outline of somebody in focus, in steps of 255 from one pixel to the next. */
const SHARP = 5
/** It is looked for beside faces that look aside, and no lower than this below their chins, in the same lengths. */
const [TURNED, BESIDE, BELOW] = [0.15, 0.02, 0.4]
const RIM = 0.03
/** An outline lies so many pixels beside the edge of a figure at the most. */
const NEAR = 6
/** Pieces this large, in squares of the length from the eyes to the chin, are no passers-by. */
const [LEAST, MOST] = [0.004, 0.17]

/** Whoever passes by out of focus, and was cut out together with somebody in focus, goes: their outlines are soft. */
export function dropBlurred(photo: Photo): Photo {
  const { raster, seen } = photo
  const [face] = seen.faces
  if (!face) return photo
  const { width, figure } = seen
  const { chin, length } = measureFace(face)
  const turn = measureTurn(face)
  if (Math.abs(turn) < TURNED) return photo
  // Where somebody looks, no ear stands out, and no hair that one would miss.
  const side = Math.sign(turn)
  const edge = Math.max(...face.points.map(([x]) => x * side)) + BESIDE * length
  const isBeside = (pixel: number) =>
    (pixel % width) * side > edge && pixel / width < chin[1] + BELOW * length
  const light = new Float32Array(figure.length)
  for (let pixel = 0; pixel < light.length; pixel++)
    light[pixel] = (raster.data[pixel * 3] + raster.data[pixel * 3 + 1] * 2 + raster.data[pixel * 3 + 2]) / 4
  const even = blurPlane(light, width, 1)
  const steep = (pixel: number) =>
    Math.hypot(even[pixel + 1] - even[pixel - 1], even[pixel + width] - even[pixel - width]) / 2
  const isSoft = (pixel: number) => figure[pixel] > 0.1 && isBeside(pixel) && steep(pixel) < SHARP
  /** Whether an outline that passes here, or close by, is as soft as the wall behind it. */
  const isBlurred = (pixel: number) => {
    for (let step = -NEAR; step <= NEAR; step++)
      if (steep(pixel + step) > SHARP || steep(pixel + step * width) > SHARP) return false
    return true
  }
  const met = new Uint8Array(figure.length)
  const gone = new Float32Array(figure.length)
  for (let start = width * (NEAR + 2); start < figure.length - width * (NEAR + 2); start++) {
    if (met[start] || !isSoft(start)) continue
    const piece = [start]
    met[start] = 1
    let [outside, blurred] = [0, 0]
    for (let index = 0; index < piece.length; index++)
      for (const step of [-1, 1, -width, width]) {
        const next = piece[index] + step
        const column = next % width
        if (
          next < width * (NEAR + 1) ||
          next >= figure.length - width * (NEAR + 1) ||
          !column ||
          column === width - 1
        )
          continue
        if (figure[next] <= 0.1) {
          outside++
          if (isBlurred(next)) blurred++
        }
        if (met[next] || !isSoft(next)) continue
        met[next] = 1
        piece.push(next)
      }
    const size = piece.length / length ** 2
    if (size < LEAST || size > MOST || blurred < Math.max(outside * 0.25, Math.sqrt(piece.length) * 0.3))
      continue
    for (const pixel of piece) gone[pixel] = 1
  }
  // With their rims.
  const near = blurPlane(gone, width, Math.round(length * RIM))
  const kept = figure.map((value, pixel) => (near[pixel] > 0.12 && isBeside(pixel) ? 0 : value))
  return { ...photo, seen: { ...seen, figure: kept } }
}
