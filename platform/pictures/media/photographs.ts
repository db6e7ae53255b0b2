/*
 * Turns a picture into a toned grey print and, for the worn look, ages that print. Ageing runs in
 * order: the print is made, then faded, stained and torn in one sweep, and scratched last. All of
 * this changes the fresh array from `printSilver`, so the input raster stays as it was.
 */
import type { Random } from '../kit/chance'
import { clamp, noiseOf, type Raster } from '../kit/Raster'
import type { Treat } from './Treat'

const PRINT = [1.05, 0.99, 0.87]
const SCRATCHES = 26

/** Silver on paper, as it left the darkroom. */
export const printSilver: Treat = async ({ data, width, height }) => {
  const result = new Uint8Array(data.length)
  for (let at = 0; at < data.length; at += 3) {
    const light =
      (data[at] as number) * 0.3 + (data[at + 1] as number) * 0.59 + (data[at + 2] as number) * 0.11
    // A middle grey of 128 becomes about 139, 131 and 115: warmer, because blue is held back most.
    for (let channel = 0; channel < 3; channel++)
      result[at + channel] = clamp((light * 0.94 + 12) * (PRINT[channel] as number))
  }
  return { data: result, width, height }
}

/** The same print after ninety years in a drawer: pale, stained, scratched, one corner gone. */
export const printWorn: Treat = async (raster, hand) => {
  const print = await printSilver(raster, hand)
  const { data, width, height } = print
  const [stain, tear] = [noiseOf(40), noiseOf(6)]
  const corner = Math.min(width, height) * 0.24
  for (let y = 0, at = 0; y < height; y++) {
    for (let x = 0; x < width; x++, at += 3) {
      // The sum is smallest at the upper right, so that corner goes; the noise makes the tear
      // ragged.
      const isGone = width - x + y < corner + tear(x, y) * 7
      const isPaper = !isGone && width - x + y < corner + 9 + tear(y, x) * 8
      const blot = Math.max(0, stain(x, y) - 0.5) * 46
      for (let channel = 0; channel < 3; channel++) {
        // Stains take three times as much from blue as from red, which turns them brown.
        const faded = (data[at + channel] as number) * 0.72 + 58 - blot * (channel + 1) * 0.4
        data[at + channel] = isGone ? ([92, 74, 60][channel] as number) : isPaper ? 246 : clamp(faded)
      }
    }
  }
  // Has to follow the sweep, which would otherwise fade the scratches and cover them at the torn
  // corner.
  for (let scratch = 0; scratch < SCRATCHES; scratch++) drawScratch(print, hand.random)
  return print
}

function drawScratch({ data, width, height }: Raster, random: Random) {
  let [x, y, angle] = [random() * width, random() * height, 1.2 + random() * 0.8]
  const length = (0.1 + random() * 0.5) * height
  for (let step = 0; step < length; step++) {
    angle += (random() - 0.5) * 0.06
    x += Math.cos(angle)
    y += Math.sin(angle)
    // Ends the scratch at the border; going on would write into a neighbouring row or past the
    // array.
    if (x < 0 || y < 0 || x >= width || y >= height) return
    const at = ((y | 0) * width + (x | 0)) * 3
    for (let channel = 0; channel < 3; channel++) data[at + channel] = 244 - channel * 8
  }
}
