/*
 * Draws a clothes line with washing from edge to edge as an SVG of the given size. Each garment is
 * drawn around x 0 and downwards from y 0; hangWashing then scales it, turns it a little and moves
 * it to its place. Cord, garments and pegs all take their height from lineAt, so they stay
 * together when the sag changes.
 */
import { type Colour, darken } from '../kit/colours'
import { Pen } from '../kit/Pen'

const UNIT = 600
/** Where the line is tied, and how far it sags, in units. */
const [HIGH, SAG] = [34, 34]

/**
 * The width is the room a garment gets on the line before scaling; it does not change the drawn
 * shape, so both have to be kept in step.
 */
type Garment = { wide: number; draw: (pen: Pen) => void }

const plain = (d: string, colour: Colour, more?: (pen: Pen) => void) => (pen: Pen) => {
  pen.path(d, pen.linear([colour, darken(colour, 0.14)]))
  more?.(pen)
}
/**
 * Here the width is half a stripe, as garments are centred on 0: 39 runs from -39 to 39.
 */
const stripes = (colour: Colour, ys: number[], wide: number) => (pen: Pen) => {
  for (const y of ys) pen.rect(-wide, y, wide * 2, 6, colour)
}

const GARMENTS: Garment[] = [
  { wide: 84, draw: plain('M-38 0H38L41 112Q0 118 -41 112Z', '#f3f0e8', stripes('#4a7aa8', [78, 90], 39)) },
  {
    wide: 104,
    draw: plain('M-26 0H26L31 52L50 44L42 12L26 0L29 98Q0 103 -29 98L-26 0L-42 12L-50 44L-31 52Z', '#d8503c'),
  },
  { wide: 30, draw: plain('M-8 0H8V32Q10 40 20 42Q23 54 8 54Q-8 54 -8 40Z', '#e8b53c') },
  { wide: 36, draw: plain('M-8 0H8V32Q10 40 20 42Q23 54 8 54Q-8 54 -8 40Z', '#e8b53c') },
  { wide: 118, draw: plain('M-55 0H55L58 132Q0 139 -58 132Z', '#fbfaf6') },
  {
    wide: 84,
    draw: plain('M-20 0L-14 12Q0 22 14 12L20 0L25 34L40 116Q0 126 -40 116L-25 34Z', '#5f9a8c', pen => {
      // The remainders scatter the dots without chance, within the skirt: dot 3 lands at x -21 and
      // y 63.
      for (let dot = 0; dot < 16; dot++)
        pen.circle(((dot * 17) % 48) - 24, 44 + ((dot * 29) % 68), 2.4, '#f6ecd0')
    }),
  },
  { wide: 66, draw: plain('M-27 0H27L30 106L5 108L0 36L-5 108L-30 106Z', '#47668f') },
  {
    wide: 84,
    draw: plain('M-37 0H37L39 90Q0 96 -39 90Z', '#f0c8bc', stripes('#fbf3ea', [14, 34, 54, 72], 38)),
  },
]

/** A line across the street, from house to house beyond the edges of the picture. */
export function hangWashing(width: number, height: number): Buffer {
  const across = (UNIT * width) / height
  const pen = new Pen(12, across, UNIT)
  // A parabola that is tied higher on the right: y is 34 at the left edge, 61 in the middle and 20
  // at the right edge.
  const lineAt = (x: number) => HIGH + SAG * (1 - (2 * (x / across) - 1) ** 2) - 14 * (x / across)
  const cord = Array.from({ length: 41 }, (_, step) => (across * step) / 40)
  const wide = GARMENTS.reduce((sum, garment) => sum + garment.wide, 0)
  const gap = (across * 0.1) / GARMENTS.length
  // Garments take 80% of the width and gaps 10%, after a margin of 5%. The widths add up to 606,
  // so 900 units across give a scale of about 1.19.
  const scale = (across * 0.8) / wide
  pen.blur(0.7, () => {
    pen.line(`M${cord.map(x => `${x} ${lineAt(x)}`).join('L')}`, '#e9e4da', 1.8)
    let x = across * 0.05
    for (const garment of GARMENTS) {
      const middle = x + (garment.wide * scale) / 2
      x += garment.wide * scale + gap
      const place = { x: middle, y: lineAt(middle) - 1, turn: pen.between(-4, 5), scale }
      pen.drape(() => pen.place(place, () => garment.draw(pen)), '0.03 0.004')
      // Pegs come after their garment so that they lie on top of it.
      for (const side of [-1, 1]) {
        const peg = middle + side * garment.wide * scale * 0.2
        pen.rect(peg - 1.6, lineAt(peg) - 6, 3.2, 13, '#b98a58', { rx: 1 })
      }
    }
  })
  return pen.svg('all', width, height)
}
