import type { Photo } from '../../sight/Seen'
import { treatments } from '../../sight/treatments/treatments'
import { describeBust, describeGuest } from '../guests/describeGuest'
import { sitAlone } from '../guests/sitAlone'
import type { Colour } from '../kit/colours'
import { findMedium, type Medium } from '../media/findMedium'
import type { Person } from '../people/describePerson'
import { drawFaces } from '../people/peopleScenes'
import { dressPlayer, fadePrint, photographTeam, readShirts } from './photographTeam'
import { dressMusician, playBand } from './playBand'
import type { GuestScene } from './showGuest'

/** Where the faces of a group picture are, in parts of its width, and who takes which of them. */
type Seats = { boxes: number[][]; taken: number[]; words: string }

const COATS: Colour[] = ['#2f5f86', '#c9433c']
const isGlobe = (words: string) => /snow globe/.test(words)
const isBand = (words: string) => /musicians/.test(words)
/** Teams stand in front of the camera; whoever isn't given is out of focus. */
const isTeam = (words: string) => /football/.test(words)
const isClose = (words: string) => isBand(words) || isTeam(words)

/** Real faces and drawn ones are of one kind only if all of them are painted, or the drawn ones out of focus. */
export function chooseGroupMedium(words: string, style: Medium): Medium {
  if (style.paint || isTeam(words)) return style
  return isBand(words) ? { ...style, paint: washAll } : findMedium('line')
}

/** Up to the edges: the evening belongs to the picture. */
const washAll: Medium['paint'] = (clean, seen) =>
  treatments.watercolour(clean, { ...seen, figure: seen.figure.map(() => 1) })

/** Whoever comes as close as in a snow globe has shoulders of their own, in a winter coat. */
export async function dressForGroup(
  photo: Photo,
  index: number,
  words: string,
  wish: string,
): Promise<Photo> {
  if (!photo.seen.faces.length) return photo
  if (isTeam(words)) return dressPlayer(photo, wish)
  if (isBand(words)) return dressMusician(photo)
  if (!isGlobe(words)) return photo
  return sitAlone(photo, { outfit: 'duffel', cloth: COATS[index % COATS.length] })
}

/** Draws a group picture anew with the given people in their places. */
export function joinGroup({ boxes, taken, words }: Seats): (scene: GuestScene) => void {
  return scene => {
    const people: (Person | undefined)[] = taken.map(index => {
      const guest = scene.guests[index]
      const [head] = guest?.heads ?? []
      if (!guest || !head) return undefined
      return isGlobe(words) || isClose(words) ? describeBust(guest) : describeGuest(guest.photo, head)
    })
    if (isBand(words) && people.some(Boolean)) return playBand({ ...scene, words }, people)
    if (isTeam(words) && people.some(Boolean)) photographTeam(scene, people)
    else {
      const places = boxes.map(box => box.map(side => side * scene.width))
      drawFaces({ ...scene, words: `${words}; ${scene.words}` }, places, people, readShirts(scene.wish))
    }
    if (isTeam(words)) fadePrint(scene.pen, scene.wish)
  }
}
