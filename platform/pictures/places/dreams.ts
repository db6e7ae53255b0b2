/*
 * Paints invented scenes with the scene's pen. Each function fixes a palette first, covers the
 * whole ground and then works from back to front, so the order of the calls decides what hides
 * what. Three of the functions are gathered in the list at the end, while the garden and the cloth
 * are exported on their own. The stars behind the planet come from the landscapes.
 */
import { type Colour, darken, lighten, mix } from '../kit/colours'
import type { Draw, Scene } from '../kit/Scene'
import { drawStars } from './landscapes'

type Five = [Colour, Colour, Colour, Colour, Colour]

/** Strokes that follow an invisible wind. */
export function drawFlow({ pen, width, height, words }: Scene) {
  const [ground, first, second, third] = /umber|cream and sage/.test(words)
    ? (['#5c3d2a', '#8a5a36', '#efe0c4', '#8f9f78'] as const)
    : pen.pick([
        ['#120b34', '#7a5af8', '#ff8fc7', '#ffd08a'],
        ['#fdf3e3', '#e4572e', '#f3a712', '#29335c'],
        ['#04252b', '#2ec4b6', '#cbf3f0', '#ff9f1c'],
        ['#f4f0ff', '#5943e9', '#b79bff', '#ff7eb6'],
      ] as const)
  pen.startFigure()
  pen.cover(ground)
  const [a, b] = [pen.between(0, 9), pen.between(0, 9)]
  // Gives an angle in radians between -4.4 and 4.4 (1.9 + 1.7 + 0.8), a span wider than a full
  // turn, so strokes can head in any direction. a and b are drawn once per picture: all strokes
  // must read the same field, or neighbours would no longer run side by side.
  const wind = (x: number, y: number) =>
    1.9 * Math.sin(x * 0.0085 + a) + 1.7 * Math.cos(y * 0.0075 + b) + 0.8 * Math.sin((x + y) * 0.013 + a)
  const isThick = /thick|oil/.test(words)
  pen.times(isThick ? 420 : 360, () => {
    let [x, y] = [pen.between(-20, width + 20), pen.between(-20, height + 20)]
    // The sum lies between -2 and 2, so share lies between 0 and 1. A share of 0.25 gives
    // mix(first, second, 0.5) and 0.75 gives mix(second, third, 0.5). Only the starting point
    // counts, so a stroke keeps one colour to its end.
    const share = (Math.sin(x * 0.012 + a) + Math.cos(y * 0.01 + b) + 2) / 4
    const colour = share < 0.5 ? mix(first, second, share * 2) : mix(second, third, share * 2 - 1)
    let d = `M${x.toFixed(1)} ${y.toFixed(1)}`
    // Each step is 5 long, so a thick stroke measures 60 and a thin one 120.
    for (let step = 0; step < (isThick ? 12 : 24); step++) {
      const angle = wind(x, y)
      x += Math.cos(angle) * 5
      y += Math.sin(angle) * 5
      d += `L${x.toFixed(1)} ${y.toFixed(1)}`
    }
    pen.line(d, colour, isThick ? pen.between(6, 17) : pen.between(0.8, 5), { opacity: pen.between(0.6, 1) })
  })
}

