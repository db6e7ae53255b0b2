import sharp from 'sharp'
import { addChest } from '../../pictures/guests/addChest'
import { canDress } from '../../pictures/guests/canDress'
import { takeOffBrim } from '../../pictures/hats/wearHats'
import { Pen } from '../../pictures/kit/Pen'
import { clamp, type Raster, readRaster } from '../../pictures/kit/Raster'
import { snowOnHair } from '../../pictures/seasons/snowOnHair'
import { dressAnew } from '../../pictures/settings/wardrobe'
import type { Garment } from '../../pictures/wardrobe/Garment'
import type { Photo } from '../../sight/Seen'
import { flow, sway } from '../motion'
import { type Portrait, SIZE } from './filmPortrait'

/** Houses and flakes are drawn on a sheet of this size. */
const UNITS = { width: 300, height: 400 }
/** What keeps somebody warm, if their own clothes can go. */
const COAT: Garment = { outfit: 'duffel', cloth: '#4a5a72' }

/** The first snow: it falls behind and before somebody, and stays on their hair and shoulders. */
export const SNOW_DAY: Portrait = {
  dress: async given => {
    if (given.seen.faces.length !== 1) return undefined
    const photo = await takeOffBrim(given)
    return canDress(photo, 1) ? dressAnew(addChest(photo), COAT, () => photo) : undefined
  },
  hat: 'a bobble hat',
  light: coolDown,
  place: drawVillage,
  cover: snowOnHair,
  smiles: true,
  behind: () => time => drawSnow(time, true),
  before: () => time => drawSnow(time, false),
}

/** How much of all colours is left under a white sky, and what it adds. */
const [COLOUR, WHITE] = [0.88, [1, 3, 7]]

function coolDown({ raster }: Photo): Raster {
  const data = new Uint8Array(raster.data.length)
  for (let at = 0; at < data.length; at += 3) {
    const colour = raster.data.subarray(at, at + 3)
    const light = colour[0] * 0.3 + colour[1] * 0.59 + colour[2] * 0.11
    for (const [channel, added] of WHITE.entries())
      data[at + channel] = clamp(light + (colour[channel] - light) * COLOUR + added)
  }
  return { ...raster, data }
}

/** Houses along the street: where their gables are across the sheet, how high these are, and how wide, in parts of it. */
const HOUSES: [x: number, top: number, wide: number, wall: string][] = [
  [0.3, 0.44, 0.15, '#8c93a6'],
  [0.7, 0.42, 0.15, '#9a8f98'],
  [0.08, 0.27, 0.3, '#7d6f78'],
  [0.93, 0.24, 0.32, '#6c7a90'],
]
const STREET = 0.72

/** A village street in the blue light of a winter afternoon, out of focus: lamps are on already. */
async function drawVillage(back: Raster): Promise<Raster> {
  const { width, height } = UNITS
  const pen = new Pen(12, width, height)
  pen.cover(pen.linear(['#8fa4bf', '#bccadb', '#e6e6ea']))
  pen.blur(5, () => {
    for (const [x, top, wide, wall] of HOUSES) drawHouse(pen, { x, top, wide, wall })
    pen.rect(-40, height * STREET, width + 80, height, '#e3e9f1')
  })
  pen.blur(3, () => {
    for (const [x, y] of [
      [0.17, 0.3],
      [0.86, 0.34],
      [0.4, 0.52],
      [0.61, 0.53],
    ]) {
      pen.glow(width * x, height * y, 46, '#ffcf8a', 0.6)
      pen.circle(width * x, height * y, 6, '#fff0cf')
    }
  })
  return readRaster(sharp(pen.svg('all', back.width, back.height)))
}

/** A gable under snow, with light in its windows. */
function drawHouse(pen: Pen, { x, top, wide, wall }: { x: number; top: number; wide: number; wall: string }) {
  const { width, height } = UNITS
  const [middle, half, roof] = [x * width, (wide * width) / 2, height * top]
  const eaves = roof + half * 0.9
  pen.path(
    `M${middle - half} ${eaves}L${middle} ${roof}L${middle + half} ${eaves}V${height * STREET + 8}H${middle - half}Z`,
    wall,
  )
  pen.line(
    `M${middle - half * 1.15} ${eaves + 4}L${middle} ${roof}L${middle + half * 1.15} ${eaves + 4}`,
    '#f4f7fb',
    half * 0.3,
  )
  for (const row of [0.25, 1.1])
    for (const side of [-0.45, 0.45])
      pen.rect(middle + half * (side - 0.16), eaves + half * row, half * 0.32, half * 0.46, '#ffc66e')
}

/** Flakes far behind somebody are many and small; the few before them are large, and out of focus. */
function drawSnow(time: number, isFar: boolean): Buffer {
  const { width, height } = UNITS
  const pen = new Pen(isFar ? 21 : 8, width, height)
  pen.times(isFar ? 150 : 24, index => {
    const [x, start, size] = [pen.between(0, width), pen.between(0, height + 40), pen.random()]
    const y = flow(start, time * (isFar ? 1 : 2), height + 40) - 20
    const at = x + sway(time, 1, index / 7) * (isFar ? 5 : 10)
    if (isFar) pen.circle(at, y, 0.7 + size * 1.7, '#ffffff', { opacity: 0.55 + size * 0.4 })
    else pen.glow(at, y, 3 + size ** 3 * 13, '#ffffff', 0.95 - size * 0.35)
  })
  // What has been blown up from the ground hides where a photo ends.
  if (!isFar) {
    const fog = pen.linear([
      ['#f3f6fa', 0],
      ['#f3f6fa', 0.26],
    ])
    pen.rect(0, height * 0.92, width, height * 0.08, fog)
  }
  return pen.svg('all', SIZE.width, SIZE.height)
}
