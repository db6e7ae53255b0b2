import type { Size } from '../../sight/plane/resizePlane'
import type { Photo } from '../../sight/Seen'
import { addChest } from '../guests/addChest'
import { canDress } from '../guests/canDress'
import type { Eyes } from '../guests/Eyes'
import { extendPhoto } from '../guests/extendPhoto'
import { liftVeil } from '../guests/liftVeil'
import { tuckIn } from '../guests/tuckIn'
import { renderTable } from '../places/renderSeat'
import { buildHeld } from '../things/buildHeld'
import type { Garment } from '../wardrobe/Garment'
import { type GuestScene, showGuest } from './showGuest'
import { dressAnew } from './wardrobe'

const WRAPS: [RegExp, Garment][] = [
  [/curtain/, { outfit: 'tunic', cloth: '#6f5c60' }],
  [/scarf/, { outfit: 'scarf', cloth: '#a59c92' }],
  [/./, { outfit: 'duffel', cloth: '#5c5652' }],
]
/** Where on the table what they have with them stands, in metres from its middle. */
const ASIDE = 0.13

/** Whoever sits for a drawing in a cold room keeps something warm on. */
export async function wrapUp(given: Photo, wish: string, _eyes: Eyes, shown: Size): Promise<Photo> {
  if (given.seen.faces.length !== 1) return given
  const photo = liftVeil(given)
  const [, garment] = WRAPS.find(([words]) => words.test(wish)) ?? WRAPS[0]
  const [, words = ''] = /holding ([^,]+)/.exec(wish) ?? []
  const held = buildHeld(words, ASIDE)
  const whole = addChest(photo)
  const wrapped = extendPhoto(
    canDress(photo)
      ? await dressAnew(whole, garment, () => photo)
      : tuckIn(whole, garment.cloth, photo.seen.height),
  )
  return held ? { ...wrapped, stickers: [await renderTable(shown.width, held)] } : wrapped
}

/** On a blank sheet; the medium draws the wall behind. */
export function sitForCharcoal(scene: GuestScene) {
  const { pen, width, height, guests } = scene
  const place = showGuest(scene, () => pen.cover('#f3ede0'), { face: 0.2, isNear: true })
  const [table] = guests[0].photo.stickers ?? []
  if (place && table) pen.picture(table, { x: 0, y: height - width, width, height: width })
}
