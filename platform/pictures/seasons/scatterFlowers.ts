/*
 * Strews small five-lobed flowers over a copy of the raster. Candidate spots are drawn first and
 * sorted from top to bottom, so that nearer flowers cover farther ones. Each spot is then kept or
 * dropped by chance, weighted by the green of the photo, the patch grain and the figure mask.
 * Green and light are read from the untouched input, so flowers already painted don't influence
 * later ones.
 */
import { createGrain } from '../../sight/plane/createGrain'
import { rise } from '../../sight/plane/rise'
import { createRandom } from '../kit/chance'
import { clamp, type Raster } from '../kit/Raster'

const COUNT = 5200
const COLOURS = [
  [250, 244, 240],
  [246, 196, 210],
  [252, 226, 120],
]
/** How wide a flower is far away and near, in parts of the height. */
const [FAR, NEAR] = [0.0016, 0.0062]

/** Flowers open wherever it is green, in patches of one kind, larger near the lower edge. */
export function scatterFlowers({ data, width, height }: Raster, figure: Float32Array): Raster {
  const result = Uint8Array.from(data)
  const random = createRandom(23)
  const patches = createGrain(width, height, Math.round(height / 26), 9)
  const kinds = createGrain(width, height, Math.round(height / 12), 4)
  const spots = Array.from({ length: COUNT }, () => [random() * width, random() ** 0.8 * height])
  for (const [x, y] of spots.toSorted((a, b) => a[1] - b[1])) {
    // Both numbers are drawn before the spot can be dropped, so a dropped spot uses up as many as
    // a kept one.
    const [size, chance] = [0.7 + random() * 0.6, random()]
    const pixel = Math.floor(y) * width + Math.floor(x)
    const open = greenAt(data, pixel) * rise(0.35, 0.75, patches[pixel]) * rise(0.2, 0.05, figure[pixel])
    if (chance > open) continue
    // A grain of 0.5 picks index 1; a grain of exactly 1 would give 3, past the last colour,
    // without the cap.
    const colour = COLOURS[Math.min(2, Math.floor(kinds[pixel] * 3))]
    const wide = Math.max(0.8, height * (FAR + (NEAR - FAR) * rise(0.35, 1, y / height)) * size)
    const light = Math.min(1.05, 0.5 + data[pixel * 3 + 1] / 230)
    const reach = Math.ceil(wide + 1)
    for (let down = -reach; down <= reach; down++)
      for (let across = -reach; across <= reach; across++) {
        const [toX, toY] = [Math.round(x) + across, Math.round(y) + down]
        // Without this, a flower over the left or right edge would spill into a neighbouring row.
        if (toX < 0 || toY < 0 || toX >= width || toY >= height) continue
        // Petals make no even disc, and are seen from the side.
        const petals = wide * (0.86 + 0.14 * Math.cos(5 * Math.atan2(down, across) + size * 9))
        // Dividing by 0.72 flattens the flower: petals of 5 pixels reach only about 3.6 up and
        // down.
        const share = rise(petals + 0.7, petals - 0.7, Math.hypot(across, down / 0.72))
        const shade = light * (1 - 0.22 * rise(-wide, wide, down))
        for (const channel of [0, 1, 2]) {
          const at = (toY * width + toX) * 3 + channel
          result[at] = clamp(result[at] + (colour[channel] * shade - result[at]) * share)
        }
      }
  }
  return { data: result, width, height }
}

function greenAt(data: Uint8Array, pixel: number): number {
  const [red, green, blue] = data.subarray(pixel * 3, pixel * 3 + 3)
  return rise(26, 54, green - blue) * rise(-4, 8, green - red)
}
