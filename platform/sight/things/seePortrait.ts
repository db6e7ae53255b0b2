import { findBounds } from '../../pictures/guests/cutSheet'
import type { Raster } from '../../pictures/kit/Raster'
import { lookTwice, SQUARE } from '../findPeople'
import { runNet } from '../nets/runNet'
import { openNet } from '../openNet'
import { listPieces } from '../pieces'
import { blurPlane } from '../plane/blurPlane'
import { followEdges } from '../plane/followEdges'
import { resizePlane, type Size } from '../plane/resizePlane'
import { rise } from '../plane/rise'
import type { Box, Point, Seen } from '../Seen'
import { shrinkPhoto } from './shrinkPhoto'

const LONG_SIDE = 640
/** How much is looked at: around a head, in parts of its width, and around the whole animal. */
const AROUND = { head: [1.7, 2.1, 2.5, 3], whole: [1.12, 1.4] }
/** In widths of a head from its middle: all of this is head, and from here on a portrait counts less, or nothing. */
const [HEAD, NEAR, FAR] = [0.5, 1.1, 1.5]
/** How much of what is known a look must find again, and how much of what it finds must be known. */
const LEAST = { found: 0.84, known: 0.8 }
/** What is seen better than this belongs to the animal: ears rather than what stands beside its legs. What is seen worse doesn't. */
const BELONGS = { high: 0.52, low: 0.85 }
const DOUBTED = 0.3
/** Below the head larger parts stay, also if the net doesn't see them: it knows no backs. */
const MOST_SCRAP = 0.04
const SOFT = 0.005
/** How far down the face is in a photo that shows not much else. */
const CLOSE = 0.42
const EDGES = { tolerance: 2e-4, full: 0.8 }

type Look = { part: Box; mask: Float32Array; counts: Float32Array }

/**
 * An animal that sits for its portrait looks like somebody to the net for people: it sees both ears, and no flowers
 * behind them. Nothing where it doesn't see what the known outline has.
 */
export async function seePortrait(
  photo: Raster,
  seen: Pick<Seen, 'width' | 'height' | 'figure'>,
  head?: Box,
): Promise<Float32Array | undefined> {
  const small = await shrinkPhoto(photo, LONG_SIDE)
  const scale = small.width / photo.width
  const known = resizePlane(seen.figure, seen, small).map(value => (value > 0.5 ? 1 : 0))
  const box = findBounds(known, small.width)
  const [x, y, size] = head
    ? [head.x + head.width / 2, head.y + head.width / 2, head.width].map(at => at * scale)
    : [box.x + box.width / 2, box.y + box.height * CLOSE, box.height * 0.5]
  const farFrom = ([column, row]: Point) => Math.hypot(column - x, row - y) / size
  const frames = [
    ...AROUND.head.map(wide => ({ wide: wide * size, tall: wide * size, isHead: true })),
    ...AROUND.whole.map(more => ({ wide: more * box.width, tall: more * box.height, isHead: false })),
  ]
  const looks: Look[] = []
  for (const { wide, tall, isHead } of frames) {
    const [middle, level] = isHead ? [x, y + tall * 0.05] : [box.x + box.width / 2, box.y + box.height / 2]
    const part = clip({ x: middle - wide / 2, y: level - tall / 2, width: wide, height: tall }, small)
    const weigh = (place: Point) => (isHead ? rise(FAR, NEAR, farFrom(place)) : 1)
    const look = await lookAt(photo, part, 1 / scale, weigh)
    const isSure = (place: Point) => !isHead || farFrom(place) < HEAD
    if (agrees(look, known, small.width, isSure)) looks.push(look)
  }
  if (!looks.length) return undefined
  return followEdges(
    photo,
    small,
    mend(known, looks, small.width, { ears: y + size * 0.1, chin: y + size * 0.4 }),
    EDGES,
  )
}

async function lookAt(
  photo: Raster,
  part: Box,
  scale: number,
  weigh: (place: Point) => number,
): Promise<Look> {
  const { steps, weights } = openNet('people')
  const [x, y, width, height] = [part.x, part.y, part.width, part.height].map(side => side * scale)
  const square = await lookTwice(photo, clip({ x, y, width, height }, photo), input =>
    runNet(input, steps, weights),
  )
  const mask = resizePlane(square, SQUARE, part)
  return { part, mask, counts: mask.map((_, at) => weigh(placeOf(part, at))) }
}

const placeOf = ({ x, y, width }: Box, at: number): Point => [x + (at % width), y + Math.floor(at / width)]

function agrees(
  { part, mask, counts }: Look,
  known: Float32Array,
  width: number,
  isSure: (place: Point) => boolean,
): boolean {
  let [sure, found, all, common] = [0, 0, 0, 0]
  for (let at = 0; at < mask.length; at++) {
    const place = placeOf(part, at)
    const own = known[place[1] * width + place[0]]
    all += mask[at] * counts[at]
    common += mask[at] * own * counts[at]
    if (!own || !isSure(place)) continue
    sure++
    found += mask[at]
  }
  return found > sure * LEAST.found && common > all * LEAST.known
}

/** Adds and takes away what the looks are sure of. They know best what lies above the rows of ears and chin. */
export function mend(
  known: Float32Array,
  looks: Look[],
  width: number,
  rows: { ears: number; chin: number },
): Float32Array {
  const [most, sum, weight] = [0, 0, 0].map(() => new Float32Array(known.length))
  for (const { part, mask, counts } of looks)
    for (let at = 0; at < mask.length; at++) {
      const [x, y] = placeOf(part, at)
      const pixel = y * width + x
      most[pixel] = Math.max(most[pixel], mask[at] * counts[at])
      sum[pixel] += mask[at] * counts[at]
      weight[pixel] += counts[at]
    }
  const sureness = blurPlane(
    most.map((value, pixel) => (value + sum[pixel] / Math.max(1e-6, weight[pixel])) / 2),
    width,
    Math.round(width * SOFT),
  )
  const isDoubted = (pixel: number) => known[pixel] > 0 && weight[pixel] > 0.5 && sureness[pixel] < DOUBTED
  const isHigh = (pixel: number) => pixel < rows.chin * width
  const result = known.map((value, pixel) =>
    sureness[pixel] > (pixel < rows.ears * width ? BELONGS.high : BELONGS.low)
      ? 1
      : isHigh(pixel) && isDoubted(pixel)
        ? 0
        : value,
  )
  const least = known.reduce((all, value) => all + value, 0) * MOST_SCRAP
  const drop = (isIn: (pixel: number) => boolean) => {
    for (const scrap of listPieces(width, known.length, isIn))
      if (scrap.length < least) for (const pixel of scrap) result[pixel] = 0
  }
  drop(pixel => !isHigh(pixel) && isDoubted(pixel))
  drop(pixel => result[pixel] > 0)
  return result
}

function clip({ x, y, width, height }: Box, size: Size): Box {
  const [left, top] = [Math.max(0, Math.round(x)), Math.max(0, Math.round(y))]
  return {
    x: left,
    y: top,
    width: Math.min(size.width, Math.round(x + width)) - left,
    height: Math.min(size.height, Math.round(y + height)) - top,
  }
}
