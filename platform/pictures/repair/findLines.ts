import { rise } from '../../sight/plane/rise'

/** Directions in which a line may run. */
const TURNS = 16
/** How far beside a line the photo is darker, and how much of the line counts at a place, in parts of the longer side. */
const [ASIDE, ALONG] = [0.0036, 0.012]
/** So much lighter than what is beside it is a line (0 to 255); it goes on while it is half of that. */
const LEAST = 9
const MOST = 70
const STEP = 3
/** A line may vanish for so many steps where it crosses something as light. */
const GAPS = 5
const SHORTEST = 0.016
/** How wide the strip is that belongs to a line, to either side. */
const WIDE = 3

export type Point = [x: number, y: number]
export type Ridges = {
  /** How much lighter the line is that runs through each pixel. */
  strength: Float32Array
  width: number
  height: number
  /** The longer side. */
  side: number
  angleAt: (pixel: number) => number
}

/** All thin lines that are lighter than what is on both sides of them, as points a few pixels apart. */
export function findLines(light: Float32Array, width: number): { lines: Point[][]; ridges: Ridges } {
  const ridges = findRidges(light, width)
  const { strength, side } = ridges
  const starts = Array.from(strength.keys()).filter(pixel => strength[pixel] > LEAST)
  starts.sort((a, b) => strength[b] - strength[a])
  const taken = new Uint8Array(light.length)
  const lines = []
  for (const start of starts) {
    if (taken[start]) continue
    const first: Point = [start % width, Math.floor(start / width)]
    const back = follow(ridges, first, ridges.angleAt(start) + Math.PI, taken)
    const line = [...back.toReversed(), first, ...follow(ridges, first, ridges.angleAt(start), taken)]
    take(line, taken, width)
    if (line.length * STEP > side * SHORTEST) lines.push(line)
  }
  return { lines, ridges }
}

function findRidges(light: Float32Array, width: number): Ridges {
  const height = light.length / width
  const side = Math.max(width, height)
  const [aside, along] = [Math.max(2, side * ASIDE), Math.round(side * ALONG)]
  const strength = new Float32Array(light.length)
  const turns = new Uint8Array(light.length)
  const ridge = new Float32Array(light.length)
  const margin = Math.ceil(aside) * (width + 1)
  const edge = along * (width + 1)
  for (let turn = 0; turn < TURNS; turn++) {
    const [x, y] = [Math.cos((turn / TURNS) * Math.PI), Math.sin((turn / TURNS) * Math.PI)]
    const beside = Math.round(x * aside) * width - Math.round(y * aside)
    for (let pixel = margin; pixel < light.length - margin; pixel++) {
      const value = light[pixel] - Math.max(light[pixel - beside], light[pixel + beside])
      ridge[pixel] = Math.max(-MOST / 3, Math.min(MOST, value))
    }
    const steps = Int32Array.from({ length: along * 2 + 1 }, (_, at) => {
      const step = at - along
      return Math.round(y * step) * width + Math.round(x * step)
    })
    for (let pixel = edge; pixel < light.length - edge; pixel++) {
      if (ridge[pixel] < LEAST / 3) continue
      let sum = 0
      for (const step of steps) sum += ridge[pixel + step]
      if (sum / steps.length <= strength[pixel]) continue
      strength[pixel] = sum / steps.length
      turns[pixel] = turn
    }
  }
  return { strength, width, height, side, angleAt: pixel => (turns[pixel] / TURNS) * Math.PI }
}

/** Goes along a line in one direction, as far as it doesn't bend sharply. */
function follow(ridges: Ridges, start: Point, direction: number, taken: Uint8Array): Point[] {
  const { strength, angleAt, width, height } = ridges
  const line: Point[] = []
  let [x, y] = start
  let angle = direction
  // Round things have lines without an end.
  const most = (width + height) / STEP
  for (let gap = 0; gap < GAPS && line.length < most; ) {
    const [right, below] = [Math.cos(angle) * STEP, Math.sin(angle) * STEP]
    let [best, next] = [LEAST / 2, -1]
    for (const shift of [0, 1, -1, 2, -2]) {
      const column = Math.round(x + right - (below / STEP) * shift)
      const row = Math.round(y + below + (right / STEP) * shift)
      if (column < 0 || row < 0 || column >= width || row >= height) continue
      const pixel = row * width + column
      const bend = Math.abs(Math.sin(angleAt(pixel) - angle))
      const value = strength[pixel] * rise(0.5, 0.25, bend) - Math.abs(shift) / 2
      if (value > best) [best, next] = [value, pixel]
    }
    if (next < 0) {
      gap++
      x += right
      y += below
      continue
    }
    if (taken[next]) break
    gap = 0
    // Directions have no front: never turn back.
    const turn = Math.sin(2 * (angleAt(next) - angle)) / 2
    angle += turn * 0.4
    x = next % width
    y = Math.floor(next / width)
    line.push([x, y])
  }
  return line
}

function take(line: Point[], taken: Uint8Array, width: number) {
  for (const [x, y] of line)
    for (let row = -WIDE; row <= WIDE; row++)
      taken.fill(1, Math.max(0, (y + row) * width + x - WIDE), Math.max(0, (y + row) * width + x + WIDE + 1))
}
