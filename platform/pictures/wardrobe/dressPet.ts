import type { Photo } from '../../sight/Seen'
import { boundFigure } from '../guests/inviteGuest'
import { buildCrown } from '../hats/buildCrown'
import { fitPetHat } from '../hats/fitHat'
import { describePerson } from '../people/describePerson'
import { dropCollar } from '../pets/dropCollar'
import { findFur } from '../pets/findFur'
import { findThroat } from '../pets/findThroat'
import { measurePetHead } from '../pets/measurePetHead'
import type { Ring } from '../surfaces/lathe'
import type { Light } from '../surfaces/lightSurfaces'
import { seeFromAbove } from '../surfaces/Pose'
import { paintSurfaces } from '../surfaces/paintSurfaces'
import type { Surface } from '../surfaces/Surface'
import { buildNeck, buildRobe } from './buildRobe'
import type { Gala } from './gala'

/** A head as wide as this fits the robe. */
const WIDTH = 238
/** How far below a chin each collar begins: lace stands up around it, the others lie where the neck is wide. */
const LOWER = { lace: 24, ermine: 4, braid: -8, cloak: 12 }
/** How far a robe reaches around the neck, and how large it becomes for each pixel of a head in the picture. */
const [REACH, SHOWN] = [520, 430]
const LIGHT: Light = { from: [-0.5, 0.6, 0.62], strength: 0.9, tint: [1, 0.95, 0.86] }
const RING: Ring = { wide: 92, deep: 96 }

/** An animal's head in the robe of its rank, with a crown if one is asked for: ears have no room under other hats. */
export async function dressPet(photo: Photo, wish: string, gala: Gala): Promise<Photo> {
  const pet = { photo, figure: boundFigure(photo.seen) }
  const worn = measurePetHead(pet)
  if (!worn) return photo
  const { head, neck } = worn
  const pose = seeFromAbove(0.17, {
    scale: head.width / WIDTH,
    x: findThroat(photo.seen, head, neck),
    y: neck + (LOWER[gala.collar] * head.width) / WIDTH,
  })
  const size = SHOWN / head.width
  const paint = (surfaces: Surface[]) => paintSurfaces({ surfaces, reach: REACH }, pose, LIGHT, { size })
  const robe = buildRobe(gala)
  const [before, behind] = [await paint(robe), await paint([buildNeck(findFur(photo, head)), ...robe])]
  const small = /small/.test(wish) ? { wide: 140, deep: 146 } : RING
  const hat = wearsCrown(wish) && (await fitPetHat(pet, buildCrown(RING), small, size))
  return {
    ...dropCollar(photo, head, neck),
    hats: [{ ...before, behind: behind.behind }, ...(hat ? [hat] : [])],
  }
}

export const wearsCrown = (wish: string) => describePerson('', wish).hat === 'crown'
