import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { clamp } from '../kit/Raster'

const STEP = 17
/** Below the first the darkest places of somebody are black, from the second on there is haze for certain. */
const HAZE = [14, 30] as const
/** How much of it goes, and which light stays as it is. */
const [TAKEN, SAME] = [0.8, 185]
/** Haze has a colour, too: so much of all colours stays. */
const COLOUR = 0.78

/** Haze before somebody belongs to the place of their photo: in a studio black hair and hats are black. */
export function deepenBlacks({ raster, seen }: Photo): Photo {
  const lights: number[] = []
  const lightAt = (at: number) =>
    raster.data[at] * 0.3 + raster.data[at + 1] * 0.59 + raster.data[at + 2] * 0.11
  for (let pixel = 0; pixel < seen.figure.length; pixel += STEP)
    if (seen.figure[pixel] > 0.9) lights.push(lightAt(pixel * 3))
  const darkest = lights.sort((a, b) => a - b)[Math.floor(lights.length * 0.01)] ?? 0
  const share = rise(...HAZE, darkest)
  if (!share) return { raster, seen }
  const taken = darkest * TAKEN * share
  const colour = 1 - (1 - COLOUR) * share
  const data = new Uint8Array(raster.data.length)
  for (let at = 0; at < data.length; at += 3) {
    const light = lightAt(at)
    const deep = ((light - taken) * SAME) / (SAME - taken)
    for (let channel = at; channel < at + 3; channel++)
      data[channel] = clamp(deep + (raster.data[channel] - light) * colour)
  }
  return { raster: { ...raster, data }, seen }
}
