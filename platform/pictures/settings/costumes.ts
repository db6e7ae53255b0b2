import type { Photo } from '../../sight/Seen'
import { addChest } from '../guests/addChest'
import { addShoulders } from '../guests/addShoulders'
import { cutCleanly } from '../guests/cutCleanly'
import { lineUp } from '../guests/lineUp'
import { coverWith, placeGuest } from '../guests/placeGuest'
import { layDown } from '../hats/layDown'
import { layHats, wearHats } from '../hats/wearHats'
import { comesOff } from '../heads/comesOff'
import { colourIn, darken } from '../kit/colours'
import type { Scene } from '../kit/Scene'
import { writeText } from '../letters/writeText'
import { describePerson } from '../people/describePerson'
import { framePet } from '../pets/framePet'
import { portrayPet } from '../pets/portrayPet'
import { buildSofa } from '../places/buildSofa'
import type { Painted } from '../surfaces/Painted'
import { dressAll } from '../wardrobe/dressAll'
import { dressPet } from '../wardrobe/dressPet'
import type { Gala } from '../wardrobe/gala'
import { showsClothes } from '../wardrobe/wearClothes'
import { wearGala } from '../wardrobe/wearGala'
import { crownPet } from './crownPet'
import { dressGuests, type GuestScene, readQuotes, showGuest } from './showGuest'

/** In front of the tailor's mirror. */
export function visitTailor(scene: GuestScene) {
  const { guests, wish } = scene
  const cloth = findSuiting(wish)
  if (guests[0].isBlank) dressGuests(scene, drawShop, { outfit: 'suit', cloth })
  else showGuest(scene, drawShop, { face: 0.16 })
  const [hat] = guests[0].photo.hats ?? []
  if (hat) showHat(scene, hat)
}

const findSuiting = (wish: string) => colourIn(/19\d\ds, ([^,]+)/.exec(wish)?.[1] ?? '') ?? '#7d7f88'

/** Everybody wears the suit on their own shoulders. Whose head doesn't come off still waits for theirs. */
export async function tryOnSuit(photo: Photo, wish: string): Promise<Photo> {
  const { faces } = photo.seen
  if (!faces.length) return photo
  if (faces.length === 1 && !comesOff(photo, faces[0])) return cutCleanly(photo)
  const wear = { outfit: 'suit', cloth: findSuiting(wish), hasTie: true } as const
  const dressed = await dressAll(photo, wear)
  return /hat in the hand/.test(wish)
    ? { ...dressed, hats: [await layDown(darken(wear.cloth, 0.35), HAT)] }
    : dressed
}

/** The size of a hat on the counter, in pixels for a millimetre. */
const HAT = 0.5

/** Up to two people stay as they stand. Of more, some sit or hide behind others. */
async function dressCourt(photo: Photo, gala: Gala): Promise<Photo> {
  if (photo.seen.faces.length > 2) return lineUp(photo, bust => wearGala(bust, gala))
  return wearGala(showsClothes(photo) ? addChest(photo) : addShoulders(photo), gala)
}

/** It lies on the counter. */
function showHat({ pen, width, height }: Scene, { front, box }: Painted) {
  const top = height * 0.9
  pen.rect(0, top, width, height - top, pen.linear(['#8a5433', '#5a3322']))
  pen.rect(0, top, width, 5, '#b5794a')
  const [x, y] = [width * 0.77, top + height * 0.035]
  pen.shadow(x, y + 8, width * 0.2, 0.75)
  pen.picture(front, { ...box, x: x + box.x, y: y + box.y })
}

/** Cloth on the shelves, and the mirror. */
function drawShop({ pen, width, height }: Scene) {
  pen.cover(pen.linear(['#c9b08a', '#a8835a']))
  for (let x = 0; x < width; x += 26) pen.rect(x, 0, 12, height * 0.8, '#b8976b', { opacity: 0.5 })
  pen.rect(0, height * 0.82, width, height, pen.linear(['#7a4a32', '#4f2d22']))
  pen.rect(width * 0.5 - 92, height * 0.1, 184, height * 0.74, '#6b3d26', { rx: 10 })
  pen.rect(
    width * 0.5 - 80,
    height * 0.125,
    160,
    height * 0.69,
    pen.linear(['#e9efe9', '#b9c9c6', '#d9e0d8'], 1, 1),
    { rx: 5 },
  )
  pen.path(
    `M${width * 0.5 - 70} ${height * 0.5}L${width * 0.5 + 30} ${height * 0.13}H${width * 0.5 + 70}L${width * 0.5 - 70} ${height * 0.66}Z`,
    '#ffffff',
    { opacity: 0.3 },
  )
  for (const [index, x] of [0.05, 0.88].entries())
    for (let row = 0; row < 5; row++)
      pen.rect(
        width * x,
        height * (0.3 + row * 0.09),
        28,
        20,
        ['#34405f', '#8a3f3a', '#6f7a5a', '#c9a24b', '#5a4a66'][(row + index * 2) % 5],
        { rx: 9 },
      )
}

function readState(wish: string): Gala {
  const hasMedals = /admiral|medal/.test(wish)
  const hasCape = /cape/.test(wish)
  if (hasMedals) return { cloth: '#24365f', collar: 'braid', hasCape, hasMedals }
  if (/duchess|lace/.test(wish)) return { cloth: '#6d2f52', collar: 'lace', hasCape }
  return { cloth: /judge/.test(wish) ? '#2a2833' : '#8e2333', collar: 'ermine' }
}

