import { fillShape } from '../../sight/fillShape'
import type { Face, Photo, Point } from '../../sight/Seen'
import { channelsOf } from '../kit/colours'
import { lightOf, readCheeks } from './readFace'

/** The cheek right below an eye: from where to where it reaches, in widths of the eye. */
const [TOP, BOTTOM] = [0.3, 1.2]
/** What has less of the light of the cheeks is dark; how much of it is so in deep shade, and behind dark glass. */
const [DARK, GLOOM, NIGHT] = [0.5, 0.4, 0.9]
/** How near to the colour of hair it is in the shade of locks, how much of it, and how restless these are. */
const [ALIKE, MOST, RESTLESS] = [0.85, 0.4, 0.17]
/** No cheek is as restless as locks that hang before it. */
const CURLS = 0.2
/** Of smaller eyes, in pixels, one can't tell. */
const SMALL = 12

/** What hides the eye whose points begin at `from`, if anything does: nothing of it could be drawn but a smear. */
export function findCover(photo: Photo, face: Face, from: number): 'locks' | 'shade' | undefined {
  const { raster, seen } = photo
  const [[left, top], , , [right, bottom]] = face.points.slice(from, from + 4)
  const [across, down] = [right - left, bottom - top]
  if (Math.hypot(across, down) < SMALL) return undefined
  const below = (x: number, y: number, share: number): Point => [x - down * share, y + across * share]
  const cheek = fillShape(
    [
      below(left, top, TOP),
      below(right, bottom, TOP),
      below(right, bottom, BOTTOM),
      below(left, top, BOTTOM),
    ],
    seen,
  )
  const skin = readCheeks(photo, face)
  const hair = channelsOf(face.hair)
  const step = Math.max(1, Math.round(Math.hypot(across, down) / 14))
  const lightAt = (pixel: number) => lightOf(raster.data.subarray(pixel * 3, pixel * 3 + 3))
  const away = (pixel: number, colour: ArrayLike<number>) =>
    Math.hypot(...[0, 1, 2].map(channel => raster.data[pixel * 3 + channel] - colour[channel]))
  let [count, dark, hairy, restless] = [1, 0, 0, 0]
  for (let pixel = step; pixel < cheek.length - step; pixel++) {
    if (!cheek[pixel]) continue
    const light = lightAt(pixel)
    count++
    if (light < lightOf(skin) * DARK) dark++
    if (away(pixel, hair) < away(pixel, skin) * ALIKE) hairy++
    restless += Math.abs(light * 2 - lightAt(pixel - step) - lightAt(pixel + step)) / (light + 8)
  }
  if (dark > count * NIGHT) return 'shade'
  if (face.hasGlasses) return undefined
  if (restless > count * CURLS) return 'locks'
  if (hairy < count * MOST || restless < count * RESTLESS) return undefined
  return dark > count * GLOOM ? 'shade' : 'locks'
}
