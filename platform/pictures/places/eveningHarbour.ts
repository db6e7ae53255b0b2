/*
 * Paints an evening harbour from the sky forwards: water, houses with their reflections, glints,
 * boats and last the stone wall in front. Two levels, QUAY and WALL, hold the picture together,
 * since the houses stand on the first and the wall covers everything below the second. All that
 * follows the sky and its glow runs inside pen.withoutLight.
 */
import { darken, lighten, mix } from '../kit/colours'
import type { Scene } from '../kit/Scene'

const WALLS = ['#b5605a', '#d8a66a', '#7f8fa8', '#c9b8a4', '#8a6a74', '#d98a6a']
/** Where the houses stand and the water begins, and where the wall does, in parts of the height. */
const [QUAY, WALL] = [0.47, 0.74]

/** Houses and boats across the water when the lamps go on, seen from a stone wall. */
export function drawEveningHarbour({ pen, width, height }: Scene) {
  const shore = height * QUAY
  pen.cover(pen.linear(['#33436e', '#7a6a94', '#e39a86', '#ffd09a', '#ffd09a']))
  pen.glow(width * 0.3, shore, width * 0.6, '#ffe0a6', 0.8)
  pen.withoutLight(() => {
    pen.rect(0, shore, width, height, pen.linear(['#e2a48c', '#8a7a9a', '#3a4670', '#2c3558']))
    // x grows by the width of the house just drawn, at the end of the body, so the houses touch
    // without gaps and the last may run past the edge.
    for (let x = -10; x < width; ) {
      const wide = pen.between(26, 44)
      const tall = height * pen.between(0.09, 0.17)
      const wall = mix(pen.pick(WALLS), '#4a3a60', 0.34)
      pen.rect(x, shore - tall, wide, tall, pen.linear([wall, darken(wall, 0.2)]))
      pen.path(
        `M${x - 2} ${shore - tall}L${x + wide / 2} ${shore - tall - wide * 0.42}L${x + wide + 2} ${shore - tall}Z`,
        '#5a3a4a',
      )
      pen.rect(
        x,
        shore,
        wide,
        tall * 0.9,
        pen.linear([
          [wall, 0.5],
          [wall, 0],
        ]),
      )
      // The limits keep windows inside the wall: a house 30 wide gets columns at 5 and 15, as 25
      // is no longer below 24.
      for (let y = shore - tall + 7; y < shore - 8; y += 13)
        for (let at = x + 5; at < x + wide - 6; at += 10) {
          const isLit = pen.random() < 0.55
          pen.rect(at, y, 5, 7, isLit ? '#ffdf94' : '#3a3048')
          // A lit window 50 above the shore shows 40 below it.
          if (isLit) pen.rect(at, shore + (shore - y) * 0.8, 5, 12, '#ffd68a', { opacity: 0.4 })
        }
      x += wide
    }
    pen.times(46, () => {
      const y = pen.between(shore + 12, height * WALL)
      // The factor grows from about 0.5 near the quay to 0.77 at the wall, so near glints tend to
      // be longer.
      const wide = pen.between(8, 40) * (0.5 + (y - shore) / height)
      pen.rect(pen.between(0, width), y, wide, 1.4, pen.pick(['#ffe0b0', '#f4b090', '#5a6490']), {
        opacity: 0.55,
      })
    })
    for (const [x, y, size] of [
      [0.12, 0.56, 1],
      [0.88, 0.6, 1.3],
      [0.34, 0.52, 0.7],
    ]) {
      const [left, deck] = [width * x, height * y]
      pen.line(`M${left} ${deck}V${deck - 96 * size}`, '#33283c', 2.4 * size)
      pen.path(
        `M${left + 3 * size} ${deck - 90 * size}L${left + 34 * size} ${deck - 14 * size}H${left + 3 * size}Z`,
        '#f6e6d4',
      )
      pen.path(
        `M${left - 40 * size} ${deck - 10 * size}H${left + 44 * size}L${left + 30 * size} ${deck + 8 * size}H${left - 30 * size}Z`,
        '#f3ede2',
      )
      pen.rect(left - 36 * size, deck - 4 * size, 74 * size, 4 * size, '#b8443a')
    }
    const [top, stone] = [height * WALL, '#a08c88']
    pen.rect(
      0,
      top,
      width,
      height,
      pen.linear([lighten(stone, 0.25), darken(stone, 0.2), darken(stone, 0.4)]),
    )
    pen.rect(0, top, width, 4, lighten(stone, 0.55))
    // Stones are 58 by 21 in steps of 62 by 24, which leaves the joints; odd rows shift by 30 so
    // that the upright joints do not line up.
    for (let row = 0; row < 4; row++)
      for (let x = row % 2 ? -20 : -50; x < width; x += 62) {
        const y = top + 16 + row * 24
        pen.rect(x, y, 58, 21, mix(stone, pen.pick(['#6a5a60', '#c8b0a0']), 0.3), { rx: 3 })
      }
  })
}
