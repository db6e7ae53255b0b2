import { ball } from '../surfaces/forms'
import { lathe, type Ring } from '../surfaces/lathe'
import { CUTS, type Surface } from '../surfaces/Surface'
import { knit, plush } from '../surfaces/weaves'
import type { Headwear } from './Headwear'

/** How high the turned-up edge reaches, and the top below the bobble. */
const [EDGE, TOP] = [34, 100]

/** Thick wool that is pulled down to the brows, with its edge turned up. */
export function buildBobbleHat(ring: Ring, cloth: string): Headwear {
  const wool = knit(cloth)
  const dome = lathe(ring, [
    [0, 0, TOP],
    [0.3, 0, TOP - 3],
    [0.6, 0, TOP - 16],
    [0.85, 0, TOP - 41],
    [0.98, 0, EDGE + 8],
    [1, 0, EDGE - 10],
    [1, 0, 0],
  ])
  const edge = lathe(ring, [
    [1, 0, EDGE - 4],
    [1, 5, EDGE],
    [1, 8.5, EDGE - 6],
    [1, 9, EDGE / 2],
    [1, 7.5, 3],
    [1, 4, -2],
    [1, 0, 0],
  ])
  const surfaces: Surface[] = [
    { at: dome.at, cuts: CUTS, stuff: wool },
    { at: edge.at, cuts: CUTS, stuff: wool },
    ball([0, TOP + 16, 0], [27, 25, 27], plush('#f4ecdf')),
  ]
  return { surfaces, reach: ring.deep + 70, tilt: 14, seen: 6 }
}
