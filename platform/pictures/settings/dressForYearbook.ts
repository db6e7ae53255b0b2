import type { Face, Photo } from '../../sight/Seen'
import { broad, buildGlasses } from '../emoji/eyewear'
import { isBare } from '../emoji/wearMood'
import { dropStrangers } from '../guests/dropStrangers'
import { extendPhoto } from '../guests/extendPhoto'
import { readLight } from '../hats/fitHat'
import { poseHead } from '../hats/poseHead'
import type { Painted } from '../surfaces/Painted'
import { paintSurfaces } from '../surfaces/paintSurfaces'
import { shiny } from '../surfaces/weaves'

const [FRAME, GLASS] = [shiny('#4a2a1c', 0.8, 30), { ...shiny('#eef2f4', 0.9, 60), clear: 0.88 }]

/** Very big glasses, turned as the head is, for everybody who has none of their own. */
export async function dressForYearbook(given: Photo, wish: string): Promise<Photo> {
  const photo = extendPhoto(dropStrangers(given))
  if (!/big glasses/.test(wish)) return photo
  return {
    ...photo,
    hats: await Promise.all(photo.seen.faces.filter(isBare).map(face => putOn(photo, face))),
  }
}

function putOn(photo: Photo, face: Face): Promise<Painted> {
  const [glasses, pose, light] = [buildGlasses(broad, FRAME, GLASS), poseHead(face), readLight(photo, face)]
  return paintSurfaces(glasses, pose, light, { isWhole: true })
}
