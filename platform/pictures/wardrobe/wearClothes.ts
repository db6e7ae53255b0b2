import sharp from 'sharp'
import type { Photo } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'
import { Pen } from '../kit/Pen'
import { type Raster, readRaster } from '../kit/Raster'
import { drawPattern } from '../people/outfits'
import { dyeCloth } from './changeClothes'
import { findTop } from './findTop'
import type { Garment } from './Garment'

/** A whole head in these units. */
const HEAD = 190
/** How much of the chest must show below the chin, in such lengths. */
const LEAST_CHEST = 0.5

/** Whether a photo shows enough of somebody's clothes to change them. */
export function showsClothes({ seen }: Photo): boolean {
  const [face] = seen.faces
  if (!face) return false
  const { chin, length } = measureFace(face)
  return seen.height - chin[1] > length * LEAST_CHEST
}

/** Gives what somebody wears above the hips the colour and pattern of a garment, even if their face can't be seen. */
export async function changeTop(photo: Photo, garment: Garment): Promise<Photo> {
  const top = findTop(photo)
  if (!top) return photo
  return dyeCloth(photo, top.mask, await weave(garment, photo.raster, top.head / HEAD))
}

function weave(
  { cloth, pattern }: Pick<Garment, 'cloth' | 'pattern'>,
  { width, height }: Raster,
  unit: number,
): Promise<Raster> {
  const pen = new Pen(3, width / unit, height / unit)
  pen.cover(cloth)
  drawPattern(pen, { cloth, pattern }, 0, pen.height, pen.width)
  return readRaster(sharp(pen.svg('all', width, height)))
}
