import type { FoundThing } from '../../sight/things/findThings'
import type { Raster } from '../kit/Raster'

export type Wall = { x: number; y: number; wide: number }

/** How wide a free part of a wall is, in parts of the photo's width, the best first, and how tall for its width. */
const WIDE = [0.36]
const TALL = 0.62
const STEP = 5
/** A wall is lit by a window, and is none; and it has a grain, unlike what lies out of focus. */
const [GLARE, DARK] = [236, 22]
/** How much a wall changes from one place to the next at most. */
const PLAIN = 15
const [THINGS, PICTURES] = [0.3, 0.2]
/** Screens and clocks, or pictures that look like them. */
const HANGING = [62, 74]
const ROWS = [0.1, 0.16, 0.22, 0.28]

/** Where a shelf can hang: on a plain part of the upper half with nothing before it. */
export function findWall(raster: Raster, things: FoundThing[]): Wall | undefined {
  const { width, height } = raster
  const seen = things.filter(({ kind, score }) => score > (HANGING.includes(kind) ? PICTURES : THINGS))
  for (const part of WIDE) {
    const wide = width * part
    const tall = wide * TALL
    const places = ROWS.flatMap(row =>
      Array.from({ length: 14 }, (_, column) => {
        const x = width * 0.03 + ((width * 0.94 - wide) * column) / 13
        const y = height * row
        // Nobody wants it in the neck.
        return { x, y, unrest: measureUnrest(raster, { x, y, wide, tall }, seen) + row * 14 }
      }),
    )
    const [best] = places.toSorted((a, b) => a.unrest - b.unrest)
    if (best.unrest < PLAIN) return { x: best.x + wide / 2, y: best.y + tall * 0.9, wide }
  }
  return undefined
}

function measureUnrest(
  { data, width }: Raster,
  { x, y, wide, tall }: Wall & { tall: number },
  things: FoundThing[],
): number {
  const isCovered = things.some(
    thing =>
      Math.min(x + wide, thing.x + thing.width) - Math.max(x, thing.x) > wide * 0.08 &&
      Math.min(y + tall, thing.y + thing.height) - Math.max(y, thing.y) > tall * 0.12,
  )
  if (isCovered) return 255
  let [sum, squares, count] = [0, 0, 0]
  for (let row = Math.round(y); row < y + tall; row += STEP)
    for (let column = Math.round(x); column < x + wide; column += STEP, count++) {
      const light = data[(row * width + column) * 3 + 1]
      sum += light
      squares += light * light
    }
  const mean = sum / count
  const spread = Math.sqrt(Math.max(0, squares / count - mean * mean))
  return mean > GLARE || mean < DARK ? 255 : (spread * 60) / (mean + 25)
}
