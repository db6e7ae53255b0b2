/*
 * Stacks sky, houses, trees and ground from back to front, then a goal. The ground is painted
 * after the houses and trees, so it hides their lower ends.
 */
import { mix } from '../kit/colours'
import type { Scene } from '../kit/Scene'

/** A pitch with more dust than grass, behind it the trees and houses of a neighbourhood. */
export function drawPitch({ pen, width, height }: Scene) {
  const line = height * 0.6
  pen.withoutLight(() => {
    pen.rect(0, 0, width, height, pen.linear(['#7fa6bd', '#c5d3cc', '#f2e2b4']))
    // Step and width are drawn separately, so houses may overlap or leave a gap.
    for (let x = -20; x < width; x += pen.between(44, 70)) {
      const [tall, wide] = [height * pen.between(0.2, 0.36), pen.between(44, 62)]
      const wall = pen.pick(['#d99a66', '#c47a55', '#ecd6a8', '#a9806a'])
      pen.rect(x, line - tall, wide, tall + 10, wall)
      pen.path(
        `M${x - 5} ${line - tall}L${x + wide / 2} ${line - tall - 20}L${x + wide + 5} ${line - tall}Z`,
        '#8a4a38',
      )
      for (const across of [0.2, 0.6]) pen.rect(x + wide * across, line - tall * 0.72, 10, 14, '#574f4c')
    }
    pen.times(11, () => {
      const size = height * pen.between(0.09, 0.16)
      // The crown's middle is 0.6 of its size above the ground line, so its underside dips behind
      // the pitch.
      const [x, y] = [pen.between(-10, width + 10), line - size * 0.6]
      const tree = pen.pick(['#48663f', '#5f7a45', '#3c5a40', '#7f8a48'])
      pen.ellipse(x, y, size, size * 1.1, tree)
      pen.ellipse(x - size * 0.3, y - size * 0.4, size * 0.5, size * 0.5, mix(tree, '#e8d98a', 0.4))
    })
    pen.rect(0, line, width, height, pen.linear(['#a39a5f', '#b79a66']))
  })
  // The posts end at 66 percent of the height, below the ground line at 60, so the goal stands on
  // the pitch.
  const [left, right, top, foot] = [width * 0.13, width * 0.87, height * 0.14, height * 0.66]
  pen.line(`M${left} ${foot}V${top}H${right}V${foot}`, '#fffaf0', 8)
}
