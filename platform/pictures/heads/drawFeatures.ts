import { fillShape } from '../../sight/fillShape'
import { blurPlane } from '../../sight/plane/blurPlane'
import type { Face, Photo, Point } from '../../sight/Seen'
import { isOpen } from './calmTeeth'
import { findCover } from './findCover'
import { measureFace } from './measureFace'
import { traceJaw } from './traceJaw'

/** How light a part of a face is at most, in parts of the red, green and blue of its cheeks. */
type Part = { shape: Point[]; most: [number, number, number]; hole?: Point[]; isLip?: boolean; fine?: number }

/** Smaller faces would get a nose like a hook. */
const SMALL = 90
/** How soft the edge of a part is, in lengths from the eyes to the chin. */
const SOFT = 0.012
/** Lips that are darker than this beside the cheeks have lost their red; how much of it they get back at most. */
const [FADED, LIGHTER] = [0.74, 2.2]
/** How much lighter than the rest of it a place may be: gloss would tear lips apart. */
const EVEN = 1.14
const CHEEKS = [
  [2, 31, 41],
  [14, 35, 46],
]

/** Flat colours leave out what is faint: where light is even, noses and lips get the shades that other faces have. */
export function drawFeatures(photo: Photo): Photo {
  const parts = photo.seen.faces.map(face => [
    ...(measureFace(face).length > SMALL ? [...listParts(face), ...listBrows(photo, face)] : []),
    ...closeEyes(photo, face),
    ...traceJaw(photo, face).map((shape): Part => ({ shape, most: JAW })),
  ])
  if (!parts.some(({ length }) => length)) return photo
  const data = Uint8Array.from(photo.raster.data)
  const fine = Float32Array.from(photo.seen.fine)
  for (const [index, face] of photo.seen.faces.entries())
    for (const part of parts[index]) shade(photo, face, part, { data, fine })
  return { ...photo, raster: { ...photo.raster, data }, seen: { ...photo.seen, fine } }
}

function listParts(face: Face): Part[] {
  const { points } = face
  const pick = (...indexes: number[]) => indexes.map(index => points[index])
  const between = ([x, y]: Point, [toX, toY]: Point, share: number): Point => [
    x + (toX - x) * share,
    y + (toY - y) * share,
  ]
  // From the nose to the upper lip.
  const [right, down] = [0, 1].map(axis => points[51][axis] - points[33][axis])
  const thicken = (line: Point[], share: number): Point[] => [
    ...line,
    ...line.toReversed().map(([x, y]): Point => [x + right * share, y + down * share]),
  ]
  const nostril = (side: Point, middle: Point) =>
    thicken([between(side, points[33], 0.35), middle, between(points[33], side, 0.2)], -0.16)
  const lips = { shape: points.slice(48, 60), most: [0.94, 0.7, 0.7], isLip: true } satisfies Part
  return [
    ...(isOpen(face)
      ? [{ ...lips, hole: points.slice(60, 68) }]
      : [lips, { shape: thicken(pick(60, 61, 62, 63, 64), 0.14), most: [0.52, 0.32, 0.34] } satisfies Part]),
    { shape: thicken(pick(31, 32, 33, 34, 35), 0.16), most: [0.66, 0.52, 0.5] },
    { shape: nostril(points[31], points[32]), most: [0.46, 0.3, 0.3] },
    { shape: nostril(points[35], points[34]), most: [0.46, 0.3, 0.3] },
  ]
}

/** How far above and below its points a brow reaches, in lengths from the eyes to the chin, and how it is drawn: nothing of it is lighter than skin. */
const [ABOVE, BELOW] = [0.05, 0.09]
const BROW = { most: [0.82, 0.76, 0.74], fine: 0.88 } satisfies Partial<Part>

