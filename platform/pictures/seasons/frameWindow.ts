/*
 * Draws a painted window frame as an SVG of the given size, with snow on it in winter. All
 * measures are in a space 600 units high, whose width follows the proportions asked for. Later
 * shapes cover earlier ones, so reflections and frost come first, then bars, frame and sill, and
 * last the snow that drift lays on them.
 */
import { type Colour, darken, lighten } from '../kit/colours'
import { Pen } from '../kit/Pen'
import type { Season } from './readSeason'

const UNIT = 600
const PAINT = '#dcd6ca'
const [EDGE, BAR, SILL] = [26, 11, 44]

/** Where its bars cross, in parts of the width and the height; where people are, there is none. */
export type Bars = { x?: number; y?: number }

/** Seen from outside, a room has seasons as well: on its window. */
export function frameWindow(season: Season, width: number, height: number, bars: Bars): Buffer {
  const across = (UNIT * width) / height
  const pen = new Pen(17, across, UNIT)
  const foot = UNIT - SILL
  // A missing or zero share stays falsy here, so that its bar is skipped further down.
  const [middle, high] = [bars.x && across * bars.x, bars.y && UNIT * bars.y]
  const beam = (x: number, y: number, wide: number, tall: number, colour: Colour = PAINT) => {
    pen.rect(x + 3, y + 4, wide, tall, '#1a1420', { opacity: 0.28 })
    pen.rect(x, y, wide, tall, colour)
    pen.rect(x, y, wide, 2, lighten(colour, 0.5))
    pen.rect(x, y + tall - 2, wide, 2, darken(colour, 0.3))
    pen.rect(x + wide - 2, y, 2, tall, darken(colour, 0.2))
  }
  // The sky lies on the glass.
  for (const [x, wide] of [
    [across * 0.1, 70],
    [across * 0.2, 26],
    [across * 0.66, 90],
  ])
    pen.path(
      `M${x} ${foot}L${x + 210} 0H${x + 210 + wide}L${x + wide} ${foot}Z`,
      pen.linear([
        ['#ffffff', 0.2],
        ['#ffffff', 0.03],
      ]),
    )
  // Frost goes under the beams, which cover part of each glow. Without a bar its place falls back
  // to EDGE, so the glows there are drawn twice and get denser.
  if (season === 'winter')
    for (const x of [EDGE, middle ?? EDGE, across - EDGE])
      for (const y of [EDGE, high ?? EDGE, foot]) pen.glow(x, y, y === foot ? 130 : 74, '#f2f7ff', 0.75)
  if (middle) beam(middle - BAR / 2, 0, BAR, foot)
  if (high) beam(0, high - BAR / 2, across, BAR)
  beam(0, 0, across, EDGE)
  beam(0, 0, EDGE, UNIT)
  beam(across - EDGE, 0, EDGE, UNIT)
  beam(0, foot, across, SILL, lighten(PAINT, 0.15))
  if (season === 'winter') {
    if (high) drift(pen, [EDGE, across - EDGE], high - BAR / 2, 9)
    drift(pen, [0, across], foot + 3, 24)
  }
  return pen.svg('all', width, height)
}

/** Snow that has come to rest on a bar. */
function drift(pen: Pen, [from, to]: number[], y: number, thick: number) {
  const wave = pen.wave(thick * 0.22, 1.6)
  // The factor tapers both ends to nothing: 0 at step 0, 0.5 at step 1, full from 2 to 58, and 0
  // again at step 60.
  const top = Array.from({ length: 61 }, (_, step) => {
    const x = from + ((to - from) * step) / 60
    return `${x.toFixed(1)} ${(y - thick * Math.min(1, step / 2, (60 - step) / 2) + wave(x)).toFixed(1)}`
  })
  const fill = pen.linear(['#fbfdff', '#e8eef8', '#b9c8e0'])
  pen.path(`M${from} ${y + 2}L${top.join('L')}L${to} ${y + 2}Z`, fill)
}
