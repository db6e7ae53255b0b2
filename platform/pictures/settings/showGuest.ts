import { describeGuest } from '../guests/describeGuest'
import type { Guest, Head } from '../guests/Guest'
import { type Place, placeGuest, placeWhole } from '../guests/placeGuest'
import type { Draw, Scene } from '../kit/Scene'
import { describePerson, type Person } from '../people/describePerson'
import { drawPortrait } from '../people/faces'

/** A scene for the people, animals and things of given photos. */
export type GuestScene = Scene & { guests: Guest[] }

type Wishes = Parameters<typeof placeGuest>[2]

/**
 * Shows those in the first photo, as they are, in front of a ground. A room or a landscape is its own ground, and on a
 * blank sheet somebody is invented.
 */
export function showGuest(scene: GuestScene, drawGround: Draw, wishes?: Wishes): Place | undefined {
  const [guest] = scene.guests
  if (!guest.figure && !guest.isBlank) return placeWhole(scene, guest, drawGround)
  drawGround(scene)
  scene.pen.startFigure()
  if (guest.figure) return placeGuest(scene, guest, wishes)
  seatPortraits(scene, [invent(scene)])
  return undefined
}

/** Shows those in the photos in drawn clothes, with their real heads. Others than people come as they are. */
export function dressGuests(
  scene: GuestScene,
  drawGround: Draw,
  costume: Partial<Person>,
  wishes?: Wishes,
): Place | undefined {
  const people = findPeople(scene, costume)
  if (!people.length) return showGuest(scene, drawGround, wishes)
  drawGround(scene)
  scene.pen.startFigure()
  seatPortraits(scene, people)
  return undefined
}

/** Everybody in the photos as drawn people with real heads; one is invented where the photo is blank. */
export function findPeople(scene: GuestScene, costume: Partial<Person> = {}): Person[] {
  const people = scene.guests.flatMap(({ photo, heads }) => heads.map(head => describeGuest(photo, head)))
  if (!people.length && scene.guests[0]?.isBlank) people.push(invent(scene))
  return people.map(person => ({ ...person, ...costume }))
}

function invent({ pen, wish }: Scene): Person {
  return describePerson(`somebody ${pen.pick(['a woman', 'a man'])} ${Math.floor(pen.random() * 99)}`, wish)
}

/** From the chest to the top of their hair, in the units of `drawPortrait`. */
function measureHeight({ eyes, chin }: Head): number {
  return 238 + (eyes[1] / Math.hypot(chin[0] - eyes[0], chin[1] - eyes[1])) * 87
}

/** Head and shoulders, the tallest in the middle of the back row. */
export function seatPortraits({ pen, width, height }: Scene, people: Person[], size = 1) {
  const shown = people.slice(0, 4)
  const isReal = shown.some(({ head }) => head)
  // Real heads are larger, and hats on them.
  const room = isReal ? (shown.some(({ hat }) => hat) ? 0.86 : 1) * (shown.length > 1 ? 0.86 : 1) : 1
  const share = [1, 0.8, 0.66, 0.58][shown.length - 1] * room
  const tall = Math.max(372, ...shown.map(({ head }) => (head ? measureHeight(head) : 0)))
  const scale = Math.min(height / tall, (width / 250) * (shown.length > 1 ? 1.5 : 1)) * share * size
  for (const [index, person] of shown.entries()) {
    const x = width * (0.5 + (index - (shown.length - 1) / 2) * (0.84 / Math.max(2, shown.length)))
    pen.place({ x: x - 150 * scale, y: height - 396 * scale, scale }, () => drawPortrait(pen, person))
  }
}

/** What stands in quotation marks, as it was written. */
export function readQuotes({ text }: Scene): string[] {
  return Array.from(text.matchAll(/"([^"]+)"/g), ([, quote]) => quote.trim())
}
