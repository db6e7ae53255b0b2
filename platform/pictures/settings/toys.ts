import { cutPlane } from '../../sight/cutRaster'
import type { Box } from '../../sight/Seen'
import { findPetHead } from '../guests/findPetHead'
import type { Guest } from '../guests/Guest'
import { placeGuest } from '../guests/placeGuest'
import { describePerson, type Person } from '../people/describePerson'
import { drawDoll, drawDollBody, drawShelf, MOST_DOLLS } from '../people/dolls'
import { drawRoom } from '../places/rooms'
import { drawDeepSofa, SEAT } from '../things/deepSofa'
import { seatPets } from './seatPets'
import { findPeople, type GuestScene } from './showGuest'

/** A toy with somebody's hair, skin, glasses and clothes. A pet sits there as a whole, or with a body of wool. */
export function makeToy(scene: GuestScene) {
  const people = findPeople(scene)
    .slice(0, MOST_DOLLS)
    .toSorted((a, b) => (scene.guests.length > 1 ? 0 : leftOf(a) - leftOf(b)))
    .map(person => ({ ...person, head: undefined }))
  const isTall = people.some(({ hairStyle }) => hairStyle === 'afro')
  if (people.length) return drawDoll(scene, people, isTall ? 0.86 : 1)
  const [guest] = scene.guests
  drawShelf(scene, scene.height * 0.84, '#8a6a4a')
  scene.pen.shadow(scene.width / 2, scene.height * 0.87, 110, 0.5)
  scene.pen.startFigure()
  const { box, ends } = guest.figure ?? {}
  // Who is taller than wide shows more than a head, and sits there as they are.
  const isWhole = box && box.height > box.width * 1.05
  if (guest.photo.seen.head) dressPet(scene, guest)
  else if (!ends || ends.top || (ends.left && ends.right)) sewCushion(scene, guest)
  else if (isWhole || !(ends.left || ends.right || ends.bottom)) placeGuest(scene, guest, { ground: 0.88 })
  else if (ends.bottom) dressPet(scene, guest)
  else sewCushion(scene, guest)
}

/** A family sits in the order in which it stood. */
const leftOf = ({ head }: Person) => head?.face.box.x ?? 0

/** Whoever the photo cuts off keeps the head, and gets arms, legs and a jumper. */
function dressPet(scene: GuestScene, guest: Guest) {
  const { pen, width, height } = scene
  const found = guest.photo.seen.head
  const head = found ?? findPetHead(guest)
  if (!head || !guest.figure || (!found && fillOf(guest, head) < LEAST_FILL)) return sewCushion(scene, guest)
  const { sheet, box } = guest.figure
  const shelf = height * 0.87
  const scale = Math.min(
    (width * 0.7) / head.width,
    (height * 0.8) / (head.height + (head.width * SHOULDERS) / HEAD_WIDTH),
  )
  // The round of a head is narrower than its ears, and the neck goes on below it.
  const [wider, lower] = found ? [1.22, 40] : [1, 14]
  const size = (head.width * scale * wider) / HEAD_WIDTH
  pen.place({ x: width / 2, y: shelf, scale: size }, () =>
    drawDollBody(pen, { ...describePerson('', ''), cloth: '#c4574a', skin: '#f3e6d0' }),
  )
  const [half, tall] = [(head.width * scale) / 2, head.height * scale]
  const chin = shelf - (SHOULDERS - lower) * size
  const [left, right] = [width / 2 - half * 1.04, width / 2 + half * 1.04]
  const [cheeks, jaw] = [chin - tall * 0.42, chin - tall * 0.04]
  const clip = `M${left} 0H${right}V${cheeks}C${right} ${jaw} ${width / 2 + half * 0.5} ${chin} ${width / 2} ${chin}C${width / 2 - half * 0.5} ${chin} ${left} ${jaw} ${left} ${cheeks}Z`
  pen.place({ clip }, () =>
    pen.picture(sheet, {
      x: width / 2 + (box.x - head.x - head.width / 2) * scale,
      y: chin - tall + (box.y - head.y) * scale,
      width: box.width * scale,
      height: box.height * scale,
    }),
  )
}

/** A head fills its frame; leaves and branches that were taken for one don't. */
const LEAST_FILL = 0.62

function fillOf({ photo: { seen } }: Guest, { x, y, width, height }: Box): number {
  const part = cutPlane(seen.figure, seen, {
    x: Math.round(x),
    y: Math.round(y),
    width: Math.max(1, Math.round(width)),
    height: Math.max(1, Math.round(height)),
  })
  return part.reduce((sum, value) => sum + value, 0) / part.length
}

/** A toy's head is so wide where its shoulders are so high. */
const HEAD_WIDTH = 162
const SHOULDERS = 84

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

/** Everybody's animal on one green sofa. */
export function shareSofa(scene: GuestScene) {
  const { pen, width, height, guests } = scene
  drawRoom({ ...scene, wish: 'lot of plants' })
  pen.startFigure()
  const [ground, scale] = [height * 1.14, (width * 1.16) / 300]
  drawDeepSofa(pen, { x: width / 2, y: ground, scale }, '#3f8f6a')
  seatPets(scene, guests, { y: ground - SEAT.back * scale, edge: ground - SEAT.front * scale })
}
