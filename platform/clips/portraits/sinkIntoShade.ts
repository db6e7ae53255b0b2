import type { Raster } from '../../pictures/kit/Raster'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'

/** From where on down a picture gets darker, and where it is darkest, in parts of its height. */
const USUAL = { from: 0.72, to: 1, most: 0.3 }
/** The same where leaves stand before somebody. */
const HIDING = { from: 0.64, to: 0.84, most: 0.97 }
/** So much of what is beside somebody and of their foot has the colours of leaves then. */
const [FIELD, FOOT] = [0.45, 0.3]

type Shade = readonly [red: number, green: number, blue: number]

/** At night nobody sees what is close to the ground, nor what stood before somebody where their photo was taken. */
export function sinkIntoShade(raster: Raster, given: Photo, shade: Shade): Raster {
  const { data, width, height } = raster
  const { from, to, most } = standsInLeaves(given) ? HIDING : USUAL
  const result = Uint8Array.from(data)
  for (let y = Math.floor(height * from); y < height; y++) {
    const share = rise(from, to, y / height) * most
    for (let at = y * width * 3; at < (y + 1) * width * 3; at++)
      result[at] = data[at] + (shade[at % 3] - data[at]) * share
  }
  return { ...raster, data: result }
}

function standsInLeaves({ raster: { data, width, height }, seen: { figure } }: Photo): boolean {
  const [own, beside] = [
    { leaves: 0, all: 1 },
    { leaves: 0, all: 1 },
  ]
  for (let pixel = Math.floor(height * 0.84) * width; pixel < figure.length; pixel += 5) {
    const [red, green, blue] = data.subarray(pixel * 3, pixel * 3 + 3)
    const part = figure[pixel] > 0.5 ? own : beside
    part.all++
    // Evening light makes them yellow.
    if (green > red * 0.68 && blue < green * 0.76) part.leaves++
  }
  return own.leaves > own.all * FOOT && beside.leaves > beside.all * FIELD && beside.all > own.all * 0.08
}
