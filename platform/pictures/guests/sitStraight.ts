import { judgeFineness } from '../../sight/judgeFineness'
import { matteEdges } from '../../sight/matteEdges'
import { rise } from '../../sight/plane/rise'
import type { Photo, Point } from '../../sight/Seen'
import { measureFace, middleOfHead } from '../heads/measureFace'
import { channelsOf } from '../kit/colours'
import { noiseOf } from '../kit/Raster'
import { keepKnown } from './clearRims'

const SHAPES = { portrait: { width: 768, height: 1024 }, square: { width: 1024, height: 1024 } }
/** From the eyes to the chin, as a share of the height; and where the eyes lie. */
const FACE = 0.255
/** So much smaller is one that leans, or looks up: there is more of the head beside it. */
const LEANING = 0.2
const EYES = 0.4
const CLOSEST_FACE = 0.4
/** The same where the eyes lie lower, because a photo ends soon below them. */
const LOW_FACE = 0.37
/** Above the hair, as a share of the height. */
const AIR = 0.055
const MOST_AIR = 0.11
/** Whoever's hair a photo cuts off at its side comes closer, until the picture ends there too: at most so near. */
const NEAREST = { portrait: 0.31, square: 0.36 }
const LOWEST_EYES = 0.59

/** How far above the eyes a skull ends, in lengths from there to the chin. */
const SKULL = 1.5

/** A head of which a photo cuts off more than this at its side stays as it leans. */
const MOST_CUT = 0.35

/** Head and shoulders as offices want them: upright, in the middle, on plain ground. */
export function sitStraight(
  { raster, seen }: Photo,
  ground: string,
  {
    lean = findTurn({ raster, seen }),
    shape = 'portrait',
    isMottled,
  }: {
    lean?: number
    shape?: keyof typeof SHAPES
    /** The painted cloth of school photographers. */
    isMottled?: boolean
  } = {},
): Photo {
  const { width, height } = SHAPES[shape]
  const { eyes, chin, length, lean: tilt } = measureFace(seen.faces[0])
  const crown = findCrown(seen, eyes, length, Math.sin(((tilt - lean) * Math.PI) / 180) * SKULL)
  const share = FACE * (1 - LEANING * rise(8, 24, Math.abs(tilt)))
  // Where a photo ends early the picture comes closer, then lower: nobody gets a chest that is made up.
  const turn = (lean * Math.PI) / 180
  const corner = (Math.abs(Math.sin(turn)) * length * (width / 2)) / (height * share)
  const rest = raster.height - eyes[1] - corner
  const ending = Math.max(rest / (height * (1 - EYES)), length / (height * CLOSEST_FACE))
  const hair = (eyes[1] - crown) / (height * (EYES - AIR))
  const isCut = isCutAbove(crown, raster)
  // With the eyes further down there is more room for hair.
  const whole = Math.max((raster.height - crown) / (height * (1 - AIR)), length / (height * LOW_FACE))
  const usual = isCut
    ? Math.min(raster.width / width, raster.height / height, length / (height * share))
    : Math.max(Math.min(hair, whole), Math.min(length / (height * share), ending))
  const beside = measureBeside(seen, [middleOfHead(seen.faces[0]), chin[1]], crown)
  const scale = Math.min(usual, Math.max(beside / (width / 2), length / (height * NEAREST[shape])))
  const above = (eyes[1] - crown) / scale
  const wanted = Math.max(
    Math.min(height * EYES, above + height * MOST_AIR),
    Math.min(height * LOWEST_EYES, above + height * AIR),
  )
  const eyeLine = Math.min(Math.max(wanted, height - rest / scale), isCut ? eyes[1] / scale : height)
  const middle = keepHairWhole(seen, [middleOfHead(seen.faces[0]), chin[1]], {
    crown,
    half: (width / 2) * scale,
  })
  const [cos, sin] = [Math.cos(turn) * scale, Math.sin(turn) * scale]
  const clean = keepKnown(matteEdges({ raster, seen }))
  const plain = channelsOf(ground)
  const fall = Math.min(...plain) > 250 ? 0 : 0.06
  const [cloud, speck] = [noiseOf(56), noiseOf(18)]
  const data = new Uint8Array(width * height * 3)
  const figure = new Float32Array(width * height)
  for (let y = 0, to = 0; y < height; y++) {
    for (let x = 0; x < width; x++, to++) {
      const [across, down] = [x - width / 2, y - eyeLine]
      const fromX = middle + across * cos - down * sin
      const fromY = Math.min(raster.height - 1.01, eyes[1] + across * sin + down * cos)
      const isInside = fromX >= 0 && fromY >= 0 && fromX < raster.width - 1
      const at = isInside ? (fromY | 0) * raster.width + (fromX | 0) : 0
      const [right, below] = [fromX % 1, fromY % 1]
      const read = (plane: ArrayLike<number>, step = 1, channel = 0) => {
        const [first, second] = [at * step + channel, (at + raster.width) * step + channel]
        const upper = plane[first] + (plane[first + step] - plane[first]) * right
        return upper + (plane[second] + (plane[second + step] - plane[second]) * right - upper) * below
      }
      const cover = isInside ? rise(0.08, 0.92, read(clean.seen.figure)) : 0
      figure[to] = cover
      const aside = Math.hypot(x / width - 0.5, (y / height - 0.4) * 0.8)
      const shade = isMottled
        ? 1.04 - aside * 0.3 + cloud(x, y) * 0.07 + speck(x, y) * 0.035
        : 1.02 - (fall * y) / height
      for (let channel = 0; channel < 3; channel++) {
        const back = Math.min(255, plain[channel] * shade)
        const front = cover ? read(clean.raster.data, 3, channel) : 0
        data[to * 3 + channel] = back + (front - back) * cover
      }
    }
  }
  const move = ([x, y]: Point): Point => {
    const [across, down] = [(x - middle) / scale ** 2, (y - eyes[1]) / scale ** 2]
    return [width / 2 + across * cos + down * sin, eyeLine + down * cos - across * sin]
  }
  const [{ box, points, ...face }] = seen.faces
  const [left, top] = move([box.x, box.y])
  const size = { width: box.width / scale, height: box.height / scale }
  const faces = [{ ...face, box: { x: left, y: top, ...size }, points: points.map(move) }]
  const plainSeen = { width, height, figure, faces, isCut: true }
  return { raster: { data, width, height }, seen: { ...plainSeen, fine: judgeFineness(plainSeen) } }
}

