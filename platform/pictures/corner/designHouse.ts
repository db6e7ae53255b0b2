import type { Photo } from '../../sight/Seen'
import type { Eyes } from '../guests/Eyes'
import { findMaterial } from './materials'
import { paintRoom } from './paintRoom'
import { showsNoRoom } from './readRoom'
import { turnToEvening } from './turnToEvening'

/** The rooms of a house in the materials that were chosen for it; the first one also in the evening, as the second photo. */
export async function designHouse(photos: Photo[], wish: string, eyes: Eyes): Promise<Photo[]> {
  const [, floor = 'oak'] = /main material ([^,]+)/.exec(wish) ?? []
  const [, wall = 'chalk white'] = /wall colour ([^,]+)/.exec(wish) ?? []
  const paints = { wall: findMaterial(wall), floor: findMaterial(floor) }
  const designed: Photo[] = []
  for (const photo of photos) {
    const things = await eyes.findThings(photo.raster)
    const raster = !showsNoRoom(photo, things) ? await paintRoom(photo.raster, things, paints) : photo.raster
    designed.push({ ...photo, raster })
  }
  const [first, ...others] = designed
  return [first, { ...first, raster: turnToEvening(first.raster) }, ...others]
}
