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
