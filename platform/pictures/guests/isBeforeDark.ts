import { blurPlane } from '../../sight/plane/blurPlane'
import type { Photo } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'

/** How bright a dark wall is at most. */
const DARK = 82

/** Whether hair can't be told from the wall behind it, and bright spots beside it are lamps. */
export function isBeforeDark({ raster: { data, width }, seen }: Photo): boolean {
  const { chin, length } = measureFace(seen.faces[0])
  const near = blurPlane(seen.figure, width, Math.max(2, Math.round(length * 0.3)))
  let [sum, count] = [0, 1]
  for (let pixel = 0; pixel < Math.min(near.length, chin[1] * width); pixel++) {
    if (seen.figure[pixel] > 0.02 || near[pixel] < 0.05) continue
    sum += data[pixel * 3] * 0.3 + data[pixel * 3 + 1] * 0.59 + data[pixel * 3 + 2] * 0.11
    count++
  }
  return count > length && sum / count < DARK
}
