import type { Raster } from '../../pictures/kit/Raster'
import type { Photo } from '../../sight/Seen'

/** So much of somebody is darker than what counts as their black, how dark that is in another place, and the most that goes. */
const [DARKEST, BLACK, MOST] = [0.02, 14, 84]

/** Sun and mist before a lens lie on everything, in their colour: they stay where the photo was taken. */
export function clearHaze({ raster, seen }: Photo): Raster {
  const counts = [0, 1, 2].map(() => new Uint32Array(256))
  let total = 0
  for (const [pixel, cover] of seen.figure.entries()) {
    if (cover < 0.9) continue
    total++
    for (const [channel, count] of counts.entries()) count[raster.data[pixel * 3 + channel]]++
  }
  const haze = counts.map(count => {
    let [value, sum] = [0, 0]
    while (value < MOST && sum + count[value] < total * DARKEST) sum += count[value++]
    return Math.max(0, value - BLACK)
  })
  if (!haze.some(Boolean)) return raster
  const data = raster.data.map(
    (value, at) => (Math.max(0, value - haze[at % 3]) * 255) / (255 - haze[at % 3]),
  )
  return { ...raster, data }
}
