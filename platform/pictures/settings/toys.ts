import type { Size } from '../../sight/plane/resizePlane'
import type { Photo } from '../../sight/Seen'
import { chooseThing, isPetFace } from '../../sight/things/chooseThing'
import { GEAR } from '../emoji/gear'
import { paintSmall } from '../emoji/icons'
import type { Eyes } from '../guests/Eyes'
import type { Guest } from '../guests/Guest'
import { boundFigure } from '../guests/inviteGuest'
import { keepMarks } from '../guests/keepMarks'
import { leaveLeaves } from '../guests/leaveLeaves'
import { coverWith, placeGuest } from '../guests/placeGuest'
import { roundCuts } from '../guests/roundCuts'
import { sewFelt } from '../guests/sewFelt'
import { trimNeck } from '../heads/trimNeck'
import type { Sheet } from '../kit/Pen'
import { describePerson, type Person } from '../people/describePerson'
import { drawDoll, drawShelf, MOST_DOLLS } from '../people/dolls'
import { drawPackage } from '../people/drawPackage'
import { dropScraps } from '../pets/dropScraps'
import { framePet } from '../pets/framePet'
import { noteHead } from '../pets/keepHead'
import { lightenFur } from '../pets/lightenFur'
import { printCushion } from '../pets/printCushion'
import { sewPet } from '../pets/sewPet'
import { buildSofa } from '../places/buildSofa'
import { drawRoom } from '../places/rooms'
import { TOY_PIXELS } from '../toys/finishToy'
import { makePerson } from '../toys/makePerson'
import { seatPets } from './seatPets'
import { findPeople, type GuestScene } from './showGuest'
import { standOnShelf } from './standOnShelf'

/** How much stays of what somebody has drawn: each mistake counts. */
const DETAILED = 0.85

/** Whoever is in a photo becomes a toy. What a child has drawn is all of it the creature. */
export async function readyForShelf(photo: Photo, wish: string, eyes: Eyes): Promise<Photo> {
  const things = await eyes.findThings(photo.raster)
  // In the face of a dog one may see somebody's.
  const people = photo.seen.faces.filter(face => !isPetFace(face, things))
  const given = { ...photo, seen: { ...photo.seen, faces: people } }
  const main = chooseThing(things, photo.raster)
  const isBoxed = /vinyl/.test(wish)
  const gear = isBoxed ? await pack(wish) : []
  if (given.seen.faces.length) {
    const faces = given.seen.faces.slice(0, MOST_DOLLS)
    const toys = await Promise.all(faces.map(face => makePerson(given, face, isBoxed)))
    return { ...given, stickers: [...toys, ...gear] }
  }
  if (/the drawing/.test(wish)) {
    const { seen } = given
    const whole = seen.focus?.ears
      ? trimNeck(await framePet(given))
      : { ...given, seen: { ...seen, focus: undefined } }
    const marked = keepMarks(whole)
    // The green on a thing may be its own.
    return sewFelt(
      roundCuts(main?.isAnimal ? leaveLeaves(marked) : marked),
      main?.isAnimal ? undefined : DETAILED,
    )
  }
  // Of a herd there is a cushion.
  const { focus } = given.seen
  if (focus && !focus.ears && !isBoxed) return sewFelt(given)
  const pet = await sewPet(given, isBoxed, main?.kind)
  if (pet) return { ...given, stickers: [pet, ...gear] }
  return isBoxed ? { ...given, stickers: gear } : sewFelt(given)
}

const MOST_GEAR = 4

/** What else is in the box. */
function pack(wish: string): Promise<Sheet[]> {
  const asked = wish.split('accessories:')[1] ?? ''
  const found = GEAR.filter(([words]) => words.test(asked)).slice(0, MOST_GEAR)
  return Promise.all(found.map(([, build]) => paintSmall(build(), GEAR_PIXELS, 0.24)))
}
const GEAR_PIXELS = 320

