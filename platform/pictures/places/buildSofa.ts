/*
 * Builds a sofa and a blanket from surfaces in space and paints each on a sheet of its own. Both
 * are seen with the same pose, light, reach and size, so the sheets match when one is laid over
 * the other. Points are given as across, up and near, and the blanket's path has to follow the
 * seat that buildSeats puts below it.
 */
import type { Sheet } from '../kit/Pen'
import { block, tube } from '../surfaces/forms'
import type { Light } from '../surfaces/lightSurfaces'
import { seeFromAbove } from '../surfaces/Pose'
import { paintSurfaces } from '../surfaces/paintSurfaces'
import type { Stuff, Surface } from '../surfaces/Surface'
import { felt, lightOf, plush } from '../surfaces/weaves'

/** Half as wide as the sofa's square sheets, whose middle is the front edge of its seat. */
const REACH = 540
const LIGHT: Light = { from: [-0.55, 0.62, 0.56], strength: 0.98, tint: [1.04, 0.98, 0.88] }

function buildSeats(colour: string): Surface[] {
  const velvet: Stuff = { ...felt(colour), fuzz: 0.8 }
  return [
    block([0, 88, -190], [492, 190, 52], 0.24, velvet),
    ...[-1, 1].flatMap(side => [
      block([side * 212, 98, -120], [214, 128, 60], 0.42, velvet),
      block([side * 207, -44, 20], [208, 46, 140], 0.26, velvet),
      block([side * 482, 0, 10], [64, 124, 168], 0.36, velvet),
    ]),
    block([0, -150, 0], [440, 70, 150], 0.16, velvet),
  ]
}

/** A woollen blanket over the seat: it rises in a fold, behind which paws are warm, and hangs down in front. */
function buildThrow(colour: string): Surface[] {
  // The two waves add up to less than 11 either way. They depend on the place across alone, so a
  // fold keeps its line from the back of the blanket to its hem.
  const wave = (across: number) => 7 * Math.sin(across * 7) + 4 * Math.sin(across * 17 + 1)
  const wool: Stuff = {
    ...plush(colour),
    weave: (along, around, woven) => {
      const [stitch, row] = [around / 13, along / 9]
      const knot =
        Math.abs(Math.sin(stitch * Math.PI)) * (0.7 + 0.3 * Math.abs(Math.sin(row * Math.PI + stitch * 3)))
      woven.height = knot * 1.3
      // Two stripes, each 14 wide, near the hem: the length runs to 330, as `at` sets it below, so
      // both lie on the part that hangs down.
      const isStripe = (along > 236 && along < 250) || (along > 266 && along < 280)
      woven.shade = (0.8 + 0.24 * knot) * (isStripe ? 1.5 : 1)
    },
  }
  const place = (u: number, across: number): [number, number, number] => {
    const fold = wave(across)
    // Up behind the fold, over it, across the seat and down.
    const path = [
      [-6, 22],
      [18, 34],
      [26, 58],
      [10, 88],
      [3, 126],
      [-4, 158],
      [-36, 176],
      [-72, 181],
      [-106, 184],
    ]
    // Nine points have eight stretches between them. Stopping at 7.999 keeps a next point to go
    // to: at the hem, where u is 1, index is 7 and index + 1 the last point.
    const at = Math.min(path.length - 1.001, Math.max(0, u * (path.length - 1)))
    const [index, part] = [Math.floor(at), at % 1]
    const smooth = part * part * (3 - 2 * part)
    const [up, near] = [0, 1].map(
      axis => path[index][axis] + (path[index + 1][axis] - path[index][axis]) * smooth,
    )
    // Zero as far as 0.62, about where the path turns over the front edge, and 0.836 at the hem.
    // All that is multiplied by it leaves the seat alone and only widens and ripples the hanging
    // cloth.
    const hanging = Math.max(0, u - 0.62) * 2.2
    return [
      across * (424 + hanging * 8),
      up + fold * (u < 0.62 ? 0.8 : 0.5) - 4 * hanging * Math.sin(across * 9),
      near + hanging * 9 * Math.sin(across * 15 + 2 * Math.sin(across * 5)),
    ]
  }
  // Threads start at points of the hem itself, so they follow its ripples. Dividing by 83 puts the
  // first and the last of the 84 on its two corners.
  const fringe = Array.from({ length: 84 }, (_, index) => {
    const [x, y, z] = place(1, (index / 83) * 2 - 1)
    return tube(
      u => [x + 3 * Math.sin(index * 7 + u * 2), y - u * 30, z + 2],
      () => 3.2,
      { colour: lightOf('#f4e3bd') },
      6,
    )
  })
  return [
    {
      stuff: wool,
      cuts: [90, 240],
      at: (u, v, spot) => {
        const [x, y, z] = place(u, v * 2 - 1)
        spot[0] = x
        spot[1] = y
        spot[2] = z
        spot[3] = u * 330
        spot[4] = x
      },
    },
    ...fringe,
  ]
}

/** A sofa and the blanket on it, each as a square sheet `side` pixels wide. */
export async function buildSofa(colour: string, side: number): Promise<{ sofa: Sheet; blanket: Sheet }> {
  const pose = seeFromAbove(0.2, { scale: 1 })
  const paint = async (surfaces: Surface[]) => {
    // Pixels for each unit of space: a sheet shows 1080 units across, so a side of 540 pixels
    // gives 0.5.
    const wishes = { isWhole: true, size: side / REACH / 2 }
    return (await paintSurfaces({ surfaces, reach: REACH }, pose, LIGHT, wishes)).front
  }
  return { sofa: await paint(buildSeats(colour)), blanket: await paint(buildThrow('#e6b262')) }
}
