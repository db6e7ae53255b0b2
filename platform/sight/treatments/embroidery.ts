/*
 * Covers the figure of a photo with short threads on a woven ground. The ground comes first, with
 * the figure's shadow on it, and each stitch is written straight into those same planes, so later
 * threads cover earlier ones and thick ones must go before thin. Colour and direction come from a
 * flattened copy of the photo, which the stitches leave unchanged.
 */
import { createRandom, type Random } from '../../pictures/kit/chance'
import { channelsOf } from '../../pictures/kit/colours'
import { blurPlane } from '../plane/blurPlane'
import { type ColourPlanes, joinColours, readLight, splitColours, strengthen } from '../plane/colourPlanes'
import { createGrain } from '../plane/createGrain'
import { type Flow, findFlow } from '../plane/findFlow'
import { flattenColours } from '../plane/flattenColours'
import type { Treatment } from './Treatment'

const CLOTH = '#28527a'
/** Threads from thick to thin: radius, length, and for which fineness they are. */
const THREADS = [
  [3.4, 26, 0, 0.75],
  [2.6, 20, 0, 0.75],
  [1.7, 11, 0.42, 2],
  [1.3, 8, 0.42, 2],
  [0.95, 5, 0.75, 2],
  [0.9, 4.5, 0.8, 2],
]
/** A box of threads has only so many colours. */
const TONES = 11

/** Stitches that follow the shapes, on woven cloth. */
export const embroidery: Treatment = (photo, { figure, fine }, palette = [CLOTH]) => {
  const { width, height } = photo
  const unit = Math.max(width, height) / 1024
  const random = createRandom(5)
  const colours = strengthen(flattenColours(splitColours(photo), width, 2, 0.001), 1.3)
  const flow = findFlow(readLight(colours), width, 7)
  const cloth = weaveCloth(figure, width, palette[0] ?? CLOTH, unit)
  for (const [thickness, length, from, to] of THREADS) {
    const radius = thickness * unit
    // Rows lie closer than a thread is wide, so that little cloth shows: a radius of 3.4 gives
    // rows 5.27 apart for threads 6.8 wide.
    const gap = radius * 1.55
    const places: [x: number, y: number, order: number][] = []
    for (let y = 0; y < height; y += gap) {
      for (let x = 0; x < width; x += gap * 2.4)
        places.push([x + (random() - 0.5) * gap * 2, y + (random() - 0.5) * gap, random()])
    }
    // In a random order the stitches do not overlap row upon row like roof tiles.
    places.sort((a, b) => a[2] - b[2])
    for (const [x, y] of places) {
      // Jitter can push a place off the sheet, and its index would then belong to another row or
      // to none.
      if (x < 0 || y < 0 || x >= width || y >= height) continue
      const pixel = (y | 0) * width + (x | 0)
      if (figure[pixel] < 0.5 || fine[pixel] < from || fine[pixel] > to) continue
      const stitch = { x, y, radius, half: length * unit * (0.35 + random() * 0.3) }
      sew(cloth, colours, width, flow, stitch, random)
    }
  }
  return joinColours(cloth, width)
}

function weaveCloth(figure: Float32Array, width: number, colour: string, unit: number): ColourPlanes {
  const grain = createGrain(width, figure.length / width, 1, 3)
  const shadow = blurPlane(figure, width, Math.round(7 * unit))
  const thread = 5 * unit
  const drop = Math.round(6 * unit) * width
  const weave = figure.map((_, pixel) => {
    const x = pixel % width
    const y = (pixel - x) / width
    const isOver = (Math.floor(x / thread) + Math.floor(y / thread)) & 1
    const bend = Math.sin((((isOver ? x : y) / thread) % 1) * Math.PI)
    const light = 0.78 + 0.26 * bend + (grain[pixel] - 0.5) * 0.16
    // Reading some rows higher makes the shadow fall downwards. In the top rows that index would
    // be negative, and x picks the same column in the first row.
    return light * (1 - 0.55 * shadow[Math.max(x, pixel - drop)])
  })
  return channelsOf(colour).map(value => weave.map(light => (light * value) / 255)) as ColourPlanes
}

type Stitch = { x: number; y: number; radius: number; half: number }

/** A twisted thread, round and shiny, that ends where the colour changes. */
function sew(
  cloth: ColourPlanes,
  colours: ColourPlanes,
  width: number,
  flow: Flow,
  { x, y, radius, half }: Stitch,
  random: Random,
) {
  const height = cloth[0].length / width
  const start = (y | 0) * width + (x | 0)
  const shade = 0.93 + random() * 0.14
  // In steps of 1/11 a value of 0.4 becomes 4/11, about 0.36.
  const thread = colours.map(plane => (Math.round(plane[start] * TONES) / TONES) * shade)
  const angle = Math.atan2(flow.down[start], flow.across[start]) + (random() - 0.5) * 0.35
  const [right, down] = [Math.cos(angle), Math.sin(angle)]
  for (let along = -half; along <= half; along += 0.6) {
    const [px, py] = [x + right * along, y + down * along]
    const there = Math.min(height - 1, Math.max(0, py | 0)) * width + Math.min(width - 1, Math.max(0, px | 0))
    // Only these steps are skipped, so a thread goes on beyond a narrow strip of another colour. A
    // difference of 0.12 in each channel makes 0.36, which is too much.
    if (colours.reduce((sum, plane) => sum + Math.abs(plane[there] - plane[start]), 0) > 0.35) continue
    const end = 1 - (Math.abs(along) / half) ** 6 * 0.4
    for (let offset = -radius; offset <= radius; offset += 0.6) {
      const column = (px - down * offset + 0.5) | 0
      const row = (py + right * offset + 0.5) | 0
      if (column < 0 || row < 0 || column >= width || row >= height) continue
      // The shine peaks at 1.1, a quarter of the radius off the middle. Towards one edge the root
      // would be of a negative number; held at 0, it leaves 0.66.
      const round = 0.66 + 0.44 * Math.sqrt(Math.max(0, 1 - (offset / radius + 0.25) ** 2))
      const light = round * end * (1 + 0.07 * Math.sin(along * 2.2 + offset * 2))
      for (let channel = 0; channel < 3; channel++)
        cloth[channel][row * width + column] = thread[channel] * light + 0.015
    }
  }
}
