/*
 * Paints the parts of an old film straight onto the scene it is given: a backdrop, a closing iris,
 * a text card, and the wear that lies over a picture. Nothing is kept between calls, so their
 * order decides what covers what. `filmByHand` takes the picture as a callback, because it has to
 * move it first, and ends with `projectFilm` itself.
 */
import type { Scene } from '../pictures/kit/Scene'
import { writeText } from '../pictures/letters/writeText'
import { sway } from './motion'

const INK = '#0e0c0a'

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

/** The picture closes around a face, 1 is all dark. */
export function closeIris({ pen, width, height }: Scene, share: number) {
  // At 0 nothing is drawn. Otherwise the even-odd rule cuts the circle out of the dark sheet: a
  // share of 0.5 at a height of 600 leaves a radius of 216.
  if (!share) return
  const [x, y, radius] = [width / 2, height * 0.46, (1 - share) * height * 0.72]
  pen.path(
    `M0 0H${width}V${height}H0ZM${x - radius} ${y}a${radius} ${radius} 0 1 0 ${radius * 2} 0a${radius} ${radius} 0 1 0 ${-radius * 2} 0Z`,
    INK,
    { 'fill-rule': 'evenodd' },
  )
}

/** What somebody says, or the end. */
export function drawCard({ pen, width, height }: Scene, text: string) {
  const x = width / 2
  pen.cover(INK)
  for (const [inset, thick] of [
    [22, 2.4],
    [29, 0.9],
  ])
    pen.line(`M${inset} ${inset}H${width - inset}V${height - inset}H${inset}Z`, '#e9dfca', thick)
  writeText(pen, text, '#f4ecda', { x, y: height * 0.53, size: 74, most: width - 96, typeface: 'limelight' })
  pen.line(`M${x - 50} ${height * 0.6}H${x - 8}M${x + 8} ${height * 0.6}H${x + 50}`, '#e9dfca', 1.6)
  pen.circle(x, height * 0.6, 3, '#e9dfca')
}

/** Whoever films a holiday holds the camera in one hand; years later its colours are warm and its corners dark. */
export function filmByHand(scene: Scene, time: number, draw: () => void) {
  const { pen, width, height } = scene
  const x = width / 2 + sway(time, 9) * 2.6 + sway(time, 14, 0.3) * 1.5
  const y = height / 2 + sway(time, 11, 0.2) * 2.8 + sway(time, 17, 0.6) * 1.2
  // The inner shift puts the middle of the picture at the origin, so it turns and grows around its
  // middle. The extra 5% is a margin of 12 units a side at a width of 480, which hides the edges
  // while it shakes.
  pen.place({ x, y, scale: 1.05, turn: sway(time, 7, 0.4) * 0.6 }, () =>
    pen.place({ x: -width / 2, y: -height / 2 }, draw),
  )
  pen.rect(0, 0, width, height, '#ffa050', { opacity: 0.13 })
  projectFilm(scene, time)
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
  // A scratch stays for five frames, then jumps between 0.12 and 0.81 of the width: frames 5 to 9
  // give 37 % 70, so 0.49, and frames 10 to 14 give 74 % 70, so 0.16.
  const scratch = width * (0.12 + ((Math.floor(frame / 5) * 37) % 70) / 100)
  pen.line(`M${scratch} 0q2 ${height / 2} 0 ${height}`, '#ffffff', 0.7, { opacity: 0.35 })
  for (let speck = 0; speck < 4; speck++) {
    const [x, y] = [(frame * 71 + speck * 113) % width, (frame * 53 + speck * 191) % height]
    pen.circle(x, y, 0.8 + ((frame + speck) % 3) * 0.5, speck % 2 ? '#ffffff' : '#14110d', { opacity: 0.6 })
  }
}
