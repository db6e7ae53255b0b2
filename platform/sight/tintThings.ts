import type { Main } from './findMain'
import { blurPlane } from './plane/blurPlane'
import { rise } from './plane/rise'
import { compareGrain, regainFur } from './regainParts'
import { GREY, type Shades, SKY, type Tint } from './tints'

/** Trees and meadows in the shade, walls and stones in the light. */
const LAND: Shades = [
  [-0.05, 0.055, -0.12],
  [0.075, 0.012, -0.125],
]
/** Floors, tables and earth, under what has no face. */
const FLOOR: Shades = [
  [0.11, 0, -0.09],
  [0.115, 0.015, -0.14],
]
/** Meadows, hedges and whatever else animals walk through. */
const GRASS: Shades = [
  [-0.045, 0.07, -0.15],
  [-0.005, 0.06, -0.2],
]
/** Indoors what lies behind a pet is cooler than its fur. */
const ROOM: Shades = [
  [-0.035, 0.012, 0],
  [-0.02, 0.012, -0.012],
]
/** One calm tone from the floor to the ceiling. */
const WALL: Shades = [
  [0, 0.015, -0.05],
  [0.015, 0.01, -0.045],
]
/** So much does the light change from pixel to pixel in grass. */
const GRASSY = 0.022
/** Fur, wood, leather and clay: chestnut in the shade, honey in the light. */
const WARM: Shades = [
  [0.135, -0.012, -0.1],
  [0.14, 0.01, -0.14],
]
/** What people remember of things, by the kinds that the net for things knows. */
const REMEMBERED: { kinds: number[]; shades: Shades }[] = [
  {
    kinds: [50, 58],
    shades: [
      [-0.05, 0.055, -0.1],
      [-0.015, 0.055, -0.15],
    ],
  },
  {
    kinds: [46, 49, 51],
    shades: [
      [0.2, 0, -0.2],
      [0.22, 0.04, -0.36],
    ],
  },
  // Clay, and coffee in white china. From above, without colours, the net takes cups for what stands in bathrooms.
  {
    kinds: [40, 41, 45, 61],
    shades: [
      [0.19, -0.035, -0.12],
      [0.2, 0, -0.2],
    ],
  },
  // Chairs and sofas stand on wood and before warm walls.
  {
    kinds: [56, 57, 59],
    shades: [
      [-0.12, 0.01, 0.06],
      [-0.13, 0.035, 0.04],
    ],
  },
  // Dark red lacquer, and chrome where light falls on it.
  {
    kinds: [1, 3],
    shades: [
      [0.19, -0.05, -0.1],
      [0.03, 0, -0.02],
    ],
  },
  // Lacquer and apples.
  {
    kinds: [2, 5, 6, 7, 47],
    shades: [
      [0.26, -0.08, -0.1],
      [0.26, -0.06, -0.13],
    ],
  },
  {
    kinds: [4, 8],
    shades: [
      [-0.08, 0, 0.12],
      [-0.09, 0.01, 0.1],
    ],
  },
]
/** Cups, bowls, food: what lies on a table, so that this fills the rest. */
const TABLEWARE = [39, 40, 41, 42, 43, 44, 45, 46, 47, 48, 49, 50, 51, 52, 53, 54, 55, 61]
const CUP = 41
/** Somebody whose face can't be seen. */
const PERSON = 0
/** Wool is as rough as grass. */
const SHEEP = 18
/** Birds and sheep are white all over if they are so for the most part; cats have spots. */
const WHITE = [14, SHEEP]

/** Where light, dark and the outline of what a photo is about lie, and two ways to lay colours there. */
export type Canvas = {
  light: Float32Array
  figure: Float32Array
  width: number
  lay: (mask: Float32Array, tint: Tint, strength: number) => void
  shade: (mask: Float32Array, shades: Shades) => void
}

/** Colours for photos without faces: animals, things, rooms and the land under the sky. */
export function tintThings(canvas: Canvas, { thing, isOpen }: Pick<Main, 'thing' | 'isOpen'>) {
  const { figure, width, lay, shade } = canvas
  if (isOpen) {
    shade(figure, LAND)
    lay(
      figure.map(value => 1 - value),
      SKY,
      1,
    )
  } else if (thing?.isAnimal) tintAnimal(canvas, thing.kind)
  else {
    // Of what no net knows the outline may be wrong: there one tone goes over into the other.
    const isKnown = thing || isOpen === undefined
    const own = isKnown ? figure : blurPlane(figure, width, Math.round(width / 9))
    tintThing({ ...canvas, figure: own }, thing?.kind ?? (isOpen === undefined ? PERSON : undefined))
  }
}

