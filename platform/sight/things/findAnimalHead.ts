import type { Raster } from '../../pictures/kit/Raster'
import { type FoundFace, findFaces } from '../findFaces'
import { openNet } from '../openNet'
import { averagePlane } from '../plane/blurPlane'
import { rise } from '../plane/rise'
import type { Box, Point, Seen } from '../Seen'
import { isKindOfAnimal } from './chooseThing'
import { type FoundThing, findThings } from './findThings'

/** Lengths in parts of the side of a square that is as large as the whole animal. */
const STEP = 0.21
/** How large half a head may be, how far from where it was looked for, and how much around it counts. */
const SIZES = [0.19, 0.22, 0.25, 0.29, 0.33]
const DRIFT = 0.2
const AROUND = 1.4
const RING = 1
const PULL = 0.7
const PART = 0.71
const [NEAR, FAR] = [0.19, 0.44]
/** What the net says of a place can't make up for more than this. */
const MOST_DOUBT = 0.6
const MOST_LOOKS = 8
const ALIKE = 0.1
/** Shoes and cups have no head. */
const LEAST_SURENESS = 0.3
/** How much is looked at for a face, and in how many pixels. */
const VIEWS = [
  [0.9, 64],
  [0.9, 96],
  [0.9, 128],
  [1.3, 96],
  [1.3, 128],
  [1.3, 192],
  [1.8, 128],
  [1.8, 192],
  [1.8, 256],
]
const TURNS = [0, 0.5, -0.5]
const PERSON = 0

type Round = { x: number; y: number; radius: number }
type Spot = { x: number; y: number; worth: number }

/**
 * The head of an animal that is in the photo as a whole, standing or lying. It stands out from the body, rather at the
 * top, and the net for things knows an animal by its head alone, but seldom by its back. Things have none; `isAnimal`
 * says that it is an animal though the net may not know it, as in drawings.
 */
export async function findAnimalHead(
  raster: Raster,
  { width, height, figure }: Pick<Seen, 'width' | 'height' | 'figure'>,
  isAnimal = false,
): Promise<Box | undefined> {
  const whole = await judgeWhole(raster)
  if (!isAnimal && !whole) return undefined
  const mask = figure.map(value => (value > 0.5 ? 1 : 0))
  const side = Math.sqrt(mask.reduce((sum, value) => sum + value, 0))
  const judge = judgePlaces(mask, width, side)
  const spots: Spot[] = []
  for (let y = 0; y < height; y += side * STEP)
    for (let x = 0; x < width; x += side * STEP) spots.push({ x, y, worth: judge(x, y) })
  spots.sort((a, b) => b.worth - a.worth)
  const likely: Spot[] = []
  let most = 0
  for (const spot of spots.slice(0, MOST_LOOKS)) {
    if (spot.worth < spots[0].worth - MOST_DOUBT) break
    const found = await recognise(raster, spot, side * PART)
    const animal = findSurest(found, isKindOfAnimal)
    // The neck of an eagle is like a giraffe, but that is not what the photo shows.
    const own = whole ? findSurest(found, kind => kind === whole.kind) : animal
    most = Math.max(most, animal)
    likely.push({
      ...spot,
      worth:
        spot.worth +
        Math.max(
          own,
          animal / 2,
          findSurest(found, kind => kind === PERSON),
        ),
    })
  }
  if (!isAnimal && Math.max(most, whole?.score ?? 0) < LEAST_SURENESS) return undefined
  const round = settle(meet(likely, side), mask, width, side)
  // Seen from nearer, it is surer.
  const [x, y] = findFace(raster, findFace(raster, [round.x, round.y], side, [0]), side)
  const { radius } = round
  return { x: x - radius, y: y - radius, width: radius * 2, height: radius * 2 }
}

/** A part of a cup may pass for a bird, and the mirror of a car for a dog. Nobody takes the whole of them for one. */
async function judgeWhole(raster: Raster): Promise<FoundThing | undefined> {
  const things = await findThings(raster, openNet('things').weights)
  const surest = things.find(({ kind }) => kind !== PERSON)
  return surest && isKindOfAnimal(surest.kind) ? surest : undefined
}

const findSurest = (things: FoundThing[], isKind: (kind: number) => boolean) =>
  Math.max(0, ...things.filter(({ kind }) => isKind(kind)).map(({ score }) => score))

