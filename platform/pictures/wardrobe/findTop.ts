import { type Colour, collectGroups, toColour } from '../../sight/colourGroups'
import { fillHoles, flood } from '../../sight/pieces'
import { blurPlane } from '../../sight/plane/blurPlane'
import { followEdges } from '../../sight/plane/followEdges'
import { resizePlane } from '../../sight/plane/resizePlane'
import type { Photo } from '../../sight/Seen'
import { dropSpecks, EDGES, shrink } from '../guests/findClothes'
import { differ, differFromAll } from './compareCloth'

const LONG_SIDE = 420
/** Whoever stands is taller than wide by this. */
const STANDING = 1.7
/** Where the neck may be and where it usually is, in parts of the whole height. */
const NECK = { from: 0.09, to: 0.34, usual: 0.15 }
/** A neck is so much narrower than the shoulders and than the head. */
const [NARROW, THINNER] = [0.6, 0.85]
/** Below the neck, in heads: where shoulders and chest show their cloth, and where only the legs are. */
const SHOULDERS = [0.25, 0.6]
const CHEST = [0.6, 1.3]
const LEGS = [3.3, 4.6]
/** Nothing that is worn above the hips reaches further. */
const HIPS = 3
const ALIKE = 15
/** How far cloth is looked for around doubtful places, in heads, and how much of it there must be. */
const [AROUND, MOSTLY, ROUNDS] = [0.16, 0.53, 4]
/** Further below the neck than this, in heads, arms hang beside the cloth. */
const ELBOWS = 0.95

/** What somebody who stands there wears above the hips, told by the outline alone, and how tall their head is. */
export function findTop({ raster, seen }: Photo): { mask: Float32Array; head: number } | undefined {
  const scale = Math.min(1, LONG_SIDE / Math.max(raster.width, raster.height))
  const size = { width: Math.round(raster.width * scale), height: Math.round(raster.height * scale) }
  const { width } = size
  const figure = resizePlane(seen.figure, seen, size)
  const body = measureBody(figure, width)
  if (!body) return undefined
  const { top, neck, middle } = body
  const head = neck - top
  const small = shrink(raster, size)
  const collect = ([from, to]: number[], reach: number) => {
    const colours: Colour[] = []
    for (let pixel = Math.round(from) * width; pixel < Math.min(figure.length, to * width); pixel++)
      if (figure[pixel] > 0.9 && Math.abs((pixel % width) - middle) < reach * head)
        colours.push(toColour(small.data, pixel * 3))
    return colours
  }
  const below = (heads: number[]) => heads.map(share => neck + share * head)
  const skin = collectGroups(collect([top + head * 0.4, neck], 1), 4)
  const legs = collectGroups(collect(below(LEGS), 2), 4)
  const front = collect(below(CHEST), 0.35)
  const [main] = collectGroups(front, 1)
  const isOther = (colour: Colour) =>
    differFromAll(colour, [...skin, ...legs]) < ALIKE && differ(colour, main) > ALIKE
  const worn = [main, ...collectGroups([...collect(below(SHOULDERS), 0.7), ...front], 7)].filter(
    colour => !isOther(colour),
  )
  const others = [...skin, ...legs].filter(colour => differFromAll(colour, worn) > ALIKE)
  const isWorn = (pixel: number) => {
    if (figure[pixel] < 0.3 || pixel < (neck - head * 0.1) * width || pixel > (neck + HIPS * head) * width)
      return false
    const colour = toColour(small.data, pixel * 3)
    return differFromAll(colour, worn) < differFromAll(colour, others)
  }
  const starts = [0.6, 0.8, 1, 1.2].map(share => Math.round(neck + share * head) * width + Math.round(middle))
  const whole = flood(starts.filter(isWorn), width, figure.length, isWorn)
  let firm = fillHoles(dropSpecks(Float32Array.from(whole), width), width)
  // On shoulders in the sun cloth may look like skin: what lies in the midst of it belongs to it.
  const elbows = (neck + ELBOWS * head) * width
  const reach = Math.max(1, Math.round(head * AROUND))
  const solid = blurPlane(figure, width, reach)
  for (let round = 0; round < ROUNDS; round++) {
    const around = blurPlane(firm, width, reach)
    firm = firm.map((value, pixel) =>
      value || (pixel < elbows && figure[pixel] > 0.3 && around[pixel] > solid[pixel] * MOSTLY) ? 1 : 0,
    )
  }
  // Along the outline the old cloth is mixed with the ground.
  const near = blurPlane(firm, width, 2)
  const mask = firm.map((value, pixel) =>
    near[pixel] > 0.15 && (figure[pixel] < 0.97 || isWorn(pixel)) ? 1 : value,
  )
  return {
    mask: followEdges(raster, small, mask, EDGES).map((value, pixel) => Math.min(seen.figure[pixel], value)),
    head: head / scale,
  }
}

/** Where the head of a standing figure begins and ends, and where the middle of the chest is. */
function measureBody(figure: Float32Array, width: number) {
  const rows = Array.from({ length: figure.length / width }, (_, row) => {
    const places = Array.from({ length: width }, (_, x) => x).filter(x => figure[row * width + x] > 0.5)
    return { left: places[0], right: places.at(-1) ?? 0, count: places.length }
  })
  const top = rows.findIndex(row => row.count)
  const bottom = rows.findLastIndex(row => row.count)
  const tall = bottom - top
  const filled = rows.filter(row => row.count)
  const wide = Math.max(...filled.map(row => row.right)) - Math.min(...filled.map(row => row.left))
  // Whoever the photo cuts off above shows no neck.
  if (top < 2 || tall < wide * STANDING) return undefined
  const counts = rows.map(row => row.count)
  let [neck, least] = [0, NARROW]
  for (let row = Math.round(top + tall * NECK.from); row < top + tall * NECK.to; row++) {
    const head = Math.max(...counts.slice(top, row))
    const shoulders = Math.max(...counts.slice(row, Math.round(row + (row - top) * 0.6)))
    if (counts[row] < head * THINNER && counts[row] <= shoulders * least)
      [neck, least] = [row, counts[row] / shoulders]
  }
  // Long hair hides it.
  if (!neck && bottom < rows.length - 3) neck = Math.round(top + tall * NECK.usual)
  if (!neck) return undefined
  const chest = rows[Math.round(neck + (neck - top) * 0.8)]
  return { top, neck, middle: (chest.left + chest.right) / 2 }
}
