import type { Photo } from '../../sight/Seen'
import { createRandom } from '../kit/chance'
import { clamp, type Raster } from '../kit/Raster'

/** Far flakes are many and small, near ones out of focus: how wide (parts of the height) and how dense they are. */
const LAYERS = [
  { count: 1500, radius: [0.0013, 0.0026], dense: [0.35, 0.75] },
  { count: 420, radius: [0.0028, 0.005], dense: [0.45, 0.85] },
  { count: 34, radius: [0.008, 0.02], dense: [0.16, 0.36] },
]
/** The wind draws them out along their way. */
const WAY = { x: 0.32, y: 0.95, long: 1.35 }
/** Farther ones are no more than mist. */
const MIST = 0.07
const WHITE = [244, 248, 255]
/** Whoever is looked at has no flake before the eyes. */
const FACE = 0.3

/** Snow falls between the lens and the place. */
export function dropFlakes({ data, width, height }: Raster, { fine }: Photo['seen']): Raster {
  const random = createRandom(11)
  const between = ([from, to]: number[]) => from + (to - from) * random()
  const result = data.map((value, at) => value + (WHITE[at % 3] - value) * MIST)
  for (const { count, radius, dense } of LAYERS) {
    for (let flake = 0; flake < count * Math.min(2, width / height); flake++) {
      const [x, y] = [random() * width, random() * height]
      const [wide, share] = [Math.max(0.7, between(radius) * height), between(dense)]
      if (fine[Math.floor(y) * width + Math.floor(x)] > FACE) continue
      const reach = Math.ceil(wide * WAY.long * 1.5)
      for (let row = Math.max(0, Math.floor(y - reach)); row < Math.min(height, y + reach); row++) {
        for (let column = Math.max(0, Math.floor(x - reach)); column < Math.min(width, x + reach); column++) {
          const [aside, down] = [column - x, row - y]
          const along = (aside * WAY.x + down * WAY.y) / WAY.long
          const across = aside * WAY.y - down * WAY.x
          const cover = share * Math.exp(-(((along ** 2 + across ** 2) / wide ** 2) ** 1.4))
          for (const channel of [0, 1, 2]) {
            const at = (row * width + column) * 3 + channel
            result[at] = clamp(result[at] + (WHITE[channel] - result[at]) * cover)
          }
        }
      }
    }
  }
  return { data: result, width, height }
}
