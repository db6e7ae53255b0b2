import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'

/** How bright the wall behind a head is at most where the new one becomes as dark, and from where on it stays bright. */
const [DARK, BRIGHT] = [70, 95]
/** How much brighter than a black wall its ground is, so that one sees its colour. */
const GLOW = 34

/**
 * A ground as dark as the wall somebody sat before. Nothing tells dark hair from a dark wall, and before a bright ground
 * what is left of it would be a lump.
 */
export function lightGround(ground: number[], photo: Photo): { ground: number[]; isDark: number } {
  const wall = measureWall(photo)
  const isDark = rise(BRIGHT, DARK, wall)
  const deep = ground.map(value => (value / 255) ** 3 * (GLOW + wall * 0.8))
  return { ground: ground.map((value, channel) => value + (deep[channel] - value) * isDark), isDark }
}

/** Whether hair can't be told from the wall behind it, and bright spots beside it are lamps. */
export const isBeforeDark = (photo: Photo) => measureWall(photo) < (DARK + BRIGHT) / 2

/** How bright it is around a head. */
function measureWall({ raster: { data, width }, seen }: Photo): number {
  const { chin, length } = measureFace(seen.faces[0])
  const near = blurPlane(seen.figure, width, Math.max(2, Math.round(length * 0.3)))
  let [sum, count] = [0, 1]
  for (let pixel = 0; pixel < Math.min(near.length, chin[1] * width); pixel++) {
    if (seen.figure[pixel] > 0.02 || near[pixel] < 0.05) continue
    sum += data[pixel * 3] * 0.3 + data[pixel * 3 + 1] * 0.59 + data[pixel * 3 + 2] * 0.11
    count++
  }
  return count > length ? sum / count : 255
}
