import { canStandTogether } from '../guests/standTogether'
import { drawSeats } from './drawSeats'
import type { Group } from './Group'
import { photographTeam } from './photographTeam'
import { playBand } from './playBand'
import { shakeGlobe } from './shakeGlobe'
import type { GuestScene } from './showGuest'

/** By what the group picture shows. */
const GROUPS: [RegExp, Group][] = [
  [/musicians/, playBand],
  [/snow globe/, shakeGlobe],
  [/football/, photographTeam],
]

export const findGroup = (words: string): Group | undefined => GROUPS.find(([name]) => name.test(words))?.[1]

/** Where the faces of a group picture are, in parts of its width, and who takes which of them. */
type Seats = { boxes: number[][]; taken: number[]; words: string }

/** Draws a group picture anew with the given people. If none of the photos shows anybody, it stays as it was. */
export function joinGroup({ boxes, taken, words }: Seats): (scene: GuestScene) => void {
  return scene => {
    const group = findGroup(words)
    if (group && scene.guests.some(canStandTogether)) return group.draw(scene, taken)
    const places = boxes.map(box => box.map(side => side * scene.width))
    drawSeats({ ...scene, words: `${words}; ${scene.words}` }, places)
  }
}