/** The best place; of several that are as good, what lies between them. */
function meet(spots: Spot[], side: number): Spot {
  const [best, ...others] = spots.toSorted((a, b) => b.worth - a.worth)
  const equals = others.filter(
    ({ x, y, worth }) => worth > best.worth - ALIKE && Math.hypot(x - best.x, y - best.y) < side * STEP * 2.1,
  )
  const mean = (axis: 'x' | 'y') =>
    [best, ...equals].reduce((sum, spot) => sum + spot[axis], 0) / (equals.length + 1)
  return { x: mean('x'), y: mean('y'), worth: best.worth }
}

/** Where the net for people's faces leans towards seeing one, eyes and a nose are: more than the outline can tell. */
function findFace(raster: Raster, [x, y]: Point, side: number, turns = TURNS): Point {
  const { weights } = openNet('faces')
  const found = VIEWS.flatMap(([reach, size]) =>
    turns.flatMap(angle => findFaces(raster, weights, { x, y, side: side * reach, angle }, size, 0.02)),
  ).filter(
    face =>
      face.side > side * 0.22 && face.side < side * 0.75 && Math.hypot(face.x - x, face.y - y) < side * 0.3,
  )
  const sum = (value: (face: FoundFace) => number) =>
    found.reduce((all, face) => all + value(face) * face.score ** 2, 0)
  const sureness = sum(() => 1)
  const share = rise(0.1, 0.3, Math.sqrt(sureness))
  if (!share) return [x, y]
  return [x + (sum(face => face.x) / sureness - x) * share, y + (sum(face => face.y) / sureness - y) * share]
}

/** How likely a head is at a place, by the outline alone. */
function judgePlaces(mask: Float32Array, width: number, side: number) {
  const near = averagePlane(mask, width, Math.round(side * NEAR))
  const far = averagePlane(mask, width, Math.round(side * FAR))
  const [top, bottom] = [mask.indexOf(1), mask.lastIndexOf(1)].map(pixel => Math.floor(pixel / width))
  return (x: number, y: number): number => {
    const pixel = Math.round(y) * width + Math.round(x)
    if (x < 0 || x >= width || !(near[pixel] > 0.3)) return Number.NEGATIVE_INFINITY
    return near[pixel] + 1.5 * (1 - far[pixel]) + (0.5 * (bottom - y)) / (bottom - top)
  }
}

/**
 * What the net knows if it sees no more than this part of the photo. Faces of dogs and birds it takes for
 * somebody's.
 */
async function recognise({ data, width, height }: Raster, { x, y }: Spot, side: number) {
  const [left, top] = [x, y].map(middle => Math.max(0, Math.round(middle - side / 2)))
  const [right, bottom] = [Math.min(width, left + Math.round(side)), Math.min(height, top + Math.round(side))]
  const part = new Uint8Array((right - left) * (bottom - top) * 3)
  for (let row = top; row < bottom; row++)
    part.set(
      data.subarray((row * width + left) * 3, (row * width + right) * 3),
      (row - top) * (right - left) * 3,
    )
  return findThings({ data: part, width: right - left, height: bottom - top }, openNet('things').weights)
}

/** The round nearby that is most filled, and around which there is least. */
function settle({ x, y }: Spot, mask: Float32Array, width: number, side: number): Round {
  const height = mask.length / width
  let best: Round & { worth: number } = { x, y, radius: SIZES[1] * side, worth: Number.NEGATIVE_INFINITY }
  for (const size of SIZES) {
    const radius = size * side
    const [inner, outer] = [radius * 0.89, radius * 0.89 * AROUND]
    const within = averagePlane(mask, width, Math.round(inner))
    const around = averagePlane(mask, width, Math.round(outer))
    for (let down = -DRIFT; down <= DRIFT; down += DRIFT / 6)
      for (let across = -DRIFT; across <= DRIFT; across += DRIFT / 6) {
        const place = { x: x + across * side, y: y + down * side }
        if (
          Math.hypot(across, down) > DRIFT ||
          place.x < 0 ||
          place.y < 0 ||
          place.x >= width ||
          place.y >= height
        )
          continue
        const pixel = Math.floor(place.y) * width + Math.floor(place.x)
        const ring = (around[pixel] * AROUND ** 2 - within[pixel]) / (AROUND ** 2 - 1)
        const worth = within[pixel] - RING * ring - PULL * Math.hypot(across, down)
        if (worth > best.worth) best = { ...place, radius, worth }
      }
  }
  return best
}
