/*
 * Paints a city at sunset, two wires with bulbs and the stone wall of a roof, each as a separate
 * layer on the same pen. The city fills the whole picture and its houses run down past the lower
 * edge, so it has to be drawn before the other two. Inside it the order is sky, glow, clouds, sun
 * and then rows of houses from far to near. Positions are mostly parts of the picture, while small
 * details have fixed sizes.
 */
import { type Colour, darken, lighten, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'

const [HAZE, DUSK] = ['#f3a76c', '#3a2145']
/** Where the city ends and the roof begins, in parts of the height. */
const HORIZON = 0.74

/** The city from above, when the sun stands low behind it. */
export function drawSunsetCity({ pen, width, height }: Scene) {
  const sun = { x: width * 0.5, y: height * 0.5 }
  // The last three stops are equal, so the sky keeps one even colour towards the bottom.
  pen.cover(
    pen.linear(['#46407a', '#8a4a80', '#d9656a', '#f49a62', '#ffc57c', '#ffe2a6', '#ffe2a6', '#ffe2a6']),
  )
  pen.glow(sun.x, sun.y, width * 0.62, '#ffd98c', 0.8)
  pen.times(16, () => drawCloud(pen, sun))
  // Comes after the clouds, so no streak crosses the disc; the houses that follow may cover its
  // lower part.
  pen.circle(sun.x, sun.y, height * 0.12, '#fff0c2')
  for (let layer = 0; layer < 4; layer++) drawBlocks(pen, layer)
}

/** A streak that the sun lights from below. */
function drawCloud(pen: Pen, sun: { y: number }) {
  const [x, y, wide] = [pen.between(-40, pen.width), pen.between(0, sun.y), pen.between(40, 150)]
  // 0 at the top of the picture and 1 at the height of the sun, so streaks turn warmer the lower
  // they are.
  const low = y / sun.y
  // The steps to the right add up to the full width and those to the left take it back, so the
  // outline closes without a jump.
  const shape = (lift: number) =>
    `M${x} ${y - lift}q${wide * 0.22} ${-7} ${wide * 0.45} ${-4}t${wide * 0.55} ${5}q${-wide * 0.3} ${5} ${-wide * 0.6} ${4}t${-wide * 0.4} ${-5}Z`
  pen.path(shape(0), mix('#ff9d6e', '#ffe3a8', low), { opacity: 0.6 })
  // The darker copy sits 2.2 higher and leaves a thin bright edge free below.
  pen.path(shape(2.2), mix('#7a4a82', '#f08a6a', low), { opacity: 0.5 })
}

/** One row of houses; the nearer, the darker and the taller. */
function drawBlocks(pen: Pen, layer: number) {
  const { width, height } = pen
  // The share of dusk goes from 0.16 in the far row to 0.58 in the nearest.
  const wall = mix(HAZE, DUSK, 0.16 + layer * 0.14)
  for (let x = -12; x < width; ) {
    const wide = pen.between(16, 30) * (1 + layer * 0.25)
    const aside = Math.abs((x + wide / 2) / width - 0.5)
    // `aside` is 0 in the middle and 0.5 at the sides, so the skyline dips around the sun. In the
    // nearest row at height 400, with 0.1 picked, a roof lies at 256 in the middle and at 172 by
    // the edge.
    const top = height * (HORIZON - pen.between(0.07, 0.17) - aside * (0.12 + layer * 0.1))
    pen.withoutLight(() => {
      // One unit wider than its place, so no sky shows between neighbours.
      pen.rect(x, top, wide + 1, height, pen.linear([wall, mix(wall, HAZE, 0.3)]))
      pen.rect(x, top, wide + 1, 1.6, lighten(wall, 0.4))
      if (layer > 1) drawTop(pen, x + wide / 2, top, wall)
      if (layer) lightWindows(pen, x, top, wide, layer)
    })
    // Must stay after the drawing, which reads `x`.
    x += wide
  }
}

function drawTop(pen: Pen, x: number, y: number, wall: Colour) {
  // One number decides: below 0.3 a box on two legs, below 0.6 a mast, otherwise a bare roof.
  const kind = pen.random()
  if (kind < 0.3) {
    pen.line(`M${x - 5} ${y}v-8M${x + 5} ${y}v-8`, wall, 1.4)
    pen.path(`M${x - 7} ${y - 7}v-12l7 -5l7 5v12Z`, wall)
  } else if (kind < 0.6) pen.line(`M${x} ${y}v-17M${x - 5} ${y - 13}h10M${x - 3} ${y - 9}h6`, wall, 1.1)
}

function lightWindows(pen: Pen, left: number, top: number, wide: number, layer: number) {
  const step = 5 + layer
  // The last column starts more than 4 before the right edge and a pane is at most 3.7 wide, so
  // windows stay on the house.
  for (let y = top + 6; y < pen.height * HORIZON; y += step * 1.4)
    for (let x = left + 3; x < left + wide - 4; x += step)
      if (pen.random() < 0.34)
        pen.rect(x, y, step * 0.46, step * 0.66, '#ffe0a0', { opacity: pen.between(0.45, 0.95) })
}

/** Bulbs on a wire between two poles. */
export function drawBulbs({ pen, width, height }: Scene) {
  for (const [from, to, sag] of [
    [0.03, 0.1, 0.1],
    [0.12, 0.02, 0.09],
  ]) {
    const [start, end] = [height * from, height * to]
    // The same curve as the wire below, whose control point hangs twice as deep as its lowest sag.
    // At height 400 the first wire runs from 12 to 40 and passes 66 in the middle. Change one
    // formula without the other and the bulbs leave the wire.
    const at = (share: number) => start + (end - start) * share + sag * height * 4 * share * (1 - share)
    pen.line(
      `M0 ${start}Q${width / 2} ${(start + end) / 2 + sag * height * 2} ${width} ${end}`,
      '#2a1a33',
      0.9,
    )
    for (let share = 0.04; share < 1; share += 0.084) {
      const [x, y] = [share * width, at(share) + 4]
      pen.glow(x, y, 15, '#ffdf9a', 0.75)
      pen.circle(x, y, 2.8, '#fff6d8')
    }
  }
}

/** The low wall around a roof, warm from the day; things lie on it. */
export function drawParapet({ pen, width, height }: Scene, top: number) {
  const stone = '#b99aa6'
  const y = height * top
  pen.withoutLight(() => {
    // A soft shadow on what lies behind; it reaches 2 below the top of the wall, where the stone
    // then covers it.
    pen.rect(
      0,
      y - 8,
      width,
      10,
      pen.linear([
        ['#2a1430', 0],
        ['#2a1430', 0.35],
      ]),
    )
    pen.rect(0, y, width, height - y, pen.linear([lighten(stone, 0.34), stone, darken(stone, 0.2)]))
    // The upper two thirds are the flat top, the rest the darker front. At height 400 with `top`
    // 0.78 the wall begins at 312 and the front at about 370.
    const edge = y + (height - y) * 0.66
    pen.rect(0, edge, width, height, pen.linear([darken(stone, 0.34), darken(stone, 0.6)]))
    pen.rect(0, edge, width, 1.6, lighten(stone, 0.5))
  })
}
