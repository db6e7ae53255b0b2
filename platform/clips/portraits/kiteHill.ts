/*
 * Sets up a film portrait before a blurred hill and draws the sky that moves behind the person.
 * The hill is painted once as a raster, while clouds, strings and kites are drawn anew for each
 * moment as an SVG. Flying heights are worked out once per photo from the figure's mask. After
 * that a frame depends on time alone, and its strings and kites share the same swayed positions.
 */
import sharp from 'sharp'
import { lightFromBehind } from '../../pictures/guests/lightFromBehind'
import { type Colour, darken, lighten } from '../../pictures/kit/colours'
import { Pen } from '../../pictures/kit/Pen'
import { readRaster } from '../../pictures/kit/Raster'
import type { Photo } from '../../sight/Seen'
import { flow, sway } from '../motion'
import { type Portrait, SIZE } from './filmPortrait'

const UNITS = { width: 300, height: 400 }
const HILL = 0.74

/** A hill in the wind, with four kites in the sky, whose strings somebody holds. */
export const KITE_HILL: Portrait = {
  frame: { face: 0.142, eyes: 0.55 },
  light: photo => lightFromBehind(photo, { tint: [1.03, 1, 0.95], rim: '#fff1d0', strength: 0.35 }).raster,
  place: async () => {
    const { width, height } = UNITS
    const pen = new Pen(3, width, height)
    pen.cover(pen.linear(['#3f8fd6', '#86c0ea', '#d9eef6', '#f2f3e6']))
    // Ridges go from far to near, at heights 268, 288 and 308 of 400, so that each covers the foot
    // of the one behind it.
    pen.ridge(pen.wave(12, 0.7), height * (HILL - 0.07), '#8fb6a6')
    pen.ridge(pen.wave(10, 0.9), height * (HILL - 0.02), '#78a874')
    pen.ridge(pen.wave(8, 0.6), height * HILL + 12, pen.linear(['#8fbb5c', '#4f8a45']))
    return readRaster(
      sharp(pen.svg('all', SIZE.width, SIZE.height))
        .flatten()
        .blur(7),
    )
  },
  smiles: true,
  behind: flyKites,
  move: time => ({ lean: sway(time, 2) * 0.007, stretch: 0.004 + 0.004 * sway(time, 4) }),
}

const COLOURS: Colour[] = ['#f0506a', '#ffc22e', '#22a99a', '#7a58dc']
/** Where each kite would fly, half as wide as it is, and so far below its middle nobody may be, in parts of the sheet. */
const KITES: [x: number, y: number][] = [
  [0.14, 0.27],
  [0.36, 0.15],
  [0.65, 0.165],
  [0.87, 0.3],
]
/**
 * On the 300 by 400 sheet these are 22.5 and 48 units: enough for a kite's half width of 20 and
 * its foot at 34, but not for its whole tail, which ends near 87.
 */
const [HALF, CLEAR] = [0.075, 0.12]
/** No kite leaves the picture above. */
const HIGHEST = 0.125

function flyKites({ seen }: Photo): (time: number) => Buffer {
  const { width, height } = UNITS
  const kites = KITES.map(([x, y]) => ({ x, y: climb(seen, x, y) }))
  return time => {
    const pen = new Pen(5, width, height)
    pen.times(3, cloud => {
      const x = flow(cloud * 165, time * 0.35, width + 200) - 100
      const y = height * [0.2, 0.42, 0.3][cloud]
      pen.times(16, () => {
        const aside = pen.between(-1, 1)
        // The parabola gives a cloud a flat base and a domed top: puffs rise up to 26 units in the
        // middle and none at the ends.
        const up = (1 - aside * aside) * pen.between(0, 26)
        pen.glow(x + aside * 58, y - up, pen.between(13, 25), '#ffffff', 0.5)
      })
    })
    const pulls = kites.map(({ x, y }, index) => ({
      x: (x + sway(time, 2, index / 4) * 0.018) * width,
      y: (y + sway(time, 4, index / 3) * 0.011) * height,
      turn: (x - 0.5) * 34 + sway(time, 4, index / 4 + 0.1) * 11,
    }))
    // They end in a hand below the picture.
    for (const { x, y } of pulls)
      pen.line(
        `M${x} ${y}Q${x * 0.7 + width * 0.15} ${height * 0.62} ${width * 0.5} ${height * 1.02}`,
        '#fffdf4',
        0.7,
        {
          opacity: 0.85,
        },
      )
    // Kites come after all strings and so cover their upper ends. The index picks the colour, so
    // COLOURS needs an entry for each kite.
    for (const [index, pull] of pulls.entries())
      pen.place(pull, () => drawKite(pen, COLOURS[index], time, index))
    return pen.svg('all', SIZE.width, SIZE.height)
  }
}

/** How high a kite flies so that nobody is in front of it. */
function climb({ width, height, figure }: Photo['seen'], x: number, y: number): number {
  // Nine points are tested, in three columns and three rows; one covered by more than 0.3 is
  // enough to block the place.
  const isFree = (at: number) =>
    [-HALF, 0, HALF].every(aside =>
      [-0.06, 0, CLEAR].every(down => {
        const [column, row] = [Math.round((x + aside) * width), Math.round((at + down) * height)]
        return !(figure[row * width + column] > 0.3)
      }),
    )
  let at = y
  while (at > HIGHEST && !isFree(at)) at -= 0.01
  // The last step can overshoot: from 0.27 the loop ends near 0.12, and this returns 0.125, even
  // if somebody is there.
  return Math.max(HIGHEST, at)
}

/** Paper over two sticks, lit from one side, with a tail that waves. */
function drawKite(pen: Pen, colour: Colour, time: number, index: number) {
  const [side, top, foot] = [20, 24, 34]
  // Sideways swing grows with the step and is zero at the first, which keeps the tail fixed to the
  // kite's foot.
  const tail = Array.from({ length: 13 }, (_, step) => [
    sway(time, 5, index / 4 - step / 9) * step * 0.85,
    foot + step * 4.4,
  ])
  pen.line(`M${tail.map(place => place.join(' ')).join('L')}`, darken(colour, 0.15), 1.1)
  for (const bow of [4, 8, 12]) {
    const [x, y] = tail[bow]
    pen.path(`M${x} ${y}l-5 -3v6ZM${x} ${y}l5 -3v6Z`, bow === 8 ? lighten(colour, 0.5) : colour)
  }
  const panels: [string, Colour][] = [
    [`M0 ${-top}L${-side} 0H0Z`, lighten(colour, 0.28)],
    [`M0 ${-top}L${side} 0H0Z`, colour],
    [`M0 ${foot}L${-side} 0H0Z`, lighten(colour, 0.08)],
    [`M0 ${foot}L${side} 0H0Z`, darken(colour, 0.16)],
  ]
  // A thin stroke in the panel's own shade closes the hairline gaps between neighbours.
  for (const [panel, shade] of panels) pen.path(panel, shade, { stroke: shade, 'stroke-width': 0.4 })
  pen.line(`M0 ${-top}V${foot}M${-side} 0Q0 -2 ${side} 0`, darken(colour, 0.35), 0.7, { opacity: 0.6 })
}
