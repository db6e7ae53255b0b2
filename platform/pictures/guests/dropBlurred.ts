import { blurPlane } from '../../sight/plane/blurPlane'
import type { Photo } from '../../sight/Seen'
import { wearsHat } from '../hats/findCap'
import { measureFace, measureTurn } from '../heads/measureFace'

/** How steep light is at the outline of somebody in focus, in steps of 255 from one pixel to the next. */
const SHARP = 5
/** It is looked for beside faces that look aside, and no lower than this below their chins, in the same lengths. */
const [TURNED, BESIDE, BELOW] = [0.15, 0.02, 0.4]
const RIM = 0.03
/** Less of a figure than this is none. */
const OUTSIDE = 0.1
/** An outline lies so many pixels beside the edge of a figure at the most. */
const NEAR = 6
/** Pieces this large, in squares of the length from the eyes to the chin, are no passers-by. */
const [LEAST, MOST] = [0.004, 0.17]

/** Whoever passes by out of focus, and was cut out together with somebody in focus, goes: their outlines are soft. */
export function dropBlurred(photo: Photo): Photo {
  const { seen } = photo
  const { width, figure, faces } = seen
  const [face] = faces
  const turn = face ? measureTurn(face) : 0
  if (faces.length !== 1 || Math.abs(turn) < TURNED) return photo
  const { eyes, chin, length } = measureFace(face)
  // A brim is further from the lens than the eyes, and may be as soft as the wall.
  const top = wearsHat(photo) ? eyes[1] : 0
  // Where somebody looks, no ear stands out, and no hair that one would miss.
  const side = Math.sign(turn)
  const edge = Math.max(...face.points.map(([x]) => x * side)) + BESIDE * length
  const isBeside = (pixel: number) =>
    (pixel % width) * side > edge && pixel / width > top && pixel / width < chin[1] + BELOW * length
  const steep = readSteepness(photo)
  const isSoft = (pixel: number) => figure[pixel] > OUTSIDE && isBeside(pixel) && steep[pixel] < SHARP
  const met = new Uint8Array(figure.length)
  const gone = new Float32Array(figure.length)
  for (let start = 0; start < figure.length; start++) {
    if (met[start] || !isSoft(start)) continue
    const { piece, outline } = collect(start, width, met, isSoft)
    const size = piece.length / length ** 2
    if (size < LEAST || size > MOST) continue
    const ends = outline.filter(pixel => figure[pixel] <= OUTSIDE)
    const soft = ends.filter(pixel => isBlurred(steep, width, pixel)).length
    if (soft < Math.max(ends.length * 0.25, Math.sqrt(piece.length) * 0.3)) continue
    for (const pixel of piece) gone[pixel] = 1
  }
  // With their rims.
  const near = blurPlane(gone, width, Math.round(length * RIM))
  const kept = figure.map((value, pixel) => (near[pixel] > 0.12 && isBeside(pixel) ? 0 : value))
  return { ...photo, seen: { ...seen, figure: kept } }
}

/** How much light changes from each pixel to the next. */
function readSteepness({ raster: { data, width, height } }: Photo): Float32Array {
  const light = new Float32Array(width * height)
  for (let pixel = 0; pixel < light.length; pixel++)
    light[pixel] = (data[pixel * 3] + data[pixel * 3 + 1] * 2 + data[pixel * 3 + 2]) / 4
  const even = blurPlane(light, width, 1)
  return even.map((_, pixel) => {
    const [across, down] = [even[pixel + 1] - even[pixel - 1], even[pixel + width] - even[pixel - width]]
    return Math.hypot(across, down) / 2 || 0
  })
}

/** All that hangs together with a pixel, and what lies around it. */
function collect(start: number, width: number, met: Uint8Array, isIn: (pixel: number) => boolean) {
  const [piece, outline]: number[][] = [[start], []]
  met[start] = 1
  for (const pixel of piece)
    for (const next of [pixel - 1, pixel + 1, pixel - width, pixel + width]) {
      if (met[next] || next < 0 || next >= met.length) continue
      if (!isIn(next)) {
        outline.push(next)
        continue
      }
      met[next] = 1
      piece.push(next)
    }
  return { piece, outline }
}

/** Whether an outline that passes here, or close by, is as soft as the wall behind it. */
function isBlurred(steep: Float32Array, width: number, pixel: number): boolean {
  for (let step = -NEAR; step <= NEAR; step++)
    if (steep[pixel + step] > SHARP || steep[pixel + step * width] > SHARP) return false
  return true
}