/** Arches, stairs and a ball in the sun. */
function drawArches({ pen, width, height }: Scene) {
  const [pale, soft, warm, deep, light] = pen.pick<Five>([
    ['#ffd7c2', '#f79f79', '#e3655b', '#5d2e8c', '#fff3e6'],
    ['#bfe3ff', '#f3f0e6', '#e2c9a6', '#2a6f97', '#ffffff'],
    ['#e8dcff', '#b79bff', '#7a5af8', '#2b1f6b', '#fff1c9'],
    ['#d8f0e4', '#8fd0b4', '#3f9f8a', '#1c4a52', '#fff6d8'],
  ])
  // x is the left edge and y the crown; the sides begin size / 2 lower and run to the bottom of
  // the picture.
  const arch = (x: number, y: number, size: number, fill: Colour) =>
    pen.path(
      `M${x} ${height}V${y + size / 2}A${size / 2} ${size / 2} 0 0 1 ${x + size} ${y + size / 2}V${height}Z`,
      fill,
    )
  const middle = width / 2
  pen.cover(pen.linear([pale, light]))
  pen.glow(middle + 46, height * 0.26, 110, light, 0.8)
  pen.circle(middle + 46, height * 0.26, 42, light)
  pen.rect(0, height * 0.74, width, height, pen.linear([mix(deep, pale, 0.45), deep]))
  pen.times(16, index =>
    pen.rect(pen.between(middle - 60, width), height * 0.76 + index * 5, pen.between(20, 80), 1.6, light, {
      rx: 1,
      opacity: 0.5,
    }),
  )
  pen.rect(-10, height * 0.28, middle - 16, height, pen.linear([soft, warm], 1, 0.3))
  // Both arches end at middle - 58. The dark one is 14 wider on the left and reads as the depth of
  // the wall; the second repeats the sky's colours and so looks like an opening.
  arch(middle - 132, height * 0.42, 74, mix(deep, warm, 0.25))
  arch(middle - 118, height * 0.45, 60, pen.linear([pale, light]))
  pen.rect(middle - 26, height * 0.28, 14, height, mix(warm, deep, 0.45))
  // Steps go from low to high, 22 across and 17 up. Each block fills everything right of and below
  // its corner, so a later step leaves a strip just 22 wide of the one before.
  pen.times(7, step => {
    const [x, y] = [middle - 12 + step * 22, height * 0.92 - step * 17]
    pen.rect(x, y, width, height, step % 2 ? mix(soft, light, 0.2) : soft)
    pen.rect(x, y, width, 4, mix(light, soft, 0.25))
  })
  pen.ellipse(middle + 88, height * 0.92 - 70, 20, 4, deep, { opacity: 0.3 })
  pen.circle(middle + 86, height * 0.92 - 91, 21, pen.radial([light, warm, deep], 0.34, 0.3, 0.75))
}

function drawPlanet({ pen, width, height }: Scene) {
  const [dark, deep, warm, pale, cool] = pen.pick<Five>([
    ['#0a0726', '#2c1a6b', '#ff9a76', '#ffd9a0', '#7a5af8'],
    ['#03141f', '#0d3b52', '#5ce1c6', '#e9fff4', '#2a8fb0'],
    ['#1a0620', '#551a4e', '#ff6fa5', '#ffe0ec', '#a03bd1'],
  ])
  const [x, y, size] = [width * 0.54, height * 0.4, Math.min(width, height) * 0.25]
  pen.cover(pen.linear([dark, deep, mix(deep, warm, 0.5)]))
  drawStars(pen, width, height * 0.75, 110)
  pen.glow(x, y, size * 2.1, warm, 0.45)
  const reach = size * 1.72
  // The far half of the ring comes before the disc, which hides its middle. The near half is drawn
  // after the disc from the same two end points, so both halves need the same reach.
  pen.line(
    `M${x - reach} ${y + size * 0.44}C${x - reach} ${y - size * 0.1} ${x + reach * 0.94} ${y - size * 0.8} ${x + reach} ${y - size * 0.44}`,
    pale,
    7,
    { opacity: 0.7 },
  )
  pen.circle(x, y, size, pen.linear([pale, warm, cool], 1, 1))
  // The bands run from 1.2 sizes left of the centre to 1.2 right of it, so without this circular
  // clip they would stick out of the planet, and so would the shade.
  pen.place(
    { clip: `M${x - size} ${y}a${size} ${size} 0 1 0 ${size * 2} 0a${size} ${size} 0 1 0 ${-size * 2} 0Z` },
    () => {
      pen.times(7, band =>
        pen.line(
          `M${x - size * 1.2} ${y - size * 0.8 + band * size * 0.29}q${size * 1.2} ${-size * 0.3} ${size * 2.4} ${-size * 0.36}`,
          band % 2 ? pale : cool,
          pen.between(3, 10),
          { opacity: 0.4 },
        ),
      )
      pen.circle(
        x + size * 0.6,
        y + size * 0.54,
        size * 1.2,
        pen.radial(
          [
            [dark, 0],
            [dark, 0.1],
            [dark, 0.75],
          ],
          0.2,
          0.2,
          0.8,
        ),
      )
    },
  )
  pen.line(
    `M${x - reach} ${y + size * 0.44}C${x - reach * 0.94} ${y + size * 0.84} ${x + reach * 1.03} ${y + size * 0.06} ${x + reach} ${y - size * 0.44}`,
    pale,
    7,
  )
  pen.ridge(pen.wave(14), height * 0.82, mix(deep, warm, 0.4))
  pen.ridge(pen.wave(12, 1.4), height * 0.9, mix(dark, deep, 0.5))
}

