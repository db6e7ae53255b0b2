import { createGrain } from '../plane/createGrain'
import { rise } from '../plane/rise'
import { comic } from './comic'
import type { Treatment } from './Treatment'

/** How much of the light warm paper and its inks leave. */
const PAPER = [1, 0.972, 0.9]
const BLACK = 22
/** How wide the dots of the screen are, in a picture whose long side is 1024, and how much they darken. */
const [CELL, SHADE] = [5.2, 0.16]
/** Between these tones shade is printed as dots. */
const [DEEP, LIGHT] = [0.16, 0.72]

/** An old card: strong flat colours under a black plate, shade in dots, ink that has worn off here and there. */
export const litho: Treatment = (photo, seen) => {
  const { data, width, height } = comic(photo, seen)
  const cell = (CELL * Math.max(width, height)) / 1024
  const [wear, tooth] = [createGrain(width, height, 2, 6), createGrain(width, height, 0, 7)]
  const result = new Uint8ClampedArray(data.length)
  for (let y = 0, at = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const tone = (data[at] * 0.3 + data[at + 1] * 0.59 + data[at + 2] * 0.11) / 255
      const size = 0.5 * rise(LIGHT, DEEP, tone)
      const [u, v] = [(x + y) / cell, (x - y) / cell]
      const dot = rise(0.08, -0.08, Math.hypot(u - Math.round(u), v - Math.round(v)) - size)
      const pixel = at / 3
      const worn = rise(0.93, 1, wear[pixel]) * 0.09 * (1 - seen.fine[pixel]) + (tooth[pixel] - 0.5) * 0.05
      for (let channel = 0; channel < 3; channel++, at++) {
        const ink = BLACK + (data[at] * (255 - BLACK)) / 255
        const printed = ink * (1 - dot * SHADE * (size > 0.02 ? 1 : 0))
        result[at] = (printed + (255 - printed) * worn) * PAPER[channel]
      }
    }
  }
  return { data: new Uint8Array(result.buffer), width, height }
}