/** Tones of a forehead would break them into spots. */
function listBrows(photo: Photo, face: Face): Part[] {
  const { eyes, chin, length } = measureFace(face)
  const [right, down] = [0, 1].map(axis => (chin[axis] - eyes[axis]) / length)
  const move = (line: Point[], way: number) =>
    line.map(([x, y]): Point => [x + right * way * length, y + down * way * length])
  return [
    { from: 17, eye: 36 },
    { from: 22, eye: 42 },
  ]
    .filter(({ eye }) => !findCover(photo, face, eye))
    .map(({ from }) => {
      const line = face.points.slice(from, from + 5)
      return { shape: [...move(line, -ABOVE), ...move(line, BELOW).toReversed()], ...BROW }
    })
}

/** How light the line along a jaw is, like the other parts. */
const JAW: Part['most'] = [0.4, 0.28, 0.28]

/** How high the line of a closed eye is, and how thick, in widths of the eye. */
const [ARCH, LINE] = [0.42, 0.3]
/** How much further than the eye it reaches at each end. */
const LASHES = 0.22

/** An eye behind locks is drawn as if it were closed: whoever laughs has it bent upwards. */
function closeEyes(photo: Photo, face: Face): Part[] {
  const rises = isOpen(face) ? -1 : 1
  return [36, 42]
    .filter(from => findCover(photo, face, from) === 'locks')
    .map(from => {
      const [[left, top], , , [right, bottom]] = face.points.slice(from, from + 4)
      const bend = (share: number, lift: number): Point => {
        const aside = (share * 2 - 1) / (1 + LASHES * 2)
        const high = rises * ARCH * (1 - aside ** 2) + lift * (1 - Math.abs(aside) ** 3)
        return [
          left + (right - left) * share - (bottom - top) * high,
          top + (bottom - top) * share + (right - left) * high,
        ]
      }
      const steps = Array.from({ length: 13 }, (_, index) => (index / 12) * (1 + LASHES * 2) - LASHES)
      const shape = [...steps.map(at => bend(at, 0)), ...steps.toReversed().map(at => bend(at, LINE))]
      return { shape, most: [0.16, 0.11, 0.11] }
    })
}

function shade(
  { raster, seen }: Photo,
  face: Face,
  { shape, most, hole, isLip, fine = 1 }: Part,
  drawn: { data: Uint8Array; fine: Float32Array },
) {
  const mouth = hole && fillShape(hole, seen)
  const solid = fillShape(shape, seen).map((value, pixel) => (mouth?.[pixel] ? 0 : value))
  const mask = blurPlane(solid, seen.width, Math.max(1, Math.round(measureFace(face).length * SOFT)))
  const cheeks = CHEEKS.map(corners => {
    const outline = corners.map(index => face.points[index])
    return meanOf(raster.data, fillShape(outline, seen))
  })
  const own = meanOf(raster.data, mask)
  const wished = most.map((share, channel) => Math.max(...cheeks.map(colour => colour[channel])) * share)
  const isFaded = isLip && own[0] < (wished[0] / most[0]) * FADED
  const gains = wished.map((light, channel) => Math.min(isFaded ? LIGHTER : 1, light / (own[channel] + 1)))
  for (let pixel = 0; pixel < mask.length; pixel++) {
    if (!mask[pixel]) continue
    for (const [channel, gain] of gains.entries()) {
      const at = pixel * 3 + channel
      const painted = Math.min(255, drawn.data[at] * gain, wished[channel] * EVEN)
      drawn.data[at] += (painted - drawn.data[at]) * mask[pixel]
    }
    // Brushes must leave it as it is.
    drawn.fine[pixel] = Math.max(drawn.fine[pixel], Math.min(fine, mask[pixel] * 1.6))
  }
}

function meanOf(data: Uint8Array, mask: Float32Array): number[] {
  const sums = [0, 0, 0]
  let all = 0.001
  for (let pixel = 0; pixel < mask.length; pixel++) {
    if (!mask[pixel]) continue
    all += mask[pixel]
    for (let channel = 0; channel < 3; channel++) sums[channel] += data[pixel * 3 + channel] * mask[pixel]
  }
  return sums.map(sum => sum / all)
}
