import type { Raster } from '../../pictures/kit/Raster'
import { type Colour, collectGroups, distance, nearest, toColour } from '../colourGroups'
import { fillHoles, listPieces } from '../pieces'
import { blurPlane } from '../plane/blurPlane'
import { findBarriers } from './findBarriers'

/** Of the whole animal. */
const SIZE = { least: 0.0015, most: 0.03 }
/** How far around a place the ground is known, in parts of the width. */
const AROUND = 0.1
/** How much harder it is to come in from outside than onto the ground nearby. */
const HARDER = { times: 1.45, more: 0.1 }
/** How much of its edge an ear has on the head, how sharp the rest is, and how long all of it for its size. */
const EDGE = { least: 0.08, most: 0.55, sharp: 45, longest: 10 }
/** Seams along the outline are thinner than that. */
const [THICK, RIM] = [0.55, 0.3]

/** What was closed has colours that the animal has elsewhere, too. */
const FUR = { groups: 10, near: 20, share: 0.6 }
/** How wide gaps may be, and how much of what lies around them belongs to the animal. */
const [GAP, CLOSED] = [4, 0.46]

/** Ears and beaks that have the colours of the meadow behind them: their edge, all around, tells them from it. */
export function regainTips(figure: Float32Array, { data, width }: Raster): Float32Array {
  const colours = Array.from(figure, (_, pixel) => toColour(data, pixel * 3))
  const own = Array.from(figure.keys()).filter(pixel => figure[pixel] > 0.5)
  const middle = ((own[0] ?? 0) + (own.at(-1) ?? 0)) / 2
  const isAhead = compareEntry(figure, colours, width)
  const isTip = (pixel: number) => pixel < middle && figure[pixel] < 0.5 && isAhead(pixel)
  const solid = blurPlane(
    figure.map((_, pixel) => (isTip(pixel) ? 1 : 0)),
    width,
    2,
  )
  const fur = collectGroups(
    own.map(pixel => colours[pixel]),
    FUR.groups,
  )
  const isFurred = (piece: number[]) =>
    piece.filter(pixel => nearest(colours[pixel], fur) < FUR.near).length > piece.length * FUR.share
  // An ear may be as light as the ground but for its rim: that closes to one piece.
  const isClosed = (pixel: number) => pixel < middle && figure[pixel] < 0.5 && solid[pixel] > RIM
  const pieces = [
    ...listPieces(width, figure.length, isTip),
    ...listPieces(width, figure.length, isClosed).filter(isFurred),
  ]
  const tips = new Float32Array(figure.length)
  for (const piece of pieces) {
    const share = piece.length / own.length
    if (share < SIZE.least || share > SIZE.most || !piece.some(pixel => solid[pixel] > THICK)) continue
    if (isEar(piece, figure, colours, width)) for (const pixel of piece) tips[pixel] = 1
  }
  // Only what an ear closes is filled, and gaps in it where it is as light as the ground.
  const beside = blurPlane(tips, width, GAP)
  const joined = blurPlane(
    figure.map((value, pixel) => (value > 0.5 || tips[pixel] ? 1 : 0)),
    width,
    GAP,
  )
  const whole = fillHoles(
    figure.map((value, pixel) =>
      value > 0.5 || tips[pixel] || (joined[pixel] > CLOSED && beside[pixel] > 0.05) ? 1 : 0,
    ),
    width,
  )
  return figure.map((value, pixel) => (beside[pixel] > 0.02 ? Math.max(value, whole[pixel]) : value))
}

/** Whether one comes in from the sides of the photo less easily than onto the ground around a place. */
function compareEntry(figure: Float32Array, colours: Colour[], width: number) {
  const height = figure.length / width
  const barrier = findBarriers(
    colours,
    width,
    ({ x, y }) => (!x || !y || x === width - 1 || y === height - 1) && figure[y * width + x] < 0.1,
  )
  const ground = blurPlane(figure, width, 3).map(value => (value < 0.02 ? 1 : 0))
  const reach = Math.round(width * AROUND)
  const share = blurPlane(ground, width, reach)
  const usual = blurPlane(
    ground.map((value, pixel) => value * barrier[pixel]),
    width,
    reach,
  )
  return (pixel: number) =>
    barrier[pixel] > (usual[pixel] / (share[pixel] + 1e-6)) * HARDER.times + HARDER.more
}

/** An ear hangs on the head, is round or pointed, and ends sharply; twigs and tufts of grass don't. */
function isEar(piece: number[], figure: Float32Array, colours: Colour[], width: number): boolean {
  const inside = new Set(piece)
  const steps: number[] = []
  let touching = 0
  for (const pixel of piece)
    for (const step of [-1, 1, -width, width]) {
      if (inside.has(pixel + step)) continue
      const [inner, outer] = [colours[pixel - step], colours[pixel + step * 2]]
      if (figure[pixel + step] > 0.5) touching++
      else steps.push(inner && outer ? distance(inner, outer) : 0)
    }
  const edge = touching + steps.length
  const sharpness = steps.toSorted((a, b) => a - b)[steps.length >> 1] ?? 0
  const touch = touching / edge
  return (
    touch > EDGE.least &&
    touch < EDGE.most &&
    sharpness > EDGE.sharp &&
    edge < EDGE.longest * Math.sqrt(piece.length)
  )
}