/** Somebody in wool on a shelf, or of vinyl in their box. */
export function makeToy(scene: GuestScene) {
  const [guest] = scene.guests
  const sheets = guest.photo.stickers ?? []
  const toys = sheets.filter(({ width }) => width === TOY_PIXELS)
  const isBoxed = /vinyl/.test(scene.words)
  if (isBoxed && !guest.isBlank)
    return boxFigures(
      scene,
      toys,
      sheets.filter(sheet => !toys.includes(sheet)),
    )
  const people = findPeople(scene)
    .slice(0, MOST_DOLLS)
    .map((person, index) => ({ ...person, toy: toys[index] }))
    .toSorted((a, b) => (scene.guests.length > 1 ? 0 : leftOf(a) - leftOf(b)))
    .map(person => ({ ...person, head: undefined }))
  if (people.length) return drawDoll(scene, people, sheets)
  if (toys.length) return drawDoll(scene, [{ ...describePerson('', ''), toy: toys[0] }])
  const { pen, height } = scene
  drawShelf(scene, height * 0.84, '#8a6a4a')
  pen.startFigure()
  const { figure } = guest
  if (!figure || figure.ends.top || (figure.ends.left && figure.ends.right)) return sewCushion(scene, guest)
  if (guest.photo.seen.head) placeGuest(scene, guest)
  else standOnShelf(scene, guest, figure)
}

/** Everybody stands on the same base. Things come as they are. */
function boxFigures(scene: GuestScene, figures: Sheet[], gear: Sheet[]) {
  const [guest] = scene.guests
  drawShelf(scene, scene.height * 0.84, '#8a6a4a')
  scene.pen.startFigure()
  drawPackage(scene, gear, ({ pen, width, height }) => {
    if (!guest.figure && !figures.length) return void coverWith({ pen, width, height }, guest)
    const [from, to] = [0.1, 0.9].map(at => width * at)
    const round = (to - from) / 2
    pen.path(
      `M${from} ${height - 15}V${height - 10}A${round} 8 0 0 0 ${to} ${height - 10}V${height - 15}Z`,
      '#dcbd84',
    )
    pen.ellipse(width / 2, height - 15, round, 8, '#fff3d6')
    if (!figures.length)
      return void placeGuest({ pen, width, height }, guest, { ground: 0.95, tall: 0.84, isNear: true })
    const count = figures.length
    // All of them are of one size.
    const tallest = Math.max(...figures.map(figure => figure.height / figure.width))
    const side = Math.min((height * 0.93) / tallest, (width * (count > 1 ? 2.5 : 1.4)) / count)
    const room = width - side * 0.42
    for (const [index, sheet] of figures.entries()) {
      const x = width / 2 + (count > 1 ? (index / (count - 1) - 0.5) * room : 0)
      const tall = (side * sheet.height) / sheet.width
      pen.shadow(x, height - 11, side * 0.16, 0.5)
      pen.picture(sheet, { x: x - side / 2, y: height - 10 - tall, width: side, height: tall })
    }
  })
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
function frameMain({ whole: { width, height }, figure, photo }: Guest) {
  const most = Math.min(width, height)
  const box = figure?.box ?? photo.seen.focus ?? { x: 0, y: 0, width, height }
  const side = Math.min(most, Math.max(most * 0.5, box.width * 1.12, box.height * 1.12))
  const within = (middle: number, room: number) => Math.min(Math.max(0, middle - side / 2), room - side)
  // Heads are above the middle.
  const y = box.height > side ? box.y : within(box.y + box.height / 2, height)
  return { x: within(box.x + box.width / 2, width), y: Math.min(y, height - side), side }
}

/** The sofa is so much wider than the picture, and its seat begins so far down in it. */
const SOFA = { wide: 1.04, seat: 0.74 }

/** Both animals, and the sofa and the blanket for them. */
export async function readyForSofa(photos: Photo[], size: Size): Promise<Photo[]> {
  const [first, ...others] = await Promise.all(photos.map(readyToSit))
  const { sofa, blanket } = await buildSofa('#3f8f6a', Math.round(size.width * SOFA.wide))
  return [{ ...first, stickers: [sofa, blanket] }, ...others]
}

/** So much of what a photo shows of an animal is its head if there is no body to sit on. */
const ONLY_HEAD = 0.62

/** Whoever was too close looks over the blanket; heads without a body come as a cushion. */
async function readyToSit(photo: Photo): Promise<Photo> {
  if (photo.seen.focus?.ears) return framePet(photo)
  if (photo.seen.focus) return printCushion(photo, photo.seen.focus)
  const [{ seen }, bounds] = [await noteHead(photo, true), boundFigure(photo.seen)]
  const isHead = seen.head && bounds?.ends.bottom && seen.head.width > bounds.box.width * ONLY_HEAD
  return isHead ? printCushion(photo, bounds.box) : lightenFur(dropScraps(photo))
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
