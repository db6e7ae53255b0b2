import sharp from 'sharp'
import type { Point } from '../../sight/Seen'
import { channelsOf, lighten } from '../kit/colours'
import { Pen } from '../kit/Pen'
import { clamp, type Raster, readRaster } from '../kit/Raster'
import { drawPattern } from '../people/outfits'
import type { Garment } from './Garment'
import { openGarment, SEWN, type SewnName, type View } from './openGarment'
import { readSewn } from './readSewn'

/** Pixels of a sewn garment for the length from the eyes to the chin, and where the chin of who wears it is. */
export const SCALE = 158
export const CHIN: Point = [450, 116]
/** What is worn below a jacket, or a scarf. */
const [SHIRT, JUMPER] = ['#f4f4f2', '#34384a']

/** How far somebody looks aside until their body turns as well: a little, and more. */
const [HALF, SIDE] = [0.15, 0.5]

/**
 * A garment with nobody in it, as a PNG with holes, and apart from it the neck and the arms that show, in the given skin.
 * `turn` says where its wearer looks, as `measureTurn` does.
 */
export async function sewAlone(
  wear: Garment,
  skin: number[],
  turn: number,
): Promise<{ cloth: Buffer; body: Buffer }> {
  const aside = Math.abs(turn)
  const view: View = aside < HALF ? 'front' : aside < SIDE ? 'half' : 'side'
  const [sewn, woven] = await Promise.all([openGarment(chooseCut(wear), view), weaveCloth(wear)])
  const read = readSewn(sewn, {
    cloth: woven,
    second: channelsOf(wear.outfit === 'scarf' ? JUMPER : SHIRT),
    third: channelsOf(findTrim(wear)),
  })
  const { width, height } = SEWN
  const [cloth, body] = [0, 1].map(() => new Uint8Array(width * height * 4))
  const colour = [0, 0, 0]
  for (let pixel = 0; pixel < width * height; pixel++) {
    const { cover, bare } = read(pixel % width, Math.floor(pixel / width), skin, colour)
    if (!cover) continue
    for (const [layer, share] of [
      [cloth, 1 - bare],
      [body, bare > 0 ? 1 : 0],
    ] as const) {
      for (let channel = 0; channel < 3; channel++) layer[pixel * 4 + channel] = clamp(colour[channel])
      layer[pixel * 4 + 3] = cover * share * 255
    }
  }
  // They were photographed looking to the left alone.
  const isMirrored = turn > 0 && view !== 'front'
  const pack = (data: Uint8Array) =>
    sharp(data, { raw: { width, height, channels: 4 } })
      .flop(isMirrored)
      .png({ compressionLevel: 1 })
      .toBuffer()
  const [front, behind] = await Promise.all([pack(cloth), pack(body)])
  return { cloth: front, body: behind }
}

function chooseCut({ outfit, hasTie }: Garment): SewnName {
  if (outfit === 'suit') return hasTie ? 'suit' : 'blazer'
  return outfit
}

function findTrim({ outfit, hasTie, cloth }: Garment) {
  if (hasTie) return '#8c2f39'
  if (outfit === 'duffel') return '#a9764a'
  if (outfit === 'suit') return '#3a3634'
  // Its ribs are of the same wool, without the pattern.
  if (outfit === 'knit') return cloth
  return lighten(cloth, 0.75)
}

/** The cloth as it lies on a table, as large as the garment. */
async function weaveCloth({ weave, cloth, pattern }: Garment): Promise<Raster> {
  const { width, height } = SEWN
  if (weave) return weave
  const pen = new Pen(5, width, height)
  pen.place({ x: CHIN[0], y: CHIN[1], scale: SCALE / 100 }, () => {
    pen.rect(-700, -300, 1400, 1500, cloth)
    if (pattern) pen.place({ x: -420, y: -100 }, () => drawPattern(pen, { cloth, pattern }, 0, 1000, 840))
  })
  return readRaster(sharp(pen.svg('all', width, height)).flatten({ background: cloth }))
}
