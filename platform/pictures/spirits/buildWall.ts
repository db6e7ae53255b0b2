import { stuffOf } from '../corner/furniture'
import { block, type Solid } from '../corner/solids'
import { createRandom } from '../kit/chance'

/** How high the garden wall is, the height of its rows and of the slab on top, and where it begins and ends. */
export const WALL = { tall: 0.95, row: 0.17, slab: 0.085, from: -0.42, to: 0.72 }
const STONES = ['#8d7468', '#7d6660', '#9a8172', '#86705e'].map(colour => stuffOf(colour, { grain: 'leaf' }))
const MORTAR = stuffOf('#4a3a3c')
const SLAB = stuffOf('#b09a86', { grain: 'leaf' })
const JOINT = 0.012

/** The end of a garden wall, for small ones to walk on at the height of our shoulders. */
export function buildWall(): Solid[] {
  const random = createRandom(5)
  const { tall, row, slab, from, to } = WALL
  const [middle, half, foot] = [(from + to) / 2, (to - from) / 2, tall - slab]
  const solids = [
    block([middle, tall - slab / 2, 0], [half + 0.03, slab / 2, 0.25], SLAB, { round: 0.018 }),
    block([middle, foot / 2, 0], [half - 0.02, foot / 2, 0.19], MORTAR),
  ]
  for (let top = foot, index = 0; top > 0; top -= row, index++) {
    let left = from
    while (left < to) {
      const wide = Math.min(to - left, (index % 2 && left === from ? 0.16 : 0.3) + random() * 0.1)
      const place: [number, number, number] = [left + wide / 2, top - row / 2, 0]
      const size: [number, number, number] = [wide / 2 - JOINT, row / 2 - JOINT, 0.205 + random() * 0.012]
      solids.push(block(place, size, STONES[Math.floor(random() * STONES.length)], { round: 0.022 }))
      left += wide
    }
  }
  return solids
}

/** Something stands higher. */
export const raise = (solid: Solid, by: number): Solid => ({
  ...solid,
  middle: [solid.middle[0], solid.middle[1] + by, solid.middle[2]],
  measure: (x, y, z) => solid.measure(x, y - by, z),
})
