import type { Size } from '../../sight/plane/resizePlane'
import { rise } from '../../sight/plane/rise'
import type { Point } from '../../sight/Seen'
import { STEP } from '../guests/findShoulders'
import { SEWN, type Sewn } from './openGarment'
import { CHIN, SCALE } from './wearGarment'

type Body = {
  worn: Float32Array
  size: Size
  neck: { x: number }
  chin: number
  length: number
  lean: number
}

/** How much wider or narrower than on a mannequin a garment may become, and how much higher its shoulders. */
const WIDTHS = [0.72, 1.7]
const HIGHER = 0.5
/** Collar and buttons stay as they are: from here on, in lengths from the eyes to the chin, cloth follows the body. */
const COLLAR = [0.6, 1.3]
/** So far below the shoulders they no longer matter. */
const DEPTH = 1.7
const SMOOTH = 0.22

/** From a place of a photo to that of a garment which lies there, once its outline is that of the body below. */
export function fitGarment(
  sewn: Sewn,
  { worn, size, neck, chin, length, lean }: Body,
): (x: number, y: number) => Point {
  const reach = Math.max(1, Math.round((SMOOTH * length) / STEP))
  const middleAt = (y: number) => neck.x + lean * Math.max(0, y - chin - 0.4 * length)
  const own = measure(
    size.width,
    size.height,
    cell => worn[cell] > 0.5,
    row => middleAt(row * STEP) / STEP,
  )
  const its = garmentShape(sewn)
  // Where the photo ends, nobody knows how broad somebody is: the garment's edge must not show there.
  const isCut = [(x: number) => x < 2, (x: number) => x > size.width - 3]
  const widths = [0, 1].map(side =>
    soften(
      Array.from({ length: size.height }, (_, row) => {
        const level = Math.round(CHIN[1] + ((row * STEP - chin) / length) * SCALE)
        const [edge, other] = [
          own.sides[side][row],
          its.sides[side][Math.min(SEWN.height - 1, Math.max(0, level))],
        ]
        if (edge === undefined || other === undefined) return undefined
        const wide = (Math.abs(edge * STEP - middleAt(row * STEP)) / length) * SCALE
        const share = (wide + (isCut[side](edge) ? 0.3 * SCALE : 0)) / Math.max(1, Math.abs(other - CHIN[0]))
        return Math.min(WIDTHS[1], Math.max(WIDTHS[0], share))
      }),
      reach,
      1,
    ),
  )
  const across = (x: number, y: number) => {
    const aside = (x - middleAt(y)) / length
    const row = Math.min(size.height - 1, Math.max(0, Math.floor(y / STEP)))
    const wide = widths[aside < 0 ? 0 : 1][row]
    return aside / (1 + (wide - 1) * rise(COLLAR[0], COLLAR[1], Math.abs(aside)))
  }
  const tops = soften(
    Array.from({ length: size.width }, (_, column) => {
      const top = own.tops[column]
      if (top === undefined) return undefined
      const aside = across(column * STEP, top * STEP)
      const level = its.tops[Math.round(CHIN[0] + aside * SCALE)]
      if (level === undefined) return undefined
      const higher = (top * STEP - chin) / length - (level - CHIN[1]) / SCALE
      return Math.min(HIGHER, Math.max(-HIGHER, higher))
    }),
    reach,
    0,
  )
  return (x, y) => {
    const aside = across(x, y)
    const column = Math.min(size.width - 1, Math.max(0, Math.floor(x / STEP)))
    const below = (y - chin) / length
    const depth = below - ((own.tops[column] ?? 0) * STEP - chin) / length
    const lift = tops[column] * rise(COLLAR[0], COLLAR[1], Math.abs(aside)) * rise(DEPTH, 0, depth)
    return [CHIN[0] + aside * SCALE, CHIN[1] + (below - lift) * SCALE]
  }
}

type Shape = { tops: (number | undefined)[]; sides: (number | undefined)[][] }

/** Where a shape begins in each column, and how far it reaches to both sides in each row without a gap. */
function measure(
  width: number,
  height: number,
  isIn: (cell: number) => boolean,
  middleOf: (row: number) => number,
): Shape {
  const tops = Array.from({ length: width }, (_, column) => {
    for (let row = 0; row < height; row++) if (isIn(row * width + column)) return row
    return undefined
  })
  const sides = [-1, 1].map(step =>
    Array.from({ length: height }, (_, row) => {
      const start = Math.min(width - 1, Math.max(0, Math.round(middleOf(row))))
      let edge: number | undefined
      for (let column = start; column >= 0 && column < width; column += step)
        if (isIn(row * width + column)) edge = column
      return edge
    }),
  )
  return { tops, sides }
}

const shapes = new WeakMap<Sewn, Shape>()

function garmentShape(sewn: Sewn): Shape {
  const known = shapes.get(sewn)
  if (known) return known
  const shape = measure(
    SEWN.width,
    SEWN.height,
    cell => sewn.cover[cell] > 0.5,
    () => CHIN[0],
  )
  shapes.set(sewn, shape)
  return shape
}

/** The mean of what is known nearby. */
function soften(values: (number | undefined)[], reach: number, usual: number): number[] {
  return values.map((_, index) => {
    const near = values
      .slice(Math.max(0, index - reach), index + reach + 1)
      .filter(value => value !== undefined)
    return near.length ? near.reduce((sum, value) => sum + value, 0) / near.length : usual
  })
}
