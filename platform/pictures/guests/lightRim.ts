import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'
import { clamp } from '../kit/Raster'

/** How far low sun shines around an outline, in lengths from the eyes to the chin. */
const REACH = 0.07
const SUN = [255, 196, 112]
const STRENGTH = 0.85

/** The sun stands behind somebody, on the left: hair and shoulders are bright along their outline there. */
export function lightRim({ raster, seen }: Photo): Photo {
  const { width } = raster
  const { length } = measureFace(seen.faces[0])
  const radius = Math.max(2, Math.round(length * REACH))
  const soft = blurPlane(blurPlane(seen.figure, width, radius), width, radius)
  const data = Uint8Array.from(raster.data)
  for (let pixel = 0; pixel < soft.length; pixel++) {
    if (seen.figure[pixel] < 0.05 || soft[pixel] > 0.97) continue
    const at = (step: number) => soft[pixel + step] ?? soft[pixel]
    const [across, down] = [at(-radius) - at(radius), at(-radius * width) - at(radius * width)]
    // The outline faces the sun where the figure ends to the left or upwards.
    const facing = rise(0.05, 0.75, -across * 0.9 - down * 0.55)
    const share = facing * rise(0.97, 0.62, soft[pixel]) * STRENGTH
    for (let channel = 0; channel < 3; channel++) {
      const own = data[pixel * 3 + channel]
      data[pixel * 3 + channel] = clamp(own + SUN[channel] * share * (1 - own / 330))
    }
  }
  return { raster: { ...raster, data }, seen }
}
