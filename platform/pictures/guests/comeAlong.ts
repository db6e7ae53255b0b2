import type { Photo } from '../../sight/Seen'
import { keepHead } from '../pets/keepHead'
import { extendPhoto } from './extendPhoto'
import { type Light, lightFromBehind } from './lightFromBehind'
import { keepOne } from './partPeople'
import { roundCuts } from './roundCuts'

/** Somebody joins a group in what they have on, in the light of that place. Of animals only the head is as large. */
export async function comeAlong(photo: Photo, light: Light): Promise<Photo> {
  const alone = photo.seen.faces.length
    ? extendPhoto(roundCuts(keepOne(photo)))
    : roundCuts(await keepHead(photo))
  return lightFromBehind(alone, light)
}
