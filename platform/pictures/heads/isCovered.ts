import { fillShape } from '../../sight/fillShape'
import type { Face, Photo, Point } from '../../sight/Seen'
import { channelsOf } from '../kit/colours'
import { lightOf, readCheeks } from './readFace'

/** The cheek right below an eye: from where to where it reaches, in widths of the eye. */
const [TOP, BOTTOM] = [0.3, 1.2]
/** What has less of the light of the cheeks is dark, and so much of that is only there behind dark glass or in the night. */
const [DARK, NIGHT] = [0.5, 0.9]
/** How near to the colour of hair it is under locks, how much of it, and how restless these are. */
const [ALIKE, MOST, RESTLESS] = [0.85, 0.4, 0.14]

/** Whether locks or dark glasses hide the eye whose points begin at `from`: nothing of it could be drawn but a smear. */
export function isCovered(photo: Photo, face: Face, from: number): boolean {
  const { raster, seen } = photo
  const [[left, top], , , [right, bottom]] = face.points.slice(from, from + 4)
  const [across, down] = [right - left, bottom - top]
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
  if (dark > count * NIGHT) return true
  return !face.hasGlasses && hairy > count * MOST && restless > count * RESTLESS
}
