import type { Raster } from '../kit/Raster'
import { findTexture } from './findTexture'

const REACH = 3

/**
 * Fills what is missing in a small picture (0 in `known`) from its edge inwards: each pixel is what follows elsewhere on
 * surroundings like its own. `demand` is how much it matters that a place is as rough.
 */
export function growInwards({ data, width, height }: Raster, known: Uint8Array, demand: number): Raster {
  const result = Uint8Array.from(data)
  const done = Uint8Array.from(known)
  const isWhole = (x: number, y: number) => {
    for (let row = -REACH; row <= REACH; row++)
      for (let column = -REACH; column <= REACH; column++)
        if (!known[(y + row) * width + x + column]) return false
    return true
  }
  const sources: number[] = []
  for (let y = REACH; y < height - REACH; y++)
    for (let x = REACH; x < width - REACH; x++) if (isWhole(x, y)) sources.push(y * width + x)
  const texture = findTexture({ data, width, height }, known)
  const missing = new Set(Array.from(known.keys()).filter(pixel => !known[pixel]))
  while (missing.size && sources.length) {
    const [pixel, steps] = chooseNext(missing, done, width, height)
    let [least, best] = [Number.POSITIVE_INFINITY, pixel]
    for (const source of sources) {
      let sum = demand * steps.length * Math.max(0, texture[pixel] - texture[source]) ** 2
      for (const step of steps) {
        const [one, other] = [(pixel + step) * 3, (source + step) * 3]
        sum += (result[one] - data[other]) ** 2
        sum += (result[one + 1] - data[other + 1]) ** 2
        sum += (result[one + 2] - data[other + 2]) ** 2
        if (sum >= least) break
      }
      if (sum < least) [least, best] = [sum, source]
    }
    for (let channel = 0; channel < 3; channel++) result[pixel * 3 + channel] = data[best * 3 + channel]
    done[pixel] = 1
    missing.delete(pixel)
  }
  return { data: result, width, height }
}

/** The missing pixel of whose surroundings most is there, and the steps to those. */
function chooseNext(missing: Set<number>, done: Uint8Array, width: number, height: number) {
  let best: [pixel: number, steps: number[]] = [-1, []]
  for (const pixel of missing) {
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    const steps: number[] = []
    for (let row = Math.max(-REACH, -y); row <= Math.min(REACH, height - 1 - y); row++)
      for (let column = Math.max(-REACH, -x); column <= Math.min(REACH, width - 1 - x); column++)
        if (done[pixel + row * width + column]) steps.push(row * width + column)
    if (best[0] < 0 || steps.length > best[1].length) best = [pixel, steps]
  }
  return best
}
