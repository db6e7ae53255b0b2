import type { Photo } from '../../sight/Seen'
import { clamp } from '../kit/Raster'

const STEP = 17
/** Between the darkest and the lightest places on somebody lies so much as a rule. */
const USUAL = 178
const MOST_GAIN = 1.5
const LEAST = 26
/** How much of the light goes that lies over the darkest places, too. */
const TAKEN = 0.7

/** Where the sun shines into the lens, a veil of its colour lies over everybody: hat, hair and coat look as one. */
export function liftVeil({ raster, ...photo }: Photo): Photo {
  const { figure } = photo.seen
  const values: number[][] = [[], [], []]
  for (let pixel = 0; pixel < figure.length; pixel += STEP)
    if (figure[pixel] > 0.9)
      for (const channel of [0, 1, 2]) values[channel].push(raster.data[pixel * 3 + channel])
  const at = (share: number) =>
    values.map(list => list.sort((one, other) => one - other)[Math.floor(list.length * share)] ?? 0)
  const [dark, light] = [at(0.02), at(0.985)]
  const range = Math.max(...light.map((value, channel) => value - dark[channel]))
  // Where something is black, there is no veil.
  if (!range || range > USUAL || Math.max(...dark) < LEAST) return { raster, ...photo }
  const gain = Math.min(MOST_GAIN, USUAL / range)
  const data = raster.data.map((value, index) => {
    const veil = dark[index % 3] * TAKEN
    return clamp((value - veil) * gain + veil * (1 - TAKEN))
  })
  return { ...photo, raster: { ...raster, data } }
}
