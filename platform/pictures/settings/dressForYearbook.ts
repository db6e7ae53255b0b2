import type { Face, Photo, Point } from '../../sight/Seen'
import { broad, buildGlasses } from '../emoji/eyewear'
import { isBare } from '../emoji/wearMood'
import { findClothes } from '../guests/findClothes'
import type { Guest } from '../guests/Guest'
import { measureFace } from '../guests/measureFace'
import { readLight } from '../hats/fitHat'
import { poseHead } from '../hats/poseHead'
import type { Painted } from '../surfaces/Painted'
import { paintSurfaces } from '../surfaces/paintSurfaces'
import { shiny } from '../surfaces/weaves'

const [FRAME, GLASS] = [shiny('#4a2a1c', 0.8, 30), { ...shiny('#eef2f4', 0.9, 60), clear: 0.88 }]

/** Very big glasses, turned as the head is, for everybody who has none of their own. */
export async function dressForYearbook(photo: Photo, wish: string): Promise<Photo> {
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

/** Where pins sit, beside and below the chin, and how large they are, in lengths from there to the eyes. */
const PIN = { beside: 0.72, below: 1.2, size: 0.13 }
/** Where else cloth is looked for, near and far from there. */
const ASIDE = [0, -0.15, 0.15, -0.3, 0.3, -0.45, 0.45]
const DOWN = [0, 0.15, 0.3, -0.15, -0.3, 0.45, 0.7, 0.95]

/** A place on somebody's chest where a pin lies on cloth all over, above `foot` in the photo. */
export function findPinPlace({ photo, heads }: Guest, foot: number): { at: Point; size: number } | undefined {
  const [head] = heads
  if (!head) return undefined
  const { chin, length } = measureFace(head.face)
  const { width } = photo.seen
  const cloth = findClothes(photo)
  const size = PIN.size * length
  const clothAt = ([x, y]: Point) =>
    x >= 0 && x < width && y < foot ? cloth[Math.round(y) * width + Math.round(x)] : 0
  const around = Array.from({ length: 9 }, (_, index) => index)
  const isCloth = ([x, y]: Point) =>
    around.every(index => {
      const reach = index ? size * 1.5 : 0
      return clothAt([x + Math.cos(index) * reach, y + Math.sin(index) * reach]) > 0.8
    })
  // Cuffs are of cloth as well: on the way from a chest to the pin there is nothing else.
  const isChest = ([x, y]: Point) =>
    around.every(index => clothAt([x + ((chin[0] - x) * index) / 14, y]) > 0.5)
  const places = [1, -1].flatMap(side =>
    DOWN.flatMap(down =>
      ASIDE.map(
        (aside): Point => [
          chin[0] + side * (PIN.beside + aside) * length,
          chin[1] + (PIN.below + down) * length,
        ],
      ),
    ),
  )
  const at = places.find(place => isCloth(place) && isChest(place))
  return at && { at, size }
}
