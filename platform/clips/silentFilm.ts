import type { Colour } from '../pictures/kit/colours'
import type { Pen } from '../pictures/kit/Pen'
import type { Scene } from '../pictures/kit/Scene'
import { writeText } from '../pictures/letters/writeText'
import { sway } from './motion'

/** A door that stands open, and the light behind it. */
export function drawDoorway({ pen, width, height }: Scene) {
  pen.cover(pen.linear(['#4d453a', '#6b6152', '#3d372f'], 1, 0.3))
  const [left, right, top] = [width * 0.2, width * 0.86, height * 0.05]
  pen.rect(left - 12, top - 12, right - left + 24, height, '#8d8069')
  pen.rect(left, top, right - left, height, pen.linear(['#f4ead2', '#cbbd9f', '#8f8268']))
  pen.glow(width * 0.56, height * 0.34, width * 0.62, '#fffaf0', 0.85)
  pen.path(`M${left} ${top}L${left - 40} ${top - 26}V${height}H${left}Z`, '#5a5042')
  for (const [from, to] of [
    [0.12, 0.42],
    [0.48, 0.86],
  ])
    pen.path(
      `M${left - 31} ${height * from - 10}L${left - 9} ${height * from}V${height * to}H${left - 31}Z`,
      '#4a4236',
    )
}

/** From 0 to 1 between two moments, softly. */
const ease = (time: number, from: number, to: number) => {
  const part = Math.min(1, Math.max(0, (time - from) / (to - from)))
  return part * part * (3 - 2 * part)
}

/** How much of the face a veil covers: it falls, is lifted with a sigh, and leaves the first picture clear. */
export const fallOfVeil = (time: number) => ease(time, 0.06, 0.16) - ease(time, 0.4, 0.52)

/** How far below the eyes a veil ends, in lengths from there to the chin. */
const VEIL = 1.75
const FOLDS = 15

/** Where a veil lies on somebody's hair and hangs down from it: its left and right edge at each height, from `top` on. */
export type Drape = { top: number; edges: [left: number, right: number][] }

/** The edges of a veil are so far apart, in the same lengths. */
export const DRAPE_STEP = 0.06

/**
 * Soft tulle over the head of somebody whose eyes are at (0, 0): it falls in folds, which the air moves, and one sees who
 * it is. It gets thinner towards its end.
 */
export function drawVeil(pen: Pen, { top, edges }: Drape, fallen: number, time: number) {
  const hem = top + (VEIL - top) * fallen
  const rows = edges.slice(0, Math.max(2, Math.ceil((hem - top) / DRAPE_STEP)))
  const line = (points: number[][]) => points.map(([x, y]) => `${x.toFixed(3)} ${y.toFixed(3)}`).join('L')
  const at = (part: number) =>
    rows.map(([left, right], row) => {
      const air = sway(time, 3, part + row / 40) * 0.0022 * row
      return [left + (right - left) * part + air, top + row * DRAPE_STEP]
    })
  const fade = (colour: Colour, strength: number) =>
    pen.linear([
      [colour, strength],
      [colour, strength],
      [colour, strength * 0.7],
      [colour, 0],
    ])
  pen.withoutLight(() => {
    pen.blur(0.03, () =>
      pen.path(`M${line(at(0))}L${line(at(1).toReversed())}Z`, fade('#fff8ea', 0.12), {
        'stroke-linejoin': 'round',
      }),
    )
    pen.blur(0.02, () => {
      for (let fold = 0; fold <= FOLDS; fold++) {
        const part = (fold + 0.3 * Math.sin(fold * 5)) / FOLDS
        const [wide, isLight] = [0.012 + 0.012 * Math.abs(Math.sin(fold * 2.3)), fold % 2 === 0]
        pen.path(
          `M${line(at(part - wide))}L${line(at(part + wide).toReversed())}Z`,
          fade(isLight ? '#fffaf0' : '#2a2016', isLight ? 0.27 : 0.2),
        )
      }
    })
  })
}

/** The picture closes around the face, a card follows, and it opens again. */
export function endFilm({ pen, width, height }: Scene, time: number) {
  const open = 1 - ease(time, 0.62, 0.72) + ease(time, 0.93, 1)
  if (open === 1) return
  const [x, y, radius] = [width / 2, height * 0.46, open * height * 0.72]
  pen.path(
    `M0 0H${width}V${height}H0ZM${x - radius} ${y}a${radius} ${radius} 0 1 0 ${radius * 2} 0a${radius} ${radius} 0 1 0 ${-radius * 2} 0Z`,
    '#0e0c0a',
    { 'fill-rule': 'evenodd' },
  )
  if (open > 0) return
  for (const [inset, thick] of [
    [22, 2.4],
    [29, 0.9],
  ])
    pen.line(`M${inset} ${inset}H${width - inset}V${height - inset}H${inset}Z`, '#e9dfca', thick)
  writeText(pen, 'Fin', '#f4ecda', { x, y: height * 0.53, size: 74, typeface: 'limelight' })
  pen.line(`M${x - 50} ${height * 0.6}H${x - 8}M${x + 8} ${height * 0.6}H${x + 50}`, '#e9dfca', 1.6)
  pen.circle(x, height * 0.6, 3, '#e9dfca')
}

/** Dark corners, a lamp that flickers, scratches and dust. */
export function projectFilm({ pen, width, height }: Scene, time: number) {
  const frame = Math.round(time * 48)
  pen.rect(0, 0, width, height, '#ffffff', { opacity: 0.03 + Math.abs(sway(time, 9)) * 0.05 })
  pen.rect(
    0,
    0,
    width,
    height,
    pen.radial(
      [
        ['#000000', 0],
        ['#000000', 0],
        ['#000000', 0.16],
        ['#000000', 0.82],
      ],
      0.5,
      0.46,
      0.74,
    ),
  )
  const scratch = width * (0.12 + ((Math.floor(frame / 5) * 37) % 70) / 100)
  pen.line(`M${scratch} 0q2 ${height / 2} 0 ${height}`, '#ffffff', 0.7, { opacity: 0.35 })
  for (let speck = 0; speck < 4; speck++) {
    const [x, y] = [(frame * 71 + speck * 113) % width, (frame * 53 + speck * 191) % height]
    pen.circle(x, y, 0.8 + ((frame + speck) % 3) * 0.5, speck % 2 ? '#ffffff' : '#14110d', { opacity: 0.6 })
  }
}
