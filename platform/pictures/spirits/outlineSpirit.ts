import { buildSpirit } from './buildSpirits'

/** Where a spirit is as one sees it, and its lantern: to the right of its middle and up from its feet, in metres. */
export type Outline = { places: [x: number, y: number][]; lantern: [x: number, y: number] }

const STEP = 0.05
/** Nothing that spirits hold reaches further aside, or up. */
const [WIDEST, TALLEST] = [0.7, 1.25]

export function outlineSpirit(shape: string): Outline {
  const { solids, lantern } = buildSpirit(shape)
  const places: Outline['places'] = []
  for (let x = -WIDEST; x <= WIDEST; x += STEP)
    for (let y = STEP / 2; y < TALLEST; y += STEP)
      if (solids.some(({ measure, middle }) => measure(x, y, middle[2]) < STEP / 2)) places.push([x, y])
  return { places, lantern: [lantern[0], lantern[1]] }
}
