import { describeGuest } from '../guests/describeGuest'
import { type Colour, colourIn } from '../kit/colours'
import type { Person } from '../people/describePerson'
import { drawFaces } from '../people/peopleScenes'
import type { GuestScene } from './showGuest'

/** Where the faces of a group picture are, in parts of its width, and who takes which of them. */
export type Seats = { boxes: number[][]; taken: number[]; words: string }

/** Draws a group picture anew with the given people in their places. */
export function joinGroup({ boxes, taken, words }: Seats): (scene: GuestScene) => void {
  return scene => {
    const people: (Person | undefined)[] = taken.map(index => {
      const guest = scene.guests[index]
      const [head] = guest?.heads ?? []
      return guest && head && describeGuest(guest.photo, head)
    })
    const shirts = readShirts(scene.wish)
    const places = boxes.map(box => box.map(side => side * scene.width))
    drawFaces({ ...scene, words: `${words}; ${scene.words}` }, places, people, shirts)
  }
}

function readShirts(wish: string): { cloth: Colour; pattern?: 'stripes' } | undefined {
  const [, shirts] = /shirts in (.+)$/.exec(wish) ?? []
  if (!shirts) return undefined
  return { cloth: colourIn(shirts) ?? '#d9483f', ...(/stripe/.test(shirts) ? { pattern: 'stripes' } : {}) }
}