/** People sit for it on their own shoulders, in whatever the occasion asks for. */
export async function dressForState(photo: Photo, wish: string): Promise<Photo> {
  if (!photo.seen.faces.length) {
    if (isHerd(photo)) {
      if (!/sofa/.test(wish)) return lookClosely(photo)
      return { ...(await framePet(photo)), stickers: [await paintSofa()] }
    }
    const pet = await dressPet(await portrayPet(photo, true), wish, readState(wish))
    return /sofa/.test(wish) ? { ...pet, stickers: [await paintSofa()] } : pet
  }
  const gala = readState(wish)
  const dressed = await dressCourt(photo, gala)
  return describePerson('', wish).hat ? wearHats(dressed, wish) : dressed
}

const paintSofa = async () => (await buildSofa('#35705a', SOFA.pixels)).sofa

/** Whoever stands among others has no head that could be taken from there: the painter comes to the meadow. */
const isHerd = ({ seen: { focus } }: Photo) => focus !== undefined && !focus.ears

/** A fine brush for the one that it is about. */
function lookClosely(photo: Photo): Photo {
  const { width, fine, focus } = photo.seen
  if (!focus) return photo
  const isIn = (x: number, y: number) =>
    x > focus.x && x < focus.x + focus.width && y > focus.y && y < focus.y + focus.height
  const near = fine.map((value, pixel) => (isIn(pixel % width, Math.floor(pixel / width)) ? 0.8 : value))
  return { ...photo, seen: { ...photo.seen, fine: near } }
}

/** Velvet, lace and gold for whoever expected it; the name is on the plate. */
export function sitForState(scene: GuestScene) {
  const { wish, guests } = scene
  const [guest] = guests
  const [name = ''] = readQuotes(scene)
  const { hat } = describePerson('', wish)
  const gala = readState(wish)
  const { cloth } = gala
  if (guest.heads.length) {
    const place = showGuest(scene, drawHall, {
      face: 0.15,
      eyes: hat ? 0.4 : 0.34,
      hasHat: Boolean(hat),
      castShadow: at => layHats(scene.pen, guest.photo, at, 'behind'),
    })
    if (place) layHats(scene.pen, guest.photo, place, 'front')
  } else if (guest.isBlank) dressGuests(scene, drawHall, { outfit: 'suit', cloth, hat })
  else if (guest.photo.seen.isFramed) {
    // Nobody of a herd can leave it: its portrait has the seat.
    drawHall(scene)
    setSofa(scene)
    scene.pen.startFigure()
    placeGuest(scene, guest, { x: 0.5, ground: SOFA.seat, tall: 0.52 })
  } else if (isHerd(guest.photo)) {
    scene.pen.startFigure()
    coverWith(scene, guest)
  } else {
    drawHall(scene)
    setSofa(scene)
    crownPet(scene)
  }
  frameInGold(scene, name)
}

/** How wide it is, where its seat begins, and how finely it is painted. */
const SOFA = { wide: 0.92, seat: 0.7, pixels: 640 }

/** The throne of those who have a sofa. */
function setSofa({ pen, width, height, guests }: GuestScene) {
  const [sofa] = guests[0].photo.stickers ?? []
  const side = width * SOFA.wide
  if (sofa)
    pen.picture(sofa, { x: (width - side) / 2, y: height * SOFA.seat - side / 2, width: side, height: side })
}

/** Dark walls and a heavy curtain. */
function drawHall({ pen, width, height }: Scene) {
  pen.cover(pen.radial(['#7f7452', '#4a4634', '#26231f'], 0.34, 0.32, 0.9))
  pen.path(
    `M${width} 0V${height}H${width * 0.8}C${width * 0.9} ${height * 0.6} ${width * 0.66} ${height * 0.3} ${width * 0.5} 0Z`,
    '#7a1f2c',
  )
  for (const fold of [0.62, 0.74, 0.86, 0.96])
    pen.line(
      `M${width * fold} 0C${width * (fold + 0.12)} ${height * 0.3} ${width * (fold + 0.16)} ${height * 0.6} ${width * (fold + 0.1)} ${height}`,
      '#4f1220',
      7,
      { opacity: 0.5 },
    )
  pen.line(
    `M${width * 0.5} 0C${width * 0.66} ${height * 0.3} ${width * 0.9} ${height * 0.6} ${width * 0.8} ${height}`,
    '#e0b04a',
    3.4,
  )
}

function frameInGold({ pen, width, height }: GuestScene, name: string) {
  const gold = pen.linear(['#f6d98a', '#b8842f', '#e9c46a', '#8a5a1f'], 1, 1)
  const rim = width * 0.045
  for (const [inset, thick, colour] of [
    [rim / 2, rim, gold],
    [rim * 1.05, 2, '#5a3a14'],
    [rim * 0.3, 1.4, '#fff1c4'],
  ] as const)
    pen.rect(inset, inset, width - inset * 2, height - inset * 2, 'none', {
      stroke: colour,
      'stroke-width': thick,
    })
  if (!name) return
  const [wide, tall] = [width * 0.62, height * 0.066]
  // Free pictures carry the brand's mark on their lower edge.
  const top = height - tall - width * 0.075
  pen.rect(width / 2 - wide / 2, top, wide, tall, pen.linear(['#f3d78c', '#c2913a', '#e3bb62']), {
    rx: 4,
    stroke: '#6a4518',
    'stroke-width': 1.6,
  })
  pen.label(() =>
    writeText(pen, name, '#3a2410', {
      x: width / 2,
      y: top + tall * 0.68,
      size: tall * 0.66,
      most: wide * 0.92,
      typeface: 'yeseva-one',
    }),
  )
}
