import sharp from 'sharp'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import { findBounds } from '../guests/cutSheet'
import type { Sheet } from '../kit/Pen'
import type { Painted } from '../surfaces/Painted'

export type Box = Painted['box']
/** A picture and its place, from the middle of the sticker. */
export type Layer = { sheet: Sheet; box: Box }

/** The white edge of a sticker and its shadow, in parts of its side. */
const [BORDER, SHADOW] = [0.024, 0.02]
/** Room for both around a sticker, and how much larger it may become to fill its place. */
const [AIR, LARGER] = [1.4, 1.25]
/** Hats may reach beyond a sticker before all of it is made to fit. */
const ROOM = 2
const PNG = { compressionLevel: 1 }

/** How somebody on a sticker is held: the other way round, and leant to one side, in degrees. */
export type Held = { isMirrored: boolean; lean: number }

const LEANS = [0, 7, -5, 9, -8, 4, -10, 6, -3]

/** Nobody holds their head still from one sticker to the next, and every other one looks the other way. */
export const holdNext = (index: number): Held => ({
  isMirrored: index % 2 === 1,
  lean: LEANS[index % LEANS.length],
})

/** Lays somebody and what is around them on top of each other and cuts them out together, with a white edge, in the middle of a square. */
export async function cutSticker(own: Layer[], others: Layer[], side: number, held?: Held): Promise<Sheet> {
  const wide = Math.round(side * ROOM)
  const figure = await layOut(own, wide, held)
  const data = await sharp(figure, { raw: { width: wide, height: wide, channels: 4 } })
    .composite(await Promise.all(others.map(layer => fitLayer(layer, wide))))
    .raw()
    .toBuffer()
  const solid = new Float32Array(wide * wide)
  for (let pixel = 0; pixel < solid.length; pixel++) solid[pixel] = data[pixel * 4 + 3] / 255
  sharpenEdge(solid, wide, side)
  addEdge(data, solid, wide, side)
  const box = findBounds(solid, wide, Math.ceil(side * (BORDER + SHADOW) * AIR))
  const longest = Math.max(box.width, box.height)
  const fit = Math.min(LARGER, side / longest)
  const size = { width: Math.floor(box.width * fit), height: Math.floor(box.height * fit) }
  const cut = { left: box.x, top: box.y, width: box.width, height: box.height }
  const raw = { width: wide, height: wide, channels: 4 } as const
  const whole = await sharp(data, { raw }).extract(cut).png(PNG).toBuffer()
  const [left, top] = [Math.floor((side - size.width) / 2), Math.floor((side - size.height) / 2)]
  const [right, bottom] = [side - size.width - left, side - size.height - top]
  const file = await sharp(whole)
    .resize(size)
    .extend({ left, top, right, bottom, background: '#0000' })
    .png(PNG)
    .toBuffer()
  return { file, width: side, height: side }
}

async function layOut(
  layers: Layer[],
  wide: number,
  { isMirrored, lean }: Held = { isMirrored: false, lean: 0 },
) {
  const raw = { width: wide, height: wide, channels: 4 } as const
  const flat = await sharp({ create: { ...raw, background: '#0000' } })
    .composite(await Promise.all(layers.map(layer => fitLayer(layer, wide))))
    .raw()
    .toBuffer()
  if (!isMirrored && !lean) return flat
  const turned = sharp(flat, { raw }).flop(isMirrored)
  if (!lean) return turned.raw().toBuffer()
  const { data, info } = await turned
    .rotate(lean, { background: '#0000' })
    .raw()
    .toBuffer({ resolveWithObject: true })
  const [left, top] = [Math.floor((info.width - wide) / 2), Math.floor((info.height - wide) / 2)]
  return sharp(data, { raw: { width: info.width, height: info.height, channels: 4 } })
    .extract({ left, top, width: wide, height: wide })
    .raw()
    .toBuffer()
}

/** What of a picture lies in a square, of which its place counts from the middle. */
async function fitLayer({ sheet, box }: Layer, wide: number) {
  const [left, top] = [Math.round(wide / 2 + box.x), Math.round(wide / 2 + box.y)]
  const size = { width: Math.max(1, Math.round(box.width)), height: Math.max(1, Math.round(box.height)) }
  const [x, y] = [Math.max(0, -left), Math.max(0, -top)]
  const width = Math.min(size.width - x, wide - Math.max(0, left))
  const height = Math.min(size.height - y, wide - Math.max(0, top))
  const whole = await sharp(sheet.file)
    .resize({ ...size, fit: 'fill' })
    .png(PNG)
    .toBuffer()
  const input = await sharp(whole).extract({ left: x, top: y, width, height }).png(PNG).toBuffer()
  return { input, left: Math.max(0, left), top: Math.max(0, top) }
}

/** Scissors leave no haze around a cheek, and no steps. */
function sharpenEdge(solid: Float32Array, wide: number, side: number) {
  const smooth = blurPlane(solid, wide, Math.max(1, Math.round(side * 0.0025)))
  for (let pixel = 0; pixel < solid.length; pixel++)
    solid[pixel] = rise(0.02, 0.2, solid[pixel]) * rise(0.42, 0.72, smooth[pixel])
}

/** White around the outline, and a soft shadow on the sheet. */
function addEdge(data: Buffer, solid: Float32Array, wide: number, side: number) {
  const border = Math.max(2, Math.round(side * BORDER))
  const grown = blurPlane(solid, wide, border).map(value => rise(0.085, 0.125, value))
  const soft = blurPlane(grown, wide, Math.max(2, Math.round(side * SHADOW)))
  const [aside, below] = [Math.round(side * 0.006), Math.round(side * 0.018)]
  for (let pixel = 0; pixel < solid.length; pixel++) {
    const own = solid[pixel]
    const white = grown[pixel]
    const shade = 0.34 * (soft[pixel - below * wide - aside] ?? 0)
    const cover = white + shade * (1 - white)
    if (!cover) continue
    for (let channel = 0; channel < 3; channel++) {
      const ground = (255 * white + SHADE[channel] * shade * (1 - white)) / cover
      data[pixel * 4 + channel] = data[pixel * 4 + channel] * own + ground * (1 - own)
    }
    data[pixel * 4 + 3] = 255 * Math.max(own, cover)
  }
}

const SHADE = [42, 31, 74]