const isCutAbove = (crown: number, { height }: Photo['raster']) => crown < height * 0.012

/** How far a photo is turned until the head is upright, in degrees. The edges of a close one would show. */
export function findTurn({ raster, seen }: Photo): number {
  const { eyes, chin, lean, length } = measureFace(seen.faces[0])
  // The less there is below a head, the sooner the corners of a turned photo come into the picture.
  const share = rise(2, 3, (raster.height - eyes[1]) / length)
  const crown = findCrown(seen, eyes, length)
  const isCutBeside = [0, raster.width - 1].some(
    column => countFigure(seen, column, [crown, chin[1]]) > (chin[1] - crown) * MOST_CUT,
  )
  return isCutBeside || isCutAbove(crown, raster) ? 0 : lean * share
}

/** How many pixels of a column show somebody. */
function countFigure({ width, figure }: Photo['seen'], column: number, [from, to]: [number, number]): number {
  let count = 0
  for (let row = from; row < to; row++) if (figure[Math.floor(row) * width + column] > 0.5) count++
  return count
}

/** The highest place of the head over the eyes, and `shift` lengths beside them, where it lies if the head leans. */
function findCrown({ width, figure }: Photo['seen'], [x, y]: Point, length: number, shift = 0): number {
  const rows = [-0.5, -0.25, 0, 0.25, 0.5, shift].map(aside => {
    const column = Math.min(width - 1, Math.max(0, Math.round(x + aside * length)))
    let row = Math.round(y)
    while (row > 0 && figure[(row - 1) * width + column] > 0.5) row--
    return row
  })
  return Math.min(...rows)
}

/** How far the middle of a head is from the nearest side at which the photo cuts off its hair. */
function measureBeside(seen: Photo['seen'], [x, chin]: Point, crown: number): number {
  const sides = [0, seen.width - 1].filter(column => countFigure(seen, column, [crown, chin]) > 0)
  return Math.min(...sides.map(column => Math.abs(column - x)))
}

/** The middle of the picture, so that it ends where the photo cuts off hair or cheeks. */
function keepHairWhole(
  seen: Photo['seen'],
  [x, chin]: Point,
  { crown, half }: { crown: number; half: number },
): number {
  const { width } = seen
  const isCutAt = (column: number) => countFigure(seen, column, [crown, chin]) > 0
  const left = isCutAt(0) ? half : 0
  const right = isCutAt(width - 1) ? width - half : width
  return left > right ? width / 2 : Math.min(right, Math.max(left, x))
}
