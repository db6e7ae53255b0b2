import { measureSpot } from '../../sight/judgeFineness'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo } from '../../sight/Seen'
import { measureFace } from './measureFace'
import { lightOf, readCheeks } from './readFace'

/** How far around an eye its glasses reach, in halves of its width. */
const LENS = 2.4
/** How large an ear is, in lengths from the eyes to the chin. */
const EAR = 0.34
/** How much redder than the cheeks an ear is that the sun shines through. */
const [RED, GLOWING] = [1.5, 2.1]
/** From how much green or blue beside its red on something in glasses mirrors the street, and not an eye. */
const [COLD, MIRRORED] = [1.15, 1.5]

/** Takes away the colours of lamps that mirror in glasses, and of the sun behind ears: in paint they would be wounds. */
export function calmLamps(photo: Photo): Photo {
  const data = Uint8Array.from(photo.raster.data)
  for (const face of photo.seen.faces) calmFace(photo, face, data)
  return { ...photo, raster: { ...photo.raster, data } }
}

function calmFace(photo: Photo, face: Face, data: Uint8Array) {
  const { width, height, figure } = photo.seen
  const skin = readCheeks(photo, face)
  const { length } = measureFace(face)
  const calm = (
    x: number,
    y: number,
    reach: number,
    judge: (red: number, green: number, blue: number) => number,
  ) => {
    for (let row = Math.max(0, Math.ceil(y - reach)); row < Math.min(height, y + reach); row++)
      for (let column = Math.max(0, Math.ceil(x - reach)); column < Math.min(width, x + reach); column++) {
        const pixel = row * width + column
        const colour = data.subarray(pixel * 3, pixel * 3 + 3)
        const near = rise(1, 0.8, Math.hypot(column - x, row - y) / reach) * figure[pixel]
        const share = near * judge(colour[0] + 1, colour[1] + 1, colour[2] + 1)
        if (!share) continue
        const light = lightOf(colour) / lightOf(skin)
        for (let channel = 0; channel < 3; channel++)
          colour[channel] += (Math.min(255, skin[channel] * light) - colour[channel]) * share
      }
  }
  if (face.hasGlasses)
    for (const from of [36, 42]) {
      const { x, y, across } = measureSpot(face.points.slice(from, from + 6))
      calm(x, y, across * LENS, (red, green, blue) => rise(COLD, MIRRORED, Math.max(green, blue) / red))
    }
  for (const index of [1, 15]) {
    const [x, y] = face.points[index]
    const aside = Math.sign(x - face.points[27][0]) * length * EAR * 0.4
    calm(x + aside, y - length * 0.05, length * EAR, (red, green) =>
      rise(RED, GLOWING, red / green / (skin[0] / skin[1])),
    )
  }
}
