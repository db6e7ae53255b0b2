/*
 * Measures colours by lightness and hue and reduces many of them to a few. toColour and toHex
 * convert there and back, distance compares two colours, and collectGroups and countNearest build
 * on it.
 */
import type { Raster } from '../pictures/kit/Raster'

/** How light a colour is, and two axes of hue, which count for more. */
export type Colour = [light: number, red: number, yellow: number]

export function toColour(data: ArrayLike<number>, at: number): Colour {
  const [red, green, blue] = [data[at], data[at + 1], data[at + 2]]
  // Greys have 0 on both hue axes. Pure red gives about 76.5, 331.5 and 114.75.
  return [red * 0.3 + green * 0.59 + blue * 0.11, (red - green) * 1.3, ((red + green) / 2 - blue) * 0.9]
}

export function listColours({ data, width, height }: Raster): Colour[] {
  return Array.from({ length: width * height }, (_, pixel) => toColour(data, pixel * 3))
}

export function toHex([light, first, second]: Colour): string {
  const [a, b] = [first / 1.3, second / 0.9]
  // Solves the lightness formula for green, with a as red minus green and b as the mean of both
  // minus blue. A change to the weights in toColour must be made here too.
  const green = light - a * 0.3 - 0.11 * (a / 2 - b)
  const bytes = [green + a, green, green + a / 2 - b].map(value =>
    Math.min(255, Math.max(0, Math.round(value))),
  )
  return `#${bytes.map(value => value.toString(16).padStart(2, '0')).join('')}`
}

export const distance = (a: Colour, b: Colour) => Math.hypot(a[0] - b[0], a[1] - b[1], a[2] - b[2])

const FAR = 200
const MOST_COLOURS = 1200

export function nearest(colour: Colour, groups: Colour[]): number {
  // Also the answer for an empty list, and the most that is ever returned.
  let least = FAR
  for (const other of groups) least = Math.min(least, distance(colour, other))
  return least
}

/** The few colours that stand for many. */
export function collectGroups(all: Colour[], count: number): Colour[] {
  if (!all.length) return []
  // Takes evenly spread samples to limit the work: 3000 colours give a step of 3 and leave 1000.
  const step = Math.ceil(all.length / MOST_COLOURS)
  const colours = all.filter((_, index) => index % step === 0)
  const sorted = colours.toSorted((a, b) => a[0] - b[0])
  // Starts from evenly spaced ranks of lightness: 4 groups of 1000 colours begin at places 125,
  // 375, 625 and 875.
  let middles = Array.from(
    { length: count },
    (_, index) => sorted[Math.floor(((index + 0.5) / count) * sorted.length)],
  )
  for (let round = 0; round < 6; round++) {
    const sums = middles.map(() => [0, 0, 0, 0])
    for (const colour of colours) {
      let best = 0
      for (let index = 1; index < middles.length; index++)
        if (distance(colour, middles[index]) < distance(colour, middles[best])) best = index
      for (let channel = 0; channel < 3; channel++) sums[best][channel] += colour[channel]
      sums[best][3]++
    }
    // A group that attracted no colour keeps its middle, which avoids dividing by zero.
    middles = sums.map((sum, index) =>
      sum[3] ? [sum[0] / sum[3], sum[1] / sum[3], sum[2] / sum[3]] : middles[index],
    )
  }
  return middles
}

/** How many colours are nearer to each group than to the others. */
export function countNearest(colours: Colour[], groups: Colour[]): number[] {
  const counts = groups.map(() => 0)
  for (const colour of colours) {
    const away = groups.map(group => distance(colour, group))
    // On a tie the earlier group gets the colour.
    counts[away.indexOf(Math.min(...away))]++
  }
  return counts
}
