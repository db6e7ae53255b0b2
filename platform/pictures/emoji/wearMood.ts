import type { Face, Photo } from '../../sight/Seen'
import { fitPetHat, readLight } from '../hats/fitHat'
import { poseHead } from '../hats/poseHead'
import { measureTurn } from '../heads/measureFace'
import type { Pet } from '../pets/findPetHead'
import type { Ring } from '../surfaces/lathe'
import type { Light } from '../surfaces/lightSurfaces'
import type { Painted } from '../surfaces/Painted'
import { dot, type Pose, type Way } from '../surfaces/Pose'
import { paintSurfaces } from '../surfaces/paintSurfaces'
import type { Built } from '../surfaces/Surface'
import { castOnFace } from './castOnFace'
import { fitArms, reachEars } from './fitEyewear'
import type { Mood } from './moods'

/** What sits on top of the hair is narrower than a head. */
const TOP: Ring = { wide: 58, deep: 62 }
const ON_PET: Ring = { wide: 92, deep: 96 }
/** Where the middle of a head lies behind its eyes, and how deep things sink into hair, in millimetres. */
const [BEHIND, SINK] = [-80, 16]
/** Small hats leave the room to the face. */
const SMALLER = 0.74
/** How far from above what sits on top is seen at least. */
const ABOVE = (7 * Math.PI) / 180

/** What somebody wears to show how they feel, in pixels of their photo, of which each is shown `size` large. */
export async function wearMood(
  pet: Pet,
  face: Face | undefined,
  mood: Pick<Mood, 'onFace' | 'onTop' | 'onPet'>,
  size: number,
  /** Where the picture of a head ends, if that is below its hair. */
  top = 0,
): Promise<Painted[]> {
  if (!face) {
    const worn = mood.onPet && (await fitPetHat(pet, mood.onPet(ON_PET), ON_PET, size))
    return worn ? [worn] : []
  }
  const { photo } = pet
  const [pose, light] = [poseHead(face), readLight(photo, face)]
  const worn = [
    wearOnFace(photo, face, mood, { pose, size, light }),
    mood.onTop && paint(light, mood.onTop(TOP), climb(photo, pose, top), size),
  ]
  return (await Promise.all(worn)).filter(hat => !!hat)
}

type Shown = { pose: Pose; size: number; light: Light }

/** Glasses or a mask, if the face has room for them. The head may be shown in another pose than in its photo. */
export async function wearOnFace(
  photo: Photo,
  face: Face,
  { onFace }: Pick<Mood, 'onFace'>,
  { pose, size, light }: Shown,
): Promise<Painted | undefined> {
  if (!onFace || Math.abs(measureTurn(face)) > PROFILE) return undefined
  const measure = face.hasGlasses ? reachEars : fitArms
  const built = onFace(measure(photo, poseHead(face)), face.hasGlasses)
  return castOnFace(await paint(light, built, pose, size), pose.scale)
}

/** From further aside, what somebody wears on their face would stand out into the air. */
const PROFILE = 1.1
/** Plain glasses look borrowed before that. */
const ASIDE = 0.36

/** Whether there is room for plain glasses: nobody wears two pairs of them. */
export const isBare = (face: Face) => !face.hasGlasses && Math.abs(measureTurn(face)) < ASIDE

function paint(light: Light, built: Built, pose: Pose, size: number): Promise<Painted> {
  return paintSurfaces(built, pose, light, { isWhole: true, size })
}

/** The same head, seen from the top of its hair. */
function climb({ seen }: Photo, pose: Pose, end: number): Pose {
  const at = (up: number): [number, number] => {
    const place = [0, up, BEHIND]
    return [pose.x + dot(pose.right, place) * pose.scale, pose.y - dot(pose.up, place) * pose.scale]
  }
  let top = 70
  while (top < 170) {
    const [x, y] = at(top).map(Math.round)
    if (x < 0 || x >= seen.width || y < end || seen.figure[y * seen.width + x] < 0.5) break
    top += 2
  }
  const [x, y] = at(top - SINK)
  return { ...lookFromAbove(pose), scale: pose.scale * SMALLER, x, y }
}

/** Whoever looks up would show what they wear from below. */
function lookFromAbove(pose: Pose): Pose {
  const seen = Math.atan2(pose.near[1], pose.near[2])
  const tip = Math.min(0, seen - ABOVE)
  const [sin, cos] = [Math.sin(tip), Math.cos(tip)]
  const turn = ([x, y, z]: Way): Way => [x, y * cos - z * sin, y * sin + z * cos]
  return { ...pose, right: turn(pose.right), up: turn(pose.up), near: turn(pose.near) }
}
