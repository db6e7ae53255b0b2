import type { Photo } from '../../sight/Seen'
import { describeBust, describeGuest } from '../guests/describeGuest'
import { sitAlone } from '../guests/lineUp'
import { type Colour, colourIn } from '../kit/colours'
import { writeText } from '../letters/writeText'
import type { Person } from '../people/describePerson'
import { drawFaces } from '../people/peopleScenes'
import { playBand } from './playBand'
import type { GuestScene } from './showGuest'

/** Where the faces of a group picture are, in parts of its width, and who takes which of them. */
type Seats = { boxes: number[][]; taken: number[]; words: string }

const COATS: Colour[] = ['#2f5f86', '#c9433c']
const isGlobe = (words: string) => /snow globe/.test(words)

/** Whoever comes as close as in a snow globe has shoulders of their own, in a winter coat. */
export async function dressForGroup(photo: Photo, index: number, words: string): Promise<Photo> {
  if (!photo.seen.faces.length || !isGlobe(words)) return photo
  return sitAlone(photo, { outfit: 'duffel', cloth: COATS[index % COATS.length] })
}

/** Draws a group picture anew with the given people in their places. */
export function joinGroup({ boxes, taken, words }: Seats): (scene: GuestScene) => void {
  return scene => {
    const people: (Person | undefined)[] = taken.map(index => {
      const guest = scene.guests[index]
      const [head] = guest?.heads ?? []
      if (!guest || !head) return undefined
      return isGlobe(words) ? describeBust(guest) : describeGuest(guest.photo, head)
    })
    if (/musicians/.test(words) && people.some(Boolean)) return playBand({ ...scene, words }, people)
    const shirts = readShirts(scene.wish)
    const places = boxes.map(box => box.map(side => side * scene.width))
    drawFaces({ ...scene, words: `${words}; ${scene.words}` }, places, people, shirts)
    if (/faded/.test(scene.wish)) fade(scene)
  }
}

/** Colours of an old print, with its white border and the year. */
function fade({ pen, width, height, wish }: GuestScene) {
  const rim = width * 0.025
  pen.rect(0, 0, width, height, '#f0a35a', { opacity: 0.2 })
  pen.rect(rim / 2, rim / 2, width - rim, height - rim, 'none', { stroke: '#fbf4e4', 'stroke-width': rim })
  const [year = '1974'] = /19\d\d/.exec(wish) ?? []
  const ink = { x: width - rim * 1.8, y: height - rim * 1.9, size: 13, align: 'end' as const }
  writeText(pen, `OCT ${year}`, '#ff8a3c', { ...ink, typeface: 'staatliches', spacing: 0.08 })
}

function readShirts(wish: string): { cloth: Colour; pattern?: 'stripes' } | undefined {
  const [, shirts] = /shirts in (.+)$/.exec(wish) ?? []
  if (!shirts) return undefined
  return { cloth: colourIn(shirts) ?? '#d9483f', ...(/stripe/.test(shirts) ? { pattern: 'stripes' } : {}) }
}
