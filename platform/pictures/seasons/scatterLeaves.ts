/*
 * Paints pointed leaves over a copy of the raster, centred in the lowest two fifths of the
 * picture. Positions are sorted by height so that nearer leaves cover farther ones, and the ground
 * mask then decides by chance which of them stay. Each leaf is a turned shape, tested pixel by
 * pixel and mixed into what is already there.
 */
import { createRandom } from '../kit/chance'
import { clamp, type Raster } from '../kit/Raster'

const COUNT = 900
const COLOURS = [
  [196, 98, 34],
  [170, 62, 30],
  [212, 150, 52],
  [128, 74, 36],
  [186, 120, 40],
]

/** Wet leaves on the ground, larger near the lower edge, in the light that falls there. */
export function scatterLeaves({ data, width, height }: Raster, ground: Float32Array): Raster {
  const result = Uint8Array.from(data)
  const random = createRandom(11)
  const leaves = Array.from({ length: COUNT }, () => [random() * width, height * (0.6 + 0.4 * random())])
  for (const [x, y] of leaves.toSorted((a, b) => a[1] - b[1])) {
    const [angle, colour, chance] = [random() * 6.3, COLOURS[Math.floor(random() * COLOURS.length)], random()]
    const middle = Math.min(height - 1, Math.floor(y)) * width + Math.floor(x)
    if (chance > ground[middle]) continue
    // At a height of 1000 this gives about 5.6 pixels at 0.6 of the height and nearly 18 at the
    // lower edge, before the random factor.
    const length = height * (0.004 + 0.014 * ((y / height - 0.55) / 0.45)) * (0.7 + random() * 0.6)
    const light = Math.min(1.15, 0.3 + data[middle * 3 + 1] / 170)
    const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
    for (let down = -length; down <= length; down++) {
      for (let across = -length; across <= length; across++) {
        const [toX, toY] = [Math.round(x + across), Math.round(y + down)]
        if (toX < 0 || toY < 0 || toX >= width || toY >= height) continue
        // The ground is seen from the side.
        const along = (across * cos + (down / 0.55) * sin) / length
        const aside = ((down / 0.55) * cos - across * sin) / length
        // Positive within a lens that is 0.46 wide to either side of its middle and closes at both
        // tips, where along is 1 or -1.
        const inside = (1 - along * along) * 0.46 - Math.abs(aside)
        if (inside < -0.12) continue
        const share = Math.min(1, (inside + 0.12) * length * 0.5)
        const vein = Math.abs(aside) < 0.05 ? 0.82 : 1 + aside * 0.35
        for (const channel of [0, 1, 2]) {
          const at = (toY * width + toX) * 3 + channel
          // The rim just outside the leaf darkens what lies beneath instead of taking the leaf's
          // colour, and its share fades to nothing at -0.12.
          const own = inside < 0 ? result[at] * 0.55 : colour[channel] * light * vein
          result[at] = clamp(result[at] + (own - result[at]) * share)
        }
      }
    }
  }
  return { data: result, width, height }
}
