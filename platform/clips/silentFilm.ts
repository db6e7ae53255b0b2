import type { Pen } from '../pictures/kit/Pen'
import type { Scene } from '../pictures/kit/Scene'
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

/** How much of the face a veil covers: it falls, is lifted with a sigh, and leaves the first picture clear. */
export function fallOfVeil(time: number): number {
  const ease = (from: number, to: number) => {
    const part = Math.min(1, Math.max(0, (time - from) / (to - from)))
    return part * part * (3 - 2 * part)
  }
  return ease(0.06, 0.18) - ease(0.4, 0.58)
}

/** How far it reaches, in the units of drawn faces. */
const VEIL = { top: 40, down: 262, half: 104 }

/** Gauze in soft folds, which takes the sharpness from whatever lies behind it. */
export function drawVeil(pen: Pen, fallen: number) {
  if (fallen < 0.03) return
  const { top, half } = VEIL
  const hem = top + (VEIL.down - top) * fallen
  const gauze = pen.radial([
    ['#fffaf0', 0.46],
    ['#fffaf0', 0.4],
    ['#fffaf0', 0.22],
    ['#fffaf0', 0],
  ])
  pen.withoutLight(() => {
    pen.place({ clip: `M0 ${top - 40}H300V${hem - 14}Q150 ${hem + 18} 0 ${hem - 14}Z` }, () => {
      pen.ellipse(150, 146, half, 132, gauze)
      for (let fold = -4; fold <= 4; fold++) {
        const x = 150 + fold * 21
        const line = `M${150 + fold * 9} ${top}C${x} ${top + 60} ${x + fold * 2} 190 ${x + fold * 3} 280`
        pen.line(line, '#ffffff', 7, { opacity: fold % 2 ? 0.1 : 0.05 })
        pen.line(line, '#ffffff', 1.1, { opacity: 0.1 })
      }
    })
  })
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