function tintAnimal({ light, figure, width, lay, shade }: Canvas, kind: number) {
  const everywhere = new Float32Array(light.length).fill(1)
  const isOutdoors = measureUnrest(light, figure, width) > GRASSY
  shade(everywhere, isOutdoors ? GRASS : ROOM)
  const found = !isOutdoors
    ? leaveWall(figure, light, width)
    : kind === SHEEP
      ? figure
      : leaveGrass(figure, light, width)
  const own = isOutdoors ? regainFur(found, light, width) : found
  shade(own, WARM)
  // White fur is white, black fur black, and so is what lies around a pet indoors.
  const pale = light.map(value => Math.max(rise(0.6, 0.84, value), rise(0.3, 0.14, value)))
  lay(isOutdoors ? own.map((value, pixel) => value * pale[pixel]) : pale, GREY, 0.75)
  if (WHITE.includes(kind)) lay(own, GREY, 0.6 * measureWhite(own, light))
}

/** How surely an animal is white: then its shadows are no brown spots. */
function measureWhite(own: Float32Array, light: Float32Array): number {
  let [white, all] = [0, 0]
  for (let pixel = 0; pixel < own.length; pixel += 5) {
    if (own[pixel] < 0.5) continue
    all++
    if (light[pixel] > 0.62) white++
  }
  return rise(0.3, 0.5, white / Math.max(1, all))
}

function tintThing({ light, figure, lay, shade }: Canvas, kind = -1) {
  const isTable = TABLEWARE.includes(kind)
  shade(new Float32Array(light.length).fill(1), isTable ? FLOOR : WALL)
  if (!isTable)
    shade(
      light.map((value, pixel) => rise(0.6, 0.8, pixel / light.length) * rise(0.85, 0.6, value)),
      FLOOR,
    )
  const known = REMEMBERED.find(({ kinds }) => kinds.includes(kind))
  shade(figure, known?.shades ?? WARM)
  // China is white, and so are white chairs; black leather is black.
  const isCup = known?.kinds.includes(CUP)
  const [white, whitest] = isCup
    ? [0.56, 0.8]
    : kind === PERSON
      ? [0.8, 0.96]
      : known
        ? [0.58, 0.8]
        : [0.5, 0.8]
  const pale = light.map((value, pixel) => {
    const dark = isCup ? 0 : rise(0.3, 0.14, value)
    return figure[pixel] * Math.max(rise(white, whitest, value), dark)
  })
  lay(pale, GREY, 0.75)
}

/** What is as light and as smooth as the wall next to it is wall, whatever was taken for fur. */
function leaveWall(figure: Float32Array, light: Float32Array, width: number): Float32Array {
  const radius = Math.round(width / 8)
  const behind = figure.map(value => (value < 0.05 ? 1 : 0))
  const near = blurPlane(behind, width, radius)
  const wall = blurPlane(
    behind.map((value, pixel) => value * light[pixel]),
    width,
    radius,
  )
  const around = blurPlane(light, width, 3)
  const rough = blurPlane(
    light.map((value, pixel) => Math.abs(value - around[pixel])),
    width,
    4,
  )
  const kept = figure.map((value, pixel) => {
    if (!value || near[pixel] < 0.02) return value
    const unlike = Math.abs(around[pixel] - wall[pixel] / near[pixel])
    return value * Math.max(rise(0.05, 0.12, unlike), rise(0.004, 0.009, rough[pixel]))
  })
  return blurPlane(kept, width, 2)
}

/** Between the legs of an animal and under its belly grass is as rough as beside it, if darker. Fur is smoother. */
function leaveGrass(figure: Float32Array, light: Float32Array, width: number): Float32Array {
  const rows = Array.from({ length: figure.length / width }, (_, row) => row).filter(row =>
    figure.subarray(row * width, (row + 1) * width).some(value => value > 0.5),
  )
  const [top = 0, bottom = 0] = [rows[0], rows.at(-1)]
  const { near, share } = compareGrain(figure, light, width)
  const kept = figure.map((value, pixel) => {
    const low = rise(0.5, 0.62, (pixel / width - top) / Math.max(1, bottom - top))
    if (!value || !low || near[pixel] < 0.02) return value
    return value * (1 - low * rise(0.5, 0.75, share[pixel]))
  })
  return blurPlane(kept, width, Math.max(2, Math.round(width / 150)))
}

/** How much the light changes from pixel to pixel in the lower half, beside what stands there. */
function measureUnrest(light: Float32Array, figure: Float32Array, width: number): number {
  let [sum, count] = [0, 0]
  for (let pixel = light.length >> 1; pixel < light.length - width; pixel += 3) {
    if (figure[pixel] > 0.05) continue
    sum += Math.abs(light[pixel] - light[pixel + width])
    count++
  }
  return sum / Math.max(1, count)
}
