import type { Face, Photo } from '../../sight/Seen'
import { broad, buildGlasses } from '../emoji/eyewear'
import { fitArms } from '../emoji/fitEyewear'
import { isBare } from '../emoji/wearMood'
import { dropStrangers } from '../guests/dropStrangers'
import { extendPhoto } from '../guests/extendPhoto'
import { readLight } from '../hats/fitHat'
import { poseHead } from '../hats/poseHead'
import type { Painted } from '../surfaces/Painted'
import { paintSurfaces } from '../surfaces/paintSurfaces'
import { shiny } from '../surfaces/weaves'

/** Thin, and so clear that only a lamp shows in it. */
const [FRAME, GLASS, WIRE] = [shiny('#2a1a14', 0.6, 30), { ...shiny('#eef2f4', 0.35, 120), clear: 0.97 }, 1.5]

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
  const pose = poseHead(face)
  const glasses = buildGlasses(broad, FRAME, GLASS, fitArms(photo, pose), WIRE)
  return paintSurfaces(glasses, pose, readLight(photo, face), { isWhole: true })
}
