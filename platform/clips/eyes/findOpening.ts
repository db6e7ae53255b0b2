import { channelsOf } from '../../pictures/kit/colours'
import type { Raster } from '../../pictures/kit/Raster'
import { middleOf } from '../../sight/middleOf'
import type { Face, Point } from '../../sight/Seen'

/** An open eye: the middle between its corners, the way from one to the other, and how far its lids are from there. */
export type Opening = { middle: Point; way: Point; half: number; top: number; bottom: number }

/** Marks lie beside their eyes by up to this much. All of this is in widths of the eye. */
const ASIDE = [-0.16, -0.08, 0, 0.08, 0.16]
const LOWER = [-0.12, -0.06, 0, 0.06, 0.12, 0.18]
const WIDER = [0.95, 1.07, 1.2, 1.33]
const TOPS = [-0.12, -0.17, -0.22, -0.27, -0.32]
const BOTTOMS = [0.1, 0.14, 0.18, 0.22, 0.26]
/** Where the lids are compared with what is beside them, from one corner (-1) to the other, and how far from them. */
const PLACES = [-0.8, -0.55, -0.3, -0.1, 0.1, 0.3, 0.55, 0.8]
const BESIDE = [0.05, 0.13]
/** Lids are alike all along: of two findings that are as good the wider one is right. */
const WIDTH = 115
/** Corners are narrow: what is found ends before them. */
const CORNERS = 1.16
/** Marks are a little too high. */
const HIGH = 0.03
/** What it takes to move away from the marks, for a whole width: frames of glasses look like lids. */
const EFFORT = { bare: 90, glasses: 300 }
/** The white of an eye is as light as skin, but not as warm. */
const WARMTH = 260
/** Without colours white and skin can't be told from each other: there an eye is where it usually is, and closes a little below its lashes rather than above them. */
const GREY = 0.11
const USUAL = { lower: 0.14, bottom: 0.25 }

/** Below an eye that one sees there is skin: neither as dark as sunglasses, nor as uneven as hair. */
const [DARK, UNEVEN] = [0.35, 0.19]
/** Where lids are hard to find, less unevenness tells of hair. */
const DOUBTFUL = { clear: 80, uneven: 0.07 }

/** How far lids are from the line between the corners, `along` from -1 to 1. */
export const upperAt = ({ top }: Opening, along: number) => top * Math.max(0, 1 - along * along) ** 0.65
export const lowerAt = ({ bottom }: Opening, along: number) => bottom * Math.max(0, 1 - along * along) ** 0.8

export const toPhoto = (
  { middle, way }: Pick<Opening, 'middle' | 'way'>,
  across: number,
  down: number,
): Point => [middle[0] + across * way[0] - down * way[1], middle[1] + across * way[1] + down * way[0]]

/**
 * Marks only tell roughly where an eye is: its lids lie near them, with skin on one side and none on the other. Eyes
 * behind hair and sunglasses are not found.
 */