/** A garden seen from above, folded eight times. */
export function drawKaleidoscope({ pen, width, height }: Scene) {
  const [ground, ...petals] = pen.pick<Five>([
    ['#1d3a34', '#e4572e', '#f4b942', '#7fb69a', '#fbe9dc'],
    ['#2a1c52', '#ff8fa8', '#ffd166', '#b79bff', '#7fd0c4'],
    ['#f7efdf', '#2f6f8f', '#d9483f', '#f2b632', '#3f8f6a'],
  ])
  pen.cover(ground)
  // Half the diagonal, so the outermost petals can reach the corners: 400 by 300 gives 250.
  const size = Math.hypot(width, height) / 2
  // Large rings go first; the other way round they would bury the small ones.
  for (let ring = 7; ring > 0; ring--) {
    const [reach, colour] = [(size * ring) / 7, petals[ring % 4] as Colour]
    // Both counts are even, so plain and darkened petals alternate all the way round.
    const count = ring % 2 ? 8 : 16
    pen.times(count, index => {
      pen.place({ x: width / 2, y: height / 2, turn: (index * 360) / count + ring * 11 }, () => {
        pen.path(
          `M0 0C${-reach * 0.34} ${-reach * 0.5} ${-reach * 0.12} ${-reach * 0.92} 0 ${-reach}C${reach * 0.12} ${-reach * 0.92} ${reach * 0.34} ${-reach * 0.5} 0 0Z`,
          index % 2 ? colour : darken(colour, 0.12),
        )
        pen.line(`M0 ${-reach * 0.4}V${-reach * 0.86}`, lighten(colour, 0.4), 2)
        pen.circle(0, -reach * 0.92, reach * 0.045 + 1.5, petals[(ring + 2) % 4] as Colour)
      })
    })
  }
  pen.circle(width / 2, height / 2, size * 0.07, '#fff3d0')
}

/** Folded cloth with fine wax lines. */
export function drawCloth({ pen, width, height }: Scene) {
  pen.startFigure()
  const [dye, wax] = pen.pick<[Colour, Colour]>([
    ['#28336e', '#f1e3c4'],
    ['#7a4526', '#f3dcae'],
  ])
  for (let fold = 0; fold < 5; fold++) {
    const top = (height * fold) / 5
    const tone = fold % 2 ? darken(dye, 0.14) : dye
    // The extra 1 in height closes the seam between two folds; the next fold paints over it.
    pen.rect(0, top, width, height / 5 + 1, pen.linear([lighten(tone, 0.16), tone, darken(tone, 0.34)]))
    // Odd folds start at 16, half the spacing of 32, which sets their pattern between that of the
    // folds above and below.
    for (let x = (fold % 2) * 16; x < width + 20; x += 32) {
      const y = top + height / 10
      pen.line(
        `M${x - 13} ${y}q13 -17 26 0q-13 17 -26 0M${x - 7} ${y}q7 -9 14 0q-7 9 -14 0M${x + 16} ${y - 8}v16`,
        wax,
        1.5,
      )
      pen.circle(x, y, 2, wax)
    }
  }
}

export const DREAMS: Draw[] = [drawFlow, drawArches, drawPlanet]
