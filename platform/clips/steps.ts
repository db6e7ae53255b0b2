import type { Stance } from '../pictures/words/people/Stance'
import { sway } from './motion'

/** Two steps to the left, two to the right; the hand on the other side goes up. */
export function dance(time: number): Stance {
  const side = sway(time, 2)
  const bounce = Math.abs(sway(time, 4))
  const [left, right] = [Math.max(0, side), Math.max(0, -side)]
  return {
    sway: side * 30,
    lean: side * -5,
    hips: 0.94 + bounce * 0.05,
    hands: [
      { at: [-128 - left * 20, 96 - left * 210], hand: 'open', elbow: [-240, 70] },
      { at: [128 + right * 20, 96 - right * 210], hand: 'open', elbow: [240, 70] },
    ],
    feet: [
      { at: [-62 - right * 30, -right * 74], turn: right * 24, knee: [-260, -260] },
      { at: [62 + left * 30, -left * 74], turn: left * 24, knee: [260, -260] },
    ],
    face: { lean: side * 5 },
  }
}

/** One hand shows what the other side of the picture tells. */
export function point(time: number): Stance {
  const nod = sway(time, 2)
  return {
    sway: sway(time) * 6,
    lean: sway(time) * 1.6,
    hands: [
      { at: [-58, 172], hand: 'open', elbow: [-170, 120] },
      { at: [186 + nod * 8, -96 + sway(time) * 22], hand: 'open', elbow: [200, 110] },
    ],
    face: { lean: nod * 2 },
  }
}

/** On the spot, one foot after the other. The right hand holds an umbrella. */
export function walk(time: number): Stance {
  const side = sway(time, 4)
  const [left, right] = [Math.max(0, side), Math.max(0, -side)]
  return {
    sway: side * 8,
    lean: side * -1.5,
    hips: 0.97 + Math.abs(sway(time, 4)) * 0.03,
    hands: [
      { at: [-94 + right * 14, 236 - right * 30], hand: 'open' },
      { at: [72, 108], elbow: [140, 190] },
    ],
    feet: [
      { at: [-34, -left * 70], turn: left * 14, knee: [-90, -260] },
      { at: [34, -right * 70], turn: right * 14, knee: [90, -260] },
    ],
    face: { lean: side * 3 },
  }
}

/** Both hands are up, where the wind pulls at them by turns. */
export function fly(time: number): Stance {
  const pull = sway(time, 2)
  return {
    sway: pull * 18,
    lean: pull * 4,
    hips: 0.95 + Math.abs(pull) * 0.05,
    hands: [
      { at: [-150 + pull * 16, -118 - pull * 34], elbow: [-220, 20] },
      { at: [150 + pull * 16, -118 + pull * 34], elbow: [220, 20] },
    ],
    feet: [
      { at: [-70, -Math.max(0, pull) * 40], turn: 12, knee: [-160, -260] },
      { at: [70, -Math.max(0, -pull) * 40], turn: 12, knee: [160, -260] },
    ],
    face: { lean: pull * 4 },
  }
}

/** Where one weighs little: arms and knees drift up, and come down late. */
export function float(time: number): Stance {
  const lift = Math.abs(sway(time))
  return {
    hands: [
      { at: [-164, 70 - lift * 96], hand: 'open', elbow: [-220, 120] },
      { at: [164, 70 - lift * 70], hand: 'open', elbow: [220, 120] },
    ],
    feet: [
      { at: [-44, -lift * 40], turn: lift * 24, knee: [-300, -260] },
      { at: [58, -lift * 84], turn: lift * 20, knee: [300, -260] },
    ],
  }
}
