import sharp from 'sharp'
import type { Raster } from '../../pictures/kit/Raster'
import { toSharp } from '../../pictures/kit/Raster'
import { restorePhoto } from '../../pictures/repair/restorePhoto'
import { findMain, type Main } from '../findMain'
import { openPhoto } from '../openPhoto'
import { type ColourPlanes, readLight, splitColours } from '../plane/colourPlanes'
import { guidePlane } from '../plane/guidePlane'
import { type Size, stretchRows } from '../plane/resizePlane'
import { rise } from '../plane/rise'
import type { Photo } from '../Seen'
import { type Everybody, findEverybody } from './findEverybody'
import { tintPeople } from './tintPeople'
import type { Shades, Tint } from './tints'
import { tintThings } from './tintThings'

/** The tone of the print itself: cool in the shade, cream in the light. */
const PRINT: Shades = [
  [-0.008, 0.004, 0],
  [0.05, 0.003, -0.06],
]

const MAX_SIDE = 4096
/** Less colour than this, on average, is the tone of old paper. */
const PALE = 0.06
const JPEG = { quality: 92 }

/** Colours an old photo as a hand would. Light and dark stay as they are, so dark skin stays dark. */
export async function colourise(file: Uint8Array): Promise<Uint8Array> {
  const photo = await openPhoto(file)
  const large = sharp(file)
    .rotate()
    .flatten({ background: '#fff' })
    .resize({ width: MAX_SIDE, height: MAX_SIDE, fit: 'inside', withoutEnlargement: true })
  // Faded colours come back by themselves once light and dark are apart again.
  if (measureColour(photo.raster) > PALE) {
    return large.normalise({ lower: 1, upper: 99 }).modulate({ saturation: 1.35 }).jpeg(JPEG).toBuffer()
  }
  const whole = await restorePhoto(photo, openPhoto)
  // What was mended is only there in the size in which it was looked at.
  if (whole.raster.width !== photo.raster.width)
    return toSharp(await colourPhoto(whole))
      .jpeg(JPEG)
      .toBuffer()
  const { data, info } = await large
    .greyscale()
    .normalise({ lower: 1, upper: 99 })
    .raw()
    .toBuffer({ resolveWithObject: true })
  const grey = data.filter((_, at) => at % info.channels === 0)
  return toSharp(await layTints(whole, grey, info))
    .jpeg(JPEG)
    .toBuffer()
}

/** Gives a photo in black and white its colours, in the size in which it is painted. */
export async function colourPhoto(photo: Photo): Promise<Raster> {
  const light = readLight(splitColours(photo.raster)).map(value => value * 255)
  return layTints(photo, light, photo.raster)
}

async function layTints(photo: Photo, light: ArrayLike<number>, { width, height }: Size): Promise<Raster> {
  const tints = chooseTints(await findMain(photo), await findEverybody(photo))
  const readRow = stretchRows(photo.raster, { width, height })
  const rows = tints.map(() => new Float32Array(width))
  const data = new Uint8ClampedArray(width * height * 3)
  for (let y = 0, pixel = 0; y < height; y++) {
    for (const [index, tint] of tints.entries()) readRow(tint, y, rows[index])
    for (let x = 0; x < width; x++, pixel++) {
      const own = light[pixel] / 255
      // Black and white take no colour.
      const strength = Math.sqrt(Math.max(0, 4 * own * (1 - own))) * 255
      for (let channel = 0; channel < 3; channel++)
        data[pixel * 3 + channel] = own * 255 + rows[channel][x] * strength
    }
  }
  return { data: new Uint8Array(data.buffer), width, height }
}

function measureColour({ data }: Raster): number {
  let [sum, count] = [0, 0]
  const means = [0, 0, 0]
  for (let at = 0; at < data.length; at += 3 * 31, count++) {
    for (let channel = 0; channel < 3; channel++) means[channel] += data[at + channel] - data[at + 1]
  }
  const [red, , blue] = means.map(value => value / count)
  // What all places have in common is the paper.
  for (let at = 0; at < data.length; at += 3 * 31) {
    sum += Math.abs(data[at] - data[at + 1] - red) + Math.abs(data[at + 2] - data[at + 1] - blue)
  }
  return sum / count / 255
}

/** Where which colour belongs, softly bounded by the edges of the photo. */
function chooseTints(
  { raster, seen, thing, isOpen }: Main,
  { faces, figure: people }: Everybody,
): ColourPlanes {
  const { width, height } = seen
  const light = stretchLight(readLight(splitColours(raster)))
  // On a plain wall the least doubt would be seen.
  const figure = (faces.length ? people : seen.figure).map(value => rise(0.15, 0.85, value))
  const tints = [0, 1, 2].map(() => new Float32Array(light.length)) as ColourPlanes
  const lay = (mask: Float32Array, tint: Tint, strength: number) => {
    for (let pixel = 0; pixel < mask.length; pixel++) {
      const share = mask[pixel] * strength
      if (share < 0.01) continue
      for (let channel = 0; channel < 3; channel++)
        tints[channel][pixel] += (tint[channel] - tints[channel][pixel]) * share
    }
  }
  const shade = (mask: Float32Array, [dark, bright]: Shades) => {
    lay(mask, dark, 1)
    const lit = mask.map((value, pixel) => value * rise(0.2, 0.7, light[pixel]))
    lay(lit, bright, 1)
  }
  const canvas = { light, figure, width, height, lay, shade }
  shade(new Float32Array(light.length).fill(1), PRINT)
  if (faces.length) tintPeople(canvas, faces)
  else tintThings(canvas, { thing, isOpen })
  const grey = {
    width,
    height,
    data: new Uint8Array(light.length * 3).map((_, at) => light[(at / 3) | 0] * 255),
  }
  const radius = Math.max(2, Math.round(width / 130))
  return tints.map(tint => {
    const [red, green, blue, rest] = guidePlane(grey, tint, radius, 1e-3)
    return rest.map((value, pixel) => value + (red[pixel] + green[pixel] + blue[pixel]) * light[pixel])
  }) as ColourPlanes
}

/** Old prints have faded: from black to white they use a part of the scale. */
function stretchLight(light: Float32Array): Float32Array {
  const sorted = light.filter((_, pixel) => pixel % 13 === 0).sort()
  const [black, white] = [0.01, 0.99].map(share => sorted[Math.floor(sorted.length * share)])
  return light.map(value => Math.min(1, Math.max(0, (value - black) / Math.max(0.1, white - black))))
}
