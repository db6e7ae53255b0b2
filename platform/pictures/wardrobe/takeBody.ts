import { cropPhoto } from '../../sight/cropPhoto'
import { matteEdges } from '../../sight/matteEdges'
import { keepMain } from '../../sight/pieces'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { keepOne } from '../guests/partPeople'
import { findHair } from '../heads/findHair'
import { findNeck, type Neck } from '../heads/findNeck'
import { measureFace } from '../heads/measureFace'
import { readCheeks } from '../heads/readFace'
import { takeHead } from '../heads/takeHead'
import { findSkin } from './findSkin'
import { mendCloth } from './mendCloth'
import { showsGarment } from './showsGarment'

/** Somebody without their head: there is room for another one. */
export type Body = {
  photo: Photo
  /** Their bare skin, as far as it is seen, 0 to 1. */
  skin: Float32Array
  /** All that the photo shows of them, with their head. */
  whole: Float32Array
  /** The colour of their face. */
  tone: number[]
  neck: Neck
  /** How low a chin belongs there. */
  chin: number
}

/** What is looked at around the eyes, in lengths from there to the chin. */
const AROUND = { side: 4.6, above: 3.4, below: 8 }
/** How far a head reaches beyond its outline: single hairs, and the light on them. */
const RIM = 0.07

/** What somebody wears, on them; nothing if one hardly sees it. `length` is that from the eyes to the chin. */
export async function takeBody(given: Photo, length: number): Promise<Body | undefined> {
  const alone = keepOne(given)
  const [face] = alone.seen.faces
  if (!showsGarment(alone)) return undefined
  const [near, { uncut: head }] = await Promise.all([comeNear(alone, length), takeHead(alone, face, length)])
  const [own] = near.seen.faces
  const { width, figure } = near.seen
  const { eyes, chin } = measureFace(own)
  const hair = findHair(near, own)
  const neck = findNeck(near, own, hair)
  const gone = place(head.seen, near.seen, [eyes[0] - head.seen.width / 2, eyes[1] - head.seen.width / 2])
  const gap = blurPlane(gone, width, Math.round(length * RIM)).map(value => rise(0.02, 0.2, value))
  // The shade below a chin is as dark as hair.
  for (let pixel = 0; pixel < gap.length; pixel++) {
    const aside = Math.abs((pixel % width) - neck.x) / neck.half
    gap[pixel] *= Math.max(rise(0.4, 0.05, (pixel / width - chin[1]) / length), rise(1.2, 1.5, aside))
  }
  const { skin, beard, isLong } = findSkin(near, own, hair)
  const left = gap.map((value, pixel) => (1 - value) * (1 - beard[pixel]))
  const body = keepMain(
    figure.map((value, pixel) => value * left[pixel]),
    width,
  )
  if (!body) return undefined
  const headless = { ...near, seen: { ...near.seen, figure: body } }
  return {
    photo: isLong ? mendCloth(headless, figure, neck.x) : headless,
    skin: skin.map((value, pixel) => value * left[pixel]),
    whole: figure,
    tone: readCheeks(near, own),
    neck,
    chin: chin[1] + length * measureLift(near, neck.x),
  }
}

/** How far beside a neck shoulders are measured, and how far below a chin they usually are there. */
const SHOULDER = { aside: 1.1, below: 0.32, lowest: 1.2 }
const MOST_LIFT = 0.4

/** How much higher than usual somebody holds their chin. */
function measureLift({ seen }: Photo, neck: number): number {
  const { width, height, figure, faces } = seen
  const { chin, length } = measureFace(faces[0])
  const sides = [-1, 1].map(side => {
    const x = Math.round(neck + side * SHOULDER.aside * length)
    if (x < 0 || x >= width) return SHOULDER.below
    let y = Math.min(height - 1, Math.round(chin[1] + SHOULDER.lowest * length))
    while (y > chin[1] && figure[y * width + x] > 0.5) y--
    return (y - chin[1]) / length
  })
  return Math.min(MOST_LIFT, Math.max(0, (sides[0] + sides[1]) / 2 - SHOULDER.below))
}

/** Everything from the top of a hat to the hips, as far as the photo shows it. */
async function comeNear(photo: Photo, length: number): Promise<Photo> {
  const { seen } = photo
  const { eyes, length: own } = measureFace(seen.faces[0])
  const [left, right] = [-1, 1].map(side =>
    Math.round(Math.min(seen.width, Math.max(0, eyes[0] + side * AROUND.side * own))),
  )
  const top = Math.round(eyes[1] - AROUND.above * own)
  const bottom = Math.round(Math.min(seen.height, eyes[1] + AROUND.below * own))
  const part = { x: left, y: top, width: right - left, height: bottom - top }
  const [width, height] = [part.width, part.height].map(side => Math.round((side * length) / own))
  return matteEdges(await cropPhoto(photo, part, width, height))
}

/** A plane within a larger one. */
export function place(
  { figure, width: side }: Photo['seen'],
  { width, height }: Photo['seen'],
  corner: number[],
): Float32Array {
  const [x, y] = corner.map(Math.round)
  const result = new Float32Array(width * height)
  for (let row = Math.max(0, -y); row < Math.min(side, height - y); row++)
    for (let column = Math.max(0, -x); column < Math.min(side, width - x); column++)
      result[(row + y) * width + column + x] = figure[row * side + column]
  return result
}
