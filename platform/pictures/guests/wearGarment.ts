import sharp from 'sharp'
import { blurPlane } from '../../sight/plane/blurPlane'
import { guidePlane } from '../../sight/plane/guidePlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { Pen } from '../kit/Pen'
import { readRaster } from '../kit/Raster'
import { drawGarment, type Garment } from '../people/garments'
import { findShoulders } from './findShoulders'
import { measureTurn } from './measureFace'

/** The units in which clothes are drawn, from the eyes to the chin. */
const FACE = 100
/** How far the front of a jacket turns with a face that looks aside, in those units. */
const TURN = 34

/**
 * Puts a jacket, a shirt or a sweater on somebody's own shoulders. Neck, beard and hair that hangs down stay in front of
 * it.
 */
export async function wearGarment(photo: Photo, wear: Garment): Promise<Photo> {
  const { raster, seen } = photo
  const { width, height } = raster
  const [face] = seen.faces
  const { cover, neck, chin, length, throat } = findShoulders(photo, face)
  const pen = new Pen(5, width, height)
  pen.place({ x: neck.x, y: chin, scale: length / FACE }, () => {
    const collar = { half: (neck.half / length) * FACE, front: throat * FACE, turn: measureTurn(face) * TURN }
    drawGarment(pen, wear, collar)
  })
  const clothes = await readRaster(sharp(pen.svg('all', width, height)).flatten({ background: wear.cloth }))
  const [red, green, blue, rest] = guidePlane(raster, cover, Math.max(2, Math.round(length / 40)), 1e-3)
  const around = blurPlane(seen.figure, width, Math.round(length * 0.16))
  const data = Uint8Array.from(raster.data)
  for (let pixel = 0, at = 0; pixel < cover.length; pixel++, at += 3) {
    if (!seen.figure[pixel]) continue
    const light = red[pixel] * data[at] + green[pixel] * data[at + 1] + blue[pixel] * data[at + 2]
    const share = rise(0.2, 0.8, light / 255 + rest[pixel]) * seen.figure[pixel]
    if (share < 0.01) continue
    // Shoulders are round: they turn away from the light at their outline, and the chin throws a shadow.
    const below = (Math.floor(pixel / width) - chin) / length
    const aside = ((pixel % width) - neck.x) / length
    const shadow = 1 - 0.26 * rise(0.62, 0.1, Math.hypot(aside * 0.9, below - 0.25))
    const shade = (0.66 + 0.34 * rise(0.45, 1, around[pixel])) * shadow
    for (let channel = at; channel < at + 3; channel++)
      data[channel] += (clothes.data[channel] * shade - data[channel]) * share
  }
  return { raster: { ...raster, data }, seen }
}
