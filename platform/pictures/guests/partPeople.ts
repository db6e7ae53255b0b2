import { flood } from '../../sight/pieces'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo, Seen } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'

const STEP = 4
/** How far a head reaches around its middle, with its hair, in lengths from the eyes to the chin. */
const HEAD = { across: 0.95, up: 2.3, down: 1.25 }
/** Shoulders get wider down to the arms, and reach no higher than this above the chin. */
const WIDER = 0.9
const HIGHEST = -0.2
/** Arms that lie around others end here, beside the chin. */
const WIDEST = 2.3

/** Who is where in a photo of several people: for each face, how much of each pixel belongs to them. */
export function partPeople({ width, height }: Pick<Seen, 'width' | 'height'>, faces: Face[]): Float32Array[] {
  const people = faces.map(measureFace)
  const owners = new Uint8Array(width * height)
  for (let top = 0; top < height; top += STEP)
    for (let left = 0; left < width; left += STEP) {
      const [x, y] = [left + STEP / 2, top + STEP / 2]
      const distances = people.map(({ eyes, chin, length }) => {
        const down = (y - eyes[1]) / length - 0.2
        const head = Math.hypot((x - eyes[0]) / length / HEAD.across, down / (down < 0 ? HEAD.up : HEAD.down))
        // A head is in front of whatever lies behind it.
        if (head < 1) return head - 2
        const below = (y - chin[1]) / length
        const aside = Math.abs(x - chin[0]) / length
        return aside / (1 + WIDER * Math.min(1.2, Math.max(0, below))) + Math.max(0, HIGHEST - below) * 3
      })
      const owner = distances.indexOf(Math.min(...distances))
      for (let row = top; row < Math.min(height, top + STEP); row++)
        owners.fill(owner, row * width + left, row * width + Math.min(width, left + STEP))
    }
  return faces.map((_, index) =>
    blurPlane(
      Float32Array.from(owners, owner => (owner === index ? 1 : 0)),
      width,
      2,
    ),
  )
}

/** Whoever is largest, without those beside them. */
export function keepOne({ raster, seen }: Photo): Photo {
  if (seen.faces.length < 2) return { raster, seen }
  const [share] = partPeople(seen, seen.faces)
  const { chin, length } = measureFace(seen.faces[0])
  const own = share.map(
    (value, pixel) => value * rise(WIDEST, WIDEST - 0.3, Math.abs((pixel % seen.width) - chin[0]) / length),
  )
  const faces = seen.faces.slice(0, 1)
  const [{ points }] = faces
  const start = Math.round(points[30][1]) * seen.width + Math.round(points[30][0])
  const isOwn = (pixel: number) => seen.figure[pixel] * own[pixel] > 0.3
  const whole = flood([start], seen.width, own.length, isOwn)
  const [figure, fine] = [seen.figure, seen.fine].map(plane =>
    plane.map((value, pixel) => (whole[pixel] ? value * own[pixel] : 0)),
  )
  return { raster, seen: { ...seen, figure, fine, faces } }
}
