import { fillShape, traceFace } from '../../sight/fillShape'
import { measureSpot } from '../../sight/judgeFineness'
import { flood } from '../../sight/pieces'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo } from '../../sight/Seen'
import { channelsOf } from '../kit/colours'
import { findCover } from './findCover'
import { measureFace } from './measureFace'
import { CHEEKS, lightOf, readCheeks } from './readFace'

/** How fine skin is, and at most what lies beside or before a face: painters give tones of skin to the first alone. */
const [SKIN, BESIDE] = [0.6, 0.44]
/** How high a forehead may reach above the brows, in lengths of the lower face. */
const FOREHEAD = 0.5
/** What has less of the light of the cheeks is hair, or lies in the deepest shade. */
const [HAIR, BARE] = [0.26, 0.36]
/** How much nearer to the colour of the hair than to that of the cheeks a lock on the forehead is. */
const LOCK = 0.85
/** How wide it is at least, in lengths from the eyes to the chin. */
const WIDE = 0.035
/** How far around an eye nothing is drawn of it when hair hangs there, in halves of its width. */
const EYE = 2.6

/** Tells painters where faces are bare: what they don't know for skin there would get colours of its own. */
export function markBare(photo: Photo, isFlat = false): Photo {
  const { faces, width } = photo.seen
  if (!faces.length) return photo
  const shapes = faces.map(face => findBare(photo, face))
  const hidden = faces.flatMap(face =>
    [36, 42]
      .filter(from => isFlat && findCover(photo, face, from))
      .map(from => measureSpot(face.points.slice(from, from + 6))),
  )
  const fine = photo.seen.fine.map((value, pixel) => {
    const bare = Math.max(...shapes.map(shape => shape[pixel]))
    // Eyes, nose and mouth stay as fine as they are.
    const own = value > BESIDE ? value - (value - BESIDE) * (1 - bare) * rise(0.85, 0.65, value) : value
    const result = Math.max(own, bare * SKIN)
    if (result <= BESIDE || !hidden.length) return result
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    const near = Math.min(...hidden.map(eye => Math.hypot(x - eye.x, y - eye.y) / eye.across))
    return result - (result - BESIDE) * rise(EYE, EYE * 0.8, near)
  })
  return { ...photo, seen: { ...photo.seen, fine } }
}

function findBare(photo: Photo, face: Face): Float32Array {
  const { raster, seen } = photo
  const shape = fillShape(traceFace(face.points, FOREHEAD), seen)
  const inner = fillShape(
    CHEEKS.map(index => face.points[index]),
    seen,
  )
  const cheeks = readCheeks(photo, face)
  const hair = channelsOf(face.hair)
  const light = lightOf(cheeks)
  const away = (at: number, colour: ArrayLike<number>) =>
    Math.hypot(...[0, 1, 2].map(channel => raster.data[at + channel] - colour[channel]))
  const bare = shape.map((value, pixel) => {
    if (!value) return 0
    const at = pixel * 3
    const tone = lightOf(raster.data.subarray(at, at + 3)) / light
    const isLock = !inner[pixel] && away(at, hair) < away(at, cheeks) * LOCK
    return isLock ? 0 : rise(HAIR, BARE, tone) * seen.figure[pixel]
  })
  const radius = Math.max(1, Math.round(measureFace(face).length * WIDE))
  const even = blurPlane(bare, seen.width, radius).map(value => rise(0.4, 0.6, value))
  // What lies behind a fringe is a hood.
  const start = [27, 30, 33, 2, 14].map(index => {
    const [x, y] = face.points[index].map(Math.round)
    return y * seen.width + x
  })
  const whole = flood(start, seen.width, even.length, pixel => even[pixel] > 0.1)
  return even.map((value, pixel) => (whole[pixel] ? value : 0))
}
