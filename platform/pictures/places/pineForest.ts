/*
 * Builds a misty forest from the sky forwards. Six rows follow each other from far to near, and
 * one number from 0 to 1 sets their colour, height, position and mist. Pines and hill share a
 * wave, so the trees follow the slope. Beams of light are laid over the finished rows.
 */
import { type Colour, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'

const [MIST, NEAR] = ['#dfe8e0', '#16291f']
const ROWS = 6

/** Pines on hillsides in the morning, each row paler than the one before it. */
export function drawPineForest({ pen, width, height }: Scene) {
  pen.cover(pen.linear(['#9fbfc8', '#d5dfd6', '#f6ecd2', '#e6ead8', '#c9d6c4']))
  pen.glow(width * 0.7, height * 0.2, height * 0.5, '#fff3cf', 0.9)
  pen.withoutLight(() => {
    for (let row = 0; row < ROWS; row++) {
      // Runs from 0 to 1; ROWS must stay above 1, or this divides by zero.
      const near = row / (ROWS - 1)
      // The share of the dark colour goes from 0.12 in the farthest row to 1 in the nearest.
      const colour = mix(MIST, NEAR, 0.12 + near ** 1.25 * 0.88)
      const [base, tall] = [height * (0.36 + near * 0.52), height * (0.13 + near * 0.62)]
      const slope = pen.wave(height * 0.05, 0.7)
      // Steps follow the height of the trees: in a picture 400 high, about 7 to 18 pixels far away
      // and 39 to 102 in front.
      for (let x = -20; x < width + 20; x += pen.between(0.13, 0.34) * tall) {
        // The nearest stand at the sides, like a curtain that is open.
        const aside = Math.abs(x / width - 0.5)
        if (near > 0.7 && aside < 0.3) continue
        // Feet sink below the slope by 12 percent of the row's height, and the ridge painted next
        // hides them.
        drawPine(pen, x, base + slope(x) + tall * 0.12, tall * pen.between(0.72, 1.15), colour)
      }
      pen.ridge(x => slope(x), base, pen.linear([colour, mix(colour, MIST, 0.35)]))
      pen.rect(
        0,
        base - height * 0.08,
        width,
        height * 0.24,
        pen.linear([
          [MIST, 0],
          [MIST, 0.5 * (1 - near)],
          [MIST, 0],
        ]),
      )
    }
    // Light falls between the trunks.
    for (const [x, wide] of [
      [0.82, 0.09],
      [0.64, 0.05],
      [0.95, 0.06],
    ])
      pen.path(
        `M${width * x} 0h${width * wide}L${width * (x - 0.42 + wide * 1.8)} ${height}h${-width * wide * 2.4}Z`,
        pen.linear([
          ['#fff6d8', 0.34],
          ['#fff6d8', 0],
        ]),
      )
  })
}

/** Branches hang a little, and no two sides are alike. */
function drawPine(pen: Pen, x: number, foot: number, tall: number, colour: Colour) {
  // One tier for each 16 pixels, kept between 7 and 15: a tree of 160 gets 10.
  const tiers = Math.max(7, Math.min(15, Math.round(tall / 16)))
  const sideOf = (side: number) =>
    Array.from({ length: tiers }, (_, tier) => {
      const share = (tier + 1) / tiers
      const reach = tall * 0.19 * share ** 0.85 * pen.between(0.72, 1.12) * side
      const y = foot - tall * (1 - share * 0.9)
      return [`${x + reach} ${y + tall * 0.018}`, `${x + reach * 0.42} ${y - tall * 0.004}`]
    })
  const right = sideOf(1).flat()
  // The left side must run upwards, so tiers and the points within them are turned round;
  // otherwise the outline would cross itself.
  const left = sideOf(-1)
    .map(([tip, notch]) => [notch, tip])
    .toReversed()
    .flat()
  pen.path(`M${x} ${foot - tall}L${[...right, ...left].join('L')}Z`, colour)
  pen.rect(x - tall * 0.012, foot - tall * 0.15, tall * 0.024, tall * 0.2, colour)
}
