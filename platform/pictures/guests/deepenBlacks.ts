import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { clamp } from '../kit/Raster'

const STEP = 17
/** Below the first the darkest places of somebody lack a colour, as brown hair lacks blue; from the second on all are hazy. */
const HAZE = [14, 26] as const
/** How much of it goes, and which light stays as it is. */
const [TAKEN, SAME] = [0.8, 185]
/** Haze has a colour, too: so much of all colours stays. */
const COLOUR = 0.78

/** Haze before somebody belongs to the place of their photo: in a studio black hair and hats are black. */
export function deepenBlacks({ raster, seen }: Photo): Photo {
  const lightAt = (data: ArrayLike<number>, at: number) =>
    data[at] * 0.3 + data[at + 1] * 0.59 + data[at + 2] * 0.11
  const values: number[][] = [[], [], []]
  for (let pixel = 0; pixel < seen.figure.length; pixel += STEP)
    if (seen.figure[pixel] > 0.9)
      for (const [channel, list] of values.entries()) list.push(raster.data[pixel * 3 + channel])
  const darkest = values.map(list => list.sort((a, b) => a - b)[Math.floor(list.length * 0.01)] ?? 0)
  const share = rise(...HAZE, Math.min(...darkest))
  if (!share) return { raster, seen }
  const taken = lightAt(darkest, 0) * TAKEN * share
  const colour = 1 - (1 - COLOUR) * share
  const data = new Uint8Array(raster.data.length)
  for (let at = 0; at < data.length; at += 3) {
    const light = lightAt(raster.data, at)
    const deep = ((light - taken) * SAME) / (SAME - taken)
    for (let channel = at; channel < at + 3; channel++)
      data[channel] = clamp(deep + (raster.data[channel] - light) * colour)
  }
  return { raster: { ...raster, data }, seen }
}
