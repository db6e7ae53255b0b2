import sharp from 'sharp'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'
import type { Colour } from '../kit/colours'
import { Pen } from '../kit/Pen'
import { clamp, type Raster, readRaster } from '../kit/Raster'
import type { Season } from './readSeason'

/** A wall that is as plain as that, in levels of light, says nothing of a place; and black ones hide where hair ends. */
const [PLAIN, DARK] = [24, 110]
/** Its colours from top to bottom, and what stands there out of focus. */
const GARDENS: Record<Season, { air: Colour[]; spots: Colour[] }> = {
  winter: { air: ['#dbe5f0', '#b9c8d8'], spots: ['#f6faff', '#93a8be', '#ffffff', '#c9d6e4'] },
  spring: { air: ['#dfe8c8', '#9fbd7c'], spots: ['#f6d3de', '#fbe9ee', '#b9d48f', '#f0b9cb'] },
  summer: { air: ['#d3e2a0', '#7fa65a'], spots: ['#f4efb0', '#5f8f45', '#b4d17c', '#fff6cf'] },
  autumn: { air: ['#f5e0b4', '#dcae72'], spots: ['#e39a5c', '#f6d488', '#c98052', '#fae8bd'] },
}

/** The colour of a plain wall behind somebody; nothing where there is a place to see. */
export function findPlainWall({ raster, seen }: Photo): number[] | undefined {
  if (!seen.faces.length) return undefined
  const sums = [0, 0, 0]
  let [squares, count] = [0, 1]
  for (let pixel = 0; pixel < seen.figure.length; pixel += 7) {
    if (seen.figure[pixel] > 0.02) continue
    for (const channel of [0, 1, 2]) sums[channel] += raster.data[pixel * 3 + channel]
    squares += lightAt(raster.data, pixel * 3) ** 2
    count++
  }
  const wall = sums.map(sum => sum / count)
  const mean = lightAt(wall, 0)
  return mean > DARK && Math.sqrt(Math.max(0, squares / count - mean ** 2)) < PLAIN ? wall : undefined
}

/** How far from an outline, in parts of the width, some of the wall may have been taken for hair. */
const RIM = 0.07
/** Where hair is beside a face, and where collars begin below it, in lengths from the eyes to the chin. */
const [BESIDE, COLLAR, SOFT] = [1.05, 0.2, 0.3]
/** A wall is white from there on, in its darkest channel. */
const LIGHT = 150
/** How light a gap between locks is beside such a wall. */
const GAP = [0.66, 0.94]
/** How unlike the wall that is, and a strand before it, in levels of red, green and blue. */
const [LOCK, STRAND] = [
  [95, 25],
  [170, 70],
]

/** Whoever stood before a plain wall stands in a garden, far enough away to be no more than colours and light. */
export async function growGarden({ raster, seen }: Photo, season: Season, wall: number[]): Promise<Raster> {
  const { width, height } = raster
  const garden = await drawGarden(season, width, height)
  const near = blurPlane(seen.figure, width, Math.round(width * RIM))
  const heads = seen.faces.map(measureFace)
  /** Beside a face hangs hair; a shining forehead and a white collar are as light as a wall, too. */
  const measureHair = (pixel: number) => {
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    const shares = heads.map(
      ({ eyes, chin, length }) =>
        rise(BESIDE, BESIDE + SOFT, Math.abs(x - eyes[0]) / length) *
        rise(COLLAR + SOFT, COLLAR, (y - chin[1]) / length),
    )
    return Math.min(...shares)
  }
  const light = lightAt(wall, 0)
  const isLight = Math.min(...wall) > LIGHT
  const data = Uint8Array.from(raster.data)
  for (const [pixel, figure] of seen.figure.entries()) {
    const at = pixel * 3
    const behind = rise(0.9, 0.2, figure)
    const among = figure && near[pixel] < 0.998 ? rise(0.998, 0.92, near[pixel]) * measureHair(pixel) : 0
    if (!behind && !among) continue
    const unlike = Math.hypot(...wall.map((value, channel) => value - data[at + channel]))
    const share = isLight
      ? Math.max(behind, among * rise(GAP[0], GAP[1], lightAt(data, at) / light))
      : Math.max(behind * rise(STRAND[0], STRAND[1], unlike), among * rise(LOCK[0], LOCK[1], unlike))
    for (const channel of [0, 1, 2]) {
      const [own, next] = [data[at + channel], garden.data[at + channel]]
      // Before a white wall hair lets the garden through as it let the wall; a dark wall has to be taken out of it first.
      const seenThrough = isLight ? (own * next) / wall[channel] : own + next - wall[channel]
      data[at + channel] = clamp(own + (seenThrough - own) * share)
    }
  }
  return { data, width, height }
}

function drawGarden(season: Season, width: number, height: number): Promise<Raster> {
  const { air, spots } = GARDENS[season]
  const pen = new Pen(7, width, height)
  pen.cover(pen.linear(air))
  pen.blur(height * 0.026, () =>
    pen.times(60, () => {
      const [x, y] = [pen.between(0, width), height * pen.between(0, 1) ** 0.8]
      pen.circle(x, y, height * pen.between(0.03, 0.11), pen.pick(spots), {
        opacity: pen.between(0.3, 0.7),
      })
    }),
  )
  return readRaster(sharp(pen.svg('all', width, height)))
}

const lightAt = (data: ArrayLike<number>, at: number) =>
  data[at] * 0.3 + data[at + 1] * 0.59 + data[at + 2] * 0.11
