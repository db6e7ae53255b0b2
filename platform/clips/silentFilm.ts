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

/** How far below the eyes it ends, and half as wide as it is on a head and there, in lengths from the eyes to the chin. */
const VEIL = { down: 1.62, narrow: 1.02, wide: 1.5 }
/** How far down a head is round, and silk lies on it. */
const DOME = 0.8
const FOLDS = [-0.9, -0.66, -0.4, -0.12, 0.16, 0.42, 0.64, 0.88]
/** How far apart the small knots in it are. */
const KNOTS = 0.15

/**
 * Thin silk with knots, over the head of somebody whose eyes are at (0, 0) and whose hair ends at `top`: one sees who it
 * is. It hangs in folds, and is gone once it is lifted.
 */
export function drawVeil(pen: Pen, top: number, fallen: number) {
  const { down, narrow, wide } = VEIL
  const round = top + DOME
  const hem = round + (down - round) * fallen
  const half = narrow + (wide - narrow) * fallen
  const edge = (y: number) => hem + 0.16 * (1 - (y / half) ** 2)
  const silk = `M${-half} ${hem}L${-narrow} ${round}C${-narrow} ${top + 0.24} ${-narrow * 0.56} ${top - 0.05} 0 ${top - 0.05}C${narrow * 0.56} ${top - 0.05} ${narrow} ${top + 0.24} ${narrow} ${round}L${half} ${hem}Q0 ${hem + 0.32} ${-half} ${hem}Z`
  const knots: string[] = []
  for (let y = top, row = 0; y < hem + 0.2; y += KNOTS, row++)
    for (let x = -wide + (row % 2) * KNOTS * 0.5; x < wide; x += KNOTS)
      if (y < edge(x)) knots.push(`M${x.toFixed(3)} ${y.toFixed(3)}h0`)
  pen.place({ opacity: Math.min(1, fallen * 3) }, () =>
    pen.withoutLight(() =>
      pen.place({ clip: silk }, () => {
        pen.path(silk, '#fff8ea', { opacity: 0.17 })
        pen.blur(0.05, () => {
          for (const [index, side] of FOLDS.entries())
            pen.path(
              `M${side * 0.2} ${top}Q${side * narrow} ${round} ${side * half} ${hem + 0.4}H${side * half + 0.16}Q${side * narrow + 0.08} ${round} ${side * 0.2 + 0.03} ${top}Z`,
              index % 2 ? '#fff8ea' : '#1c150e',
              { opacity: index % 2 ? 0.3 : 0.14 },
            )
        })
        pen.line(knots.join(''), '#fffaf0', 0.03, { opacity: 0.62 })
        for (const [up, thick] of [
          [0, 0.07],
          [0.09, 0.02],
        ])
          pen.line(`M${-half} ${hem - up}Q0 ${hem + 0.32 - up} ${half} ${hem - up}`, '#fffaf0', thick, {
            opacity: 0.42,
          })
      }),
    ),
  )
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
