import type { Size } from '../../sight/plane/resizePlane'
import type { Photo } from '../../sight/Seen'
import type { Guest } from '../guests/Guest'
import { FALLING } from '../guests/guessHair'
import { boundFigure } from '../guests/inviteGuest'
import { noteHead } from '../guests/keepHead'
import { placeGuest } from '../guests/placeGuest'
import { sewFelt } from '../guests/sewFelt'
import { trimNeck } from '../guests/trimNeck'
import { buildBeret } from '../hats/buildBeret'
import { fitPetHat } from '../hats/fitHat'
import { layHats } from '../hats/wearHats'
import type { Scene } from '../kit/Scene'
import type { Person } from '../people/describePerson'
import { drawBox, drawDoll, drawShelf, MOST_DOLLS } from '../people/dolls'
import { buildSofa } from '../places/buildSofa'
import { drawRoom } from '../places/rooms'
import type { Ring } from '../surfaces/lathe'
import { seatPets } from './seatPets'
import { findPeople, type GuestScene } from './showGuest'

/** Tiny beside the head that wears it. */
const TINY: Ring = { wide: 92, deep: 96 }
const WIDER: Ring = { wide: 108, deep: 112 }

/** Animals keep their body, in wool, and wear a tiny beret. What a child has drawn is all of it the creature. */
export async function readyForShelf(given: Photo, wish: string): Promise<Photo> {
  if (given.seen.faces.length || /the drawing/.test(wish)) return sewFelt(given)
  const noted = await noteHead(given)
  const figure = boundFigure(noted.seen)
  const hat =
    noted.seen.head && (await fitPetHat({ photo: noted, figure }, buildBeret(TINY, '#c4574a'), WIDER))
  // Wool would swallow the eyes.
  const fine = noted.seen.fine.map(value => (value > 0.5 ? 1 : value))
  const whole = { ...noted, seen: { ...noted.seen, fine, head: undefined } }
  return { ...sewFelt(trimNeck(whole)), hats: hat ? [hat] : [] }
}

/** A toy with somebody's hair, skin, glasses and clothes. Animals stand there as a whole, of vinyl before their box. */
export function makeToy(scene: GuestScene) {
  const people = findPeople(scene)
    .slice(0, MOST_DOLLS)
    .toSorted((a, b) => (scene.guests.length > 1 ? 0 : leftOf(a) - leftOf(b)))
    .map(person => ({ ...person, head: undefined }))
  const isBoxed = /vinyl/.test(scene.words)
  const isTall = people.some(({ hairStyle }) => hairStyle === 'afro')
  // Long hair would hide what stands on the box.
  const isLong = isBoxed && people.some(({ hairStyle }) => FALLING.includes(hairStyle))
  const [guest] = scene.guests
  // Whoever is sold in it is printed on the box.
  const drawPortrait = (inner: Scene) => void placeGuest(inner, guest, { face: 0.26, air: 0.1 })
  if (people.length)
    return drawDoll(scene, people, {
      room: isLong ? 0.82 : isTall ? 0.86 : 1,
      ...(guest.heads.length ? { drawPortrait } : {}),
    })
  const { pen, width, height } = scene
  const middle = isBoxed ? 0.35 : 0.5
  drawShelf(scene, height * 0.84, '#8a6a4a')
  pen.startFigure()
  if (isBoxed)
    drawBox(scene, { x: width * 0.77, y: height * 0.85, scale: (width / 296) * 1.12, drawPortrait })
  pen.shadow(width * middle, height * 0.87, 110, 0.5)
  const { ends } = guest.figure ?? {}
  if (!ends || ends.top || (ends.left && ends.right)) return sewCushion(scene, guest)
  const place = placeGuest(scene, guest, { x: middle, ground: 0.885, tall: isBoxed ? 0.33 : 0.72 })
  if (place) layHats(pen, guest.photo, place, 'front')
}

/** A family sits in the order in which it stood. */
const leftOf = ({ head }: Person) => head?.face.box.x ?? 0

/** A seam runs around it, and each corner has a button. */
function sewCushion({ pen, width, height }: GuestScene, guest: Guest) {
  const half = Math.min(width * 0.42, height * 0.385)
  const [x, y] = [width / 2, height * 0.87 - half]
  const shape = (size: number) => {
    const [far, near] = [half * size, half * size * 0.9]
    return `M${x - far} ${y - far}Q${x} ${y - near} ${x + far} ${y - far}Q${x + near} ${y} ${x + far} ${y + far}Q${x} ${y + near} ${x - far} ${y + far}Q${x - near} ${y} ${x - far} ${y - far}Z`
  }
  pen.shadow(x, height * 0.875, half * 1.15, 0.55)
  pen.path(shape(1.05), '#f3e6d0')
  pen.place({ clip: shape(1) }, () => {
    const { x: left, y: top, side } = frameMain(guest)
    const scale = (half * 2) / side
    const { width: across, height: down } = guest.whole
    const box = { x: x - half - left * scale, y: y - half - top * scale }
    pen.picture(guest.whole, { ...box, width: across * scale, height: down * scale })
    // It is thickest in the middle.
    pen.cover(
      pen.radial(
        [
          ['#fff3dc', 0.2],
          ['#fff3dc', 0],
          ['#2a1020', 0.34],
        ],
        0.44,
        0.4,
        0.72,
      ),
    )
  })
  pen.line(shape(0.94), '#fffaf0', 2.2, { 'stroke-dasharray': '7 6', opacity: 0.85 })
  for (const side of [-1, 1])
    for (const end of [-1, 1])
      pen.circle(x + side * half * 0.99, y + end * half * 0.99, half * 0.055, '#d96c5f')
}

/** The square of a photo with the animal or thing that it shows. */
function frameMain({ whole: { width, height }, figure }: Guest) {
  const most = Math.min(width, height)
  const box = figure?.box ?? { x: 0, y: 0, width, height }
  const side = Math.min(most, Math.max(most * 0.5, box.width * 1.12, box.height * 1.12))
  const within = (middle: number, room: number) => Math.min(Math.max(0, middle - side / 2), room - side)
  // Heads are above the middle.
  const y = box.height > side ? box.y : within(box.y + box.height / 2, height)
  return { x: within(box.x + box.width / 2, width), y: Math.min(y, height - side), side }
}

/** The sofa is so much wider than the picture, and its seat begins so far down in it. */
const SOFA = { wide: 1.04, seat: 0.74 }

/** Both animals, and the sofa and the blanket for them. */
export async function readyForSofa([first, ...others]: Photo[], size: Size): Promise<Photo[]> {
  const { sofa, blanket } = await buildSofa('#3f8f6a', Math.round(size.width * SOFA.wide))
  return [{ ...first, stickers: [sofa, blanket] }, ...others]
}

/** Everybody's animal on one green sofa. */
export function shareSofa(scene: GuestScene) {
  const { pen, width, height, guests } = scene
  drawRoom({ ...scene, wish: 'lot of plants' })
  pen.startFigure()
  const [sofa, blanket] = guests[0].photo.stickers ?? []
  const side = width * SOFA.wide
  const box = { x: (width - side) / 2, y: height * SOFA.seat - side / 2, width: side, height: side }
  if (sofa) pen.picture(sofa, box)
  seatPets(scene, guests, height * SOFA.seat)
  if (blanket) pen.picture(blanket, box)
}