export function findOpening(
  photo: Raster,
  points: Point[],
  { hasGlasses, skin }: Pick<Face, 'hasGlasses' | 'skin'>,
): Opening | undefined {
  const [left, , , right] = points
  const size = Math.max(4, Math.hypot(right[0] - left[0], right[1] - left[1]))
  const way: Point = [(right[0] - left[0]) / size, (right[1] - left[1]) / size]
  const marked = { middle: middleOf(points), way, half: size / 2, top: 0, bottom: 0 }
  const effort = hasGlasses ? EFFORT.glasses : EFFORT.bare
  const cheek = readLight(photo, toPhoto(marked, 0, size * 0.5)).light
  const [asides, lowers, bottoms] =
    spreadOfWarmth(photo, marked) < GREY ? [[0], [USUAL.lower], [USUAL.bottom]] : [ASIDE, LOWER, BOTTOMS]
  const skinAt = (eye: Opening, along: number, down: number) => {
    const { light, warmth } = readLight(photo, toPhoto(eye, along * eye.half, down))
    return Math.min(light, cheek) + warmth * WARMTH
  }
  /** How much more like skin it is on the outer side of a lid. */
  const judge = (eye: Opening, lidAt: typeof upperAt, out: number) => {
    let score = 0
    for (const along of PLACES)
      for (const beside of BESIDE) {
        const [line, far] = [lidAt(eye, along), beside * size * out]
        score += Math.max(-40, Math.min(60, skinAt(eye, along, line + far) - skinAt(eye, along, line - far)))
      }
    return score / PLACES.length
  }
  let [best, most] = [marked, Number.NEGATIVE_INFINITY]
  for (const aside of asides)
    for (const lower of lowers)
      for (const wider of WIDER) {
        const middle = toPhoto(marked, aside * size, lower * size)
        const eye = { ...marked, middle, half: (size / 2) * wider }
        const upper = TOPS.map(top => judge({ ...eye, top: top * size }, upperAt, -1))
        const under = bottoms.map(bottom => judge({ ...eye, bottom: bottom * size }, lowerAt, 1))
        const [high, low] = [Math.max(...upper), Math.max(...under)]
        const score = high + low - (Math.abs(aside) + Math.abs(lower - HIGH)) * effort + wider * WIDTH
        if (score <= most) continue
        most = score
        best = { ...eye, top: TOPS[upper.indexOf(high)] * size, bottom: bottoms[under.indexOf(low)] * size }
      }
  const clear = most - ((best.half * 2) / size) * WIDTH
  if (isHidden(photo, best, clear, { hasGlasses, skin })) return undefined
  return { ...best, half: best.half * CORNERS }
}

/** How much the colours around an eye differ; what is almost black has none. */
function spreadOfWarmth(photo: Raster, { middle, way, half }: Opening): number {
  const eye = { middle, way }
  const warmths = PLACES.flatMap(along =>
    [-0.3, 0, 0.3, 0.6, 0.9].map(down => readLight(photo, toPhoto(eye, along * half, down * half))),
  ).flatMap(({ light, warmth }) => (light > 50 ? [warmth] : []))
  const usual = average(warmths)
  return Math.sqrt(average(warmths.map(warmth => (warmth - usual) ** 2)))
}

function isHidden(
  photo: Raster,
  eye: Opening,
  clear: number,
  { hasGlasses, skin }: Pick<Face, 'hasGlasses' | 'skin'>,
): boolean {
  const lines = [0.1, 0.16, 0.22].map(far =>
    PLACES.map(
      along =>
        readLight(photo, toPhoto(eye, along * eye.half, lowerAt(eye, along) + far * eye.half * 2)).light,
    ),
  )
  const light = average(lines.flat())
  const steps = lines.flatMap(line =>
    line.slice(2).map((value, index) => Math.abs(line[index + 1] - (line[index] + value) / 2)),
  )
  const uneven = average(steps) / Math.max(1, light)
  if (light < channelsOf(skin)[1] * DARK) return true
  // What glasses mirror lies on closed lids as well.
  if (hasGlasses) return false
  if (uneven > UNEVEN) return true
  return clear < DOUBTFUL.clear && uneven > DOUBTFUL.uneven
}

const average = (values: number[]) =>
  values.reduce((sum, value) => sum + value, 0) / Math.max(1, values.length)

function readLight({ data, width, height }: Raster, [x, y]: Point) {
  const column = Math.min(width - 2, Math.max(1, Math.round(x)))
  const row = Math.min(height - 2, Math.max(1, Math.round(y)))
  let [light, warm] = [0, 0]
  for (const step of [-width, -1, 0, 1, width]) {
    const at = (row * width + column + step) * 3
    light += data[at] * 0.3 + data[at + 1] * 0.6 + data[at + 2] * 0.1
    warm += data[at] - data[at + 2]
  }
  return { light: light / 5, warmth: warm / Math.max(200, light) }
}
