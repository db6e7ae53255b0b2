import type { CutOut, Guest } from '../pictures/guests/Guest'
import type { Colour } from '../pictures/kit/colours'
import type { Pen } from '../pictures/kit/Pen'
import type { Scene } from '../pictures/kit/Scene'
import type { Person } from '../pictures/people/describePerson'

/** Who plays the main part when a photo was given. */
export type Star = { person?: Person; pet?: Pet; figure?: CutOut; guest: Guest }

/** The own head of an animal in the space of a portrait, for a body that stands on two legs. */
export type Pet = { coat: Colour; drawHead: (pen: Pen) => void }

/** Draws one moment: `time` runs from 0 to 1 and ends where it began. */
export type DrawMoment = (scene: Scene, time: number, star?: Star) => void

export const TURN = Math.PI * 2
export const sway = (time: number, times = 1, shift = 0) => Math.sin((time * times + shift) * TURN)
/** Goes on from one end to the other and begins again. */
export const flow = (start: number, time: number, length: number) =>
  (((start + time * length) % length) + length) % length
