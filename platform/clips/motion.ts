import type { Guest } from '../pictures/guests/Guest'
import type { Scene } from '../pictures/kit/Scene'

/** Draws one moment: `time` runs from 0 to 1 and ends where it began. `star` plays the main part if a photo was given. */
export type DrawMoment = (scene: Scene, time: number, star?: Guest) => void

export const TURN = Math.PI * 2
export const sway = (time: number, times = 1, shift = 0) => Math.sin((time * times + shift) * TURN)
/** Goes on from one end to the other and begins again. */
export const flow = (start: number, time: number, length: number) =>
  (((start + time * length) % length) + length) % length

const BLINKS = [0.14, 0.56, 0.81]

/** Whether eyes are closed for a moment. */
export const isBlinking = (time: number) => BLINKS.some(start => time >= start && time < start + 0.035)
