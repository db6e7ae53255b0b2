import { averagePlane } from '../../sight/plane/blurPlane'
import type { Raster } from '../kit/Raster'

/** How far around a pixel its texture is measured, and from how far away it goes on in what is missing. */
const [NEAR, FAR] = [3, 0.06]

/** How rough each place is (0 to 255), and how rough what is missing should be: hair goes on as hair. */
export function findTexture({ data, width, height }: Raster, known: Uint8Array): Float32Array {
  const light = Float32Array.from(known, (_, pixel) => data[pixel * 3 + 1])
  const share = Float32Array.from(known)
  const soft = averagePlane(light, width, NEAR)
  const isWhole = averagePlane(share, width, NEAR * 2).map(value => (value > 0.999 ? 1 : 0))
  // Single edges count little.
  const rough = averagePlane(
    light.map((value, pixel) => Math.log(1 + Math.abs(value - soft[pixel]))),
    width,
    NEAR,
  )
  const result = rough.map(Math.expm1)
  const done = Float32Array.from(isWhole)
  for (
    let reach = Math.max(2, Math.round(Math.max(width, height) * FAR));
    done.some(value => !value);
    reach *= 2
  ) {
    const weights = averagePlane(isWhole, width, reach)
    const sums = averagePlane(
      rough.map((value, pixel) => value * isWhole[pixel]),
      width,
      reach,
    )
    for (let pixel = 0; pixel < known.length; pixel++) {
      if (done[pixel] || weights[pixel] < 0.02) continue
      result[pixel] = Math.expm1(sums[pixel] / weights[pixel])
      done[pixel] = 1
    }
    if (reach > width + height) break
  }
  return result
}
