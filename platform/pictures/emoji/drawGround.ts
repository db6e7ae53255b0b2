import { type Colour, lighten, mix } from '../kit/colours'
import { Pen, type Sheet } from '../kit/Pen'
import { renderSheet } from '../kit/renderSheet'
import { breakLines, measureText, writeText } from '../letters/writeText'

/** What lies behind a face: its two colours, and that of the words below. */
export type Ground = {
  kind: 'rays' | 'stars' | 'lines' | 'halves' | 'dots'
  light: Colour
  dark: Colour
  ink: Colour
}

/** What is drawn on it, in a circle of 100 units. */
const MARKS: Record<Ground['kind'], (pen: Pen, ground: Ground) => void> = {
  rays: (pen, { light, dark }) =>
    pen.times(12, index => {
      const [from, to] = [0, 0.5].map(part => ((index + part) / 12) * Math.PI * 2)
      const at = (angle: number) => `${Math.sin(angle) * 150} ${Math.cos(angle) * 150}`
      pen.path(`M0 0L${at(from)}L${at(to)}Z`, mix(light, dark, 0.55))
    }),
  stars: (pen, { light }) =>
    pen.times(34, () => {
      const [x, y, size] = [pen.between(-95, 95), pen.between(-95, 60), pen.between(1.2, 4.2)]
      pen.path(
        `M${x} ${y - size * 2}Q${x} ${y} ${x + size * 2} ${y}Q${x} ${y} ${x} ${y + size * 2}Q${x} ${y} ${x - size * 2} ${y}Q${x} ${y} ${x} ${y - size * 2}Z`,
        lighten(light, 0.6),
      )
    }),
  lines: (pen, { light }) =>
    pen.times(17, index => {
      const [x, y] = [pen.between(-120, 20), -88 + index * 11]
      pen.line(`M${x} ${y}h${pen.between(50, 120)}`, lighten(light, 0.5), 4.4, { opacity: 0.85 })
    }),
  halves: (pen, { light }) => pen.path('M-110 -110H14L-14 110H-110Z', light),
  dots: (pen, { light }) =>
    pen.times(169, index => {
      const [row, column] = [Math.floor(index / 13), index % 13]
      pen.circle((column - 6 + (row % 2) / 2) * 17, (row - 6) * 15, 4.2, lighten(light, 0.3), {
        opacity: 0.8,
      })
    }),
}

/** A round ground in so many pixels. */
export async function drawGround(ground: Ground, side: number): Promise<Sheet> {
  const pen = new Pen(7, 200, 200)
  pen.place({ x: 100, y: 100, clip: 'M-100 0a100 100 0 1 0 200 0a100 100 0 1 0 -200 0Z' }, () => {
    const { kind, light, dark } = ground
    pen.circle(0, 0, 100, kind === 'halves' ? dark : pen.radial([light, light, dark], 0.5, 0.42, 0.62))
    MARKS[kind](pen, ground)
  })
  return renderSheet(pen, side, side)
}

/** How wide a line is at the most before a second one begins, at size 1, and how far apart they are. */
const [LONGEST, LINE] = [5.8, 0.92]
/** Short words don't become larger than a line as long as this. */
const SHORTEST = 4.9
const TYPEFACE = 'fredoka-one'
/** How wide the white around letters is, on both sides together. */
const BACKING = 0.5
/** It lies so much higher than its letters, since the edge of a sticker comes below it. */
const LIFTED = 0.08
/** How much of its box a text takes across and down: there is white around it. */
const [ACROSS, DOWN] = [0.9, 0.66]

/** The words of a feeling in large letters on a white label; both fit into a box of this size. */
export async function writeFeeling(
  name: string,
  ink: Colour,
  { width, height }: { width: number; height: number },
): Promise<Sheet> {
  const pen = new Pen(7, width, height)
  const lines = breakLines(name.toUpperCase(), TYPEFACE, LONGEST)
  const longest = Math.max(...lines.map(line => measureText(line, TYPEFACE)))
  const size = Math.min(
    (width * ACROSS) / Math.max(SHORTEST, longest),
    (height * DOWN) / (lines.length * LINE),
  )
  // Nothing shines through between letters and lines.
  const [wide, tall] = [(longest - 0.2) * size, (0.66 + (lines.length - 1) * LINE) * size]
  pen.rect((width - wide) / 2, (height - tall) / 2 - size * LIFTED, wide, tall, '#ffffff', {
    rx: size * 0.24,
    stroke: '#ffffff',
    'stroke-width': size * BACKING,
    'stroke-linejoin': 'round',
  })
  for (const [index, line] of lines.entries()) {
    const y = height / 2 + size * (0.36 + (index - (lines.length - 1) / 2) * LINE)
    writeText(pen, line, ink, { x: width / 2, y, size, typeface: TYPEFACE })
  }
  return renderSheet(pen)
}
