import { toColour } from '../../sight/colourGroups'
import { cropPhoto } from '../../sight/cropPhoto'
import { fillShape, traceFace } from '../../sight/fillShape'
import { matteEdges } from '../../sight/matteEdges'
import { fillHoles } from '../../sight/pieces'
import { blurPlane } from '../../sight/plane/blurPlane'
import { resizePlane } from '../../sight/plane/resizePlane'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo } from '../../sight/Seen'
import { keepPiece } from './cutHead'
import { endLocks } from './endLocks'
import { findBeard } from './findBeard'
import { findHair, type HairField } from './findHair'
import { findHat } from './findHat'
import { findLocks } from './findLocks'
import { findNeck } from './findNeck'
import { FALLING, guessHair, SHORT } from './guessHair'
import { hangOn } from './hangOn'
import { hasHandsUp } from './hasRaisedArms'
import { measureFace, measureTurn } from './measureFace'
import { roundCrown } from './roundCrown'

/** How far around the eyes one looks, in lengths from there to the chin. */
const REACH = 3.2
/** Hair is told from the rest in squares of so many pixels. */
const STEP = 4
/** Ears and forehead lie so far beside the jaw and above the eyes. */
const DOME = { beside: 0.2, above: 1.45, below: 0.92 }
/** The same where hair is tied back. Curls stay as they are. */
const TIED = { beside: 0.1, above: 1.2, below: 0.66 }
const SMOOTH = ['long', 'bob']
/** How far down long and other hair is shown. */
const [LONGEST, HALF_LONG] = [2.75, 1.7]
/** From here on collars and scarves lie beside a face. */
const CLOTHES = 0.3
/** So far down short hair reaches before an ear, and so much further where it is wide, or behind the ear of a turned head. */
const [LOBE, CURLS, NAPE] = [0.16, 0.4, 0.8]
/** From here on the far ear of a turned head is hidden, and so far down nothing lies before that cheek. */
const [AWAY, CHEEK] = [0.25, 0.6]
/** Whatever is above the brows of somebody with a hat belongs to it. */
const BRIM = -0.3
/** And so far down what has its colours. */
const LOW = 0.55
/** Raised hands may lie in the hair: so far beside a skull and above the eyes there is nothing else. */
const CROWN = { beside: 0.22, above: 1.12 }
/** Where a photo cuts off somebody's side nearer than this, their head ends in a curve, and long hair in waves. */
const [CUT, TALL, WAVE] = [1.5, 1.75, 0.03]

/**
 * Somebody's head with their hair, their beard and their hat, and the place across it of the middle of their neck.
 * `length` is that from the eyes to the chin. `uncut` has all their
 * hair to its last end, and `strands` says where hair and beard are. Of hair that is tied back nothing hangs down.
 * `behind` is what hangs behind the shoulders where the photo ends too early.
 */
export async function takeHead(
  photo: Photo,
  face: Face,
  length: number,
  isHairTied = false,
): Promise<{ head: Photo; uncut: Photo; behind: Photo; strands: Float32Array; neck: number }> {
  const { eyes, length: own } = measureFace(face)
  const [reach, side] = [own * REACH, Math.round(length * REACH * 2)]
  const alone = { ...photo, seen: { ...photo.seen, faces: [face] } }
  const part = { x: eyes[0] - reach, y: eyes[1] - reach, width: reach * 2, height: reach * 2 }
  const scale = side / part.width
  const left = -part.x * scale
  const given = roundCrown(await cropPhoto(alone, part, side, side))
  const near = matteEdges(given)
  // Hair is told from the wall where that is still there, and no strand is missing.
  const around = near.seen.figure.map((value, pixel) => Math.max(value, given.seen.figure[pixel]))
  const whole = { raster: given.raster, seen: { ...near.seen, figure: around } }
  const [head] = near.seen.faces
  const hat = findHat(whole, head)
  const hair = findHair(whole, head, hat)
  const style = guessHair(hair, head)
  const ends = {
    left,
    right: left + photo.seen.width * scale,
    hair: isHairTied && SMOOTH.includes(style) ? 0 : FALLING.includes(style) ? LONGEST : HALF_LONG,
  }
  const { shape, loose, strands } = shapeOwn(
    whole,
    { face: head, hair, hat, isShort: SHORT.includes(style) },
    ends,
  )
  const figure = near.seen.figure.map((value, pixel) => value * shape[pixel])
  keepPiece(figure, side, head.points[30])
  const cut = (mask: Float32Array) => ({ ...near, seen: { ...near.seen, figure: mask, isCut: true } })
  const neck = findNeck(whole, head, hair)
  const ended = endLocks(cut(figure), loose, length)
  keepPiece(ended.seen.figure, side, head.points[30])
  const end = (photo.seen.height - part.y) * scale
  const locks = figure.map((value, pixel) => value * loose[pixel] * strands[pixel])
  return {
    head: ended,
    uncut: cut(figure),
    behind: hangOn(near, locks, { neck: neck.x, length, end }),
    strands,
    neck: neck.x,
  }
}

/** Where the whole photo ends at both sides, in pixels of the part that is looked at, and how far down hair is shown. */
type Ends = { left: number; right: number; hair: number }

type Own = { face: Face; hair: HairField; hat: ReturnType<typeof findHat>; isShort: boolean }

/** The shape of a head, how much of each place hangs down from it, and how much is hair or beard. */
function shapeOwn(photo: Photo, { face, hair, hat, isShort }: Own, ends: Ends) {
  const { raster, seen } = photo
  const { width, height } = seen
  const { eyes, length } = measureFace(face)
  const locks = findLocks(photo, face, hair, STEP)
  const isBeard = findBeard(photo, face, hair)
  const jaw = face.points.slice(0, 17).map(([x, y]) => hair.place(x, y))
  const [left, right] = [jaw[0][0], jaw[16][0]]
  const turn = measureTurn(face)
  const [skull, half] = [(left + right) / 2 - turn * 0.4, Math.max(0.4, (right - left) / 2)]
  const columns = Math.ceil(width / STEP)
  const isRaised = hasHandsUp(photo, face)
  const walls = [ends.left, ends.right].map(x => (x - eyes[0]) / length)
  const [free, hairy] = [new Float32Array(locks.length), new Float32Array(locks.length)]
  const coarse = locks.map((found, cell) => {
    const [x, y] = [(cell % columns) * STEP + STEP / 2, Math.floor(cell / columns) * STEP + STEP / 2]
    const [across, down] = hair.place(x, y)
    const pixel = Math.min(height - 1, y) * width + Math.min(width - 1, x)
    const colour = toColour(raster.data, pixel * 3)
    const { beside: room, above, below } = ends.hair ? DOME : TIED
    const dome = Math.hypot(
      (across - skull) / (half + room + Math.abs(turn) * 0.2),
      (down + 0.3) / (down < -0.3 ? above - 0.3 : below),
    )
    // Beside a short cut all that is like hair further down is a collar.
    const lock = isShort ? Math.min(found, hair.at(across, down) * 1.5) : found
    const hanging = !ends.hair ? 0 : lock * rise(ends.hair, ends.hair - 0.1, down)
    const aside = (across - skull) / (half + CROWN.beside + Math.max(0, down))
    const crown = isRaised ? rise(1.05, 0.95, Math.hypot(aside, Math.min(0, down) / CROWN.above)) : 1
    const worn = hat && (down < BRIM || (down < LOW && hat.isHat(colour))) ? 1 : 0
    const side = turn * Math.sign(across - skull)
    const beard = (side < AWAY || down > CHEEK) && isBeard?.(x, y, colour) ? 1 : 0
    const beside = (x - eyes[0]) / length - skull
    const space = beside < 0 ? skull - walls[0] : walls[1] - skull
    const wave = WAVE * (1 + Math.sin(down * 9 + Math.sin(down * 4) * 2))
    const cut =
      space < CUT ? rise(1.02, 0.96, Math.hypot(beside / space, Math.min(0, down - 0.1) / TALL) + wave) : 1
    const round =
      rise(1.05, 0.97, dome) * Math.max(rise(CLOTHES + 0.2, CLOTHES, down), lock, hair.isBare(colour) ? 1 : 0)
    // Below short hair ears are all that is left beside a jaw, and before a cheek that is turned away nothing is.
    const beyond = Math.abs(across - skull) - half
    const further = side < -AWAY ? NAPE * -side * rise(0.45, 0.1, beyond) : CURLS * rise(0.02, 0.16, beyond)
    const lowest = side > AWAY ? 0 : LOBE + further
    const isOwn = !isShort || (side < AWAY && hair.isBare(colour)) ? 1 : rise(lowest + 0.1, lowest, down)
    // Raised hands may lie on the hair.
    const isHair = !isRaised || down > -0.1 || Math.abs(across - skull) < half
    const firm = Math.max(isHair ? round : Math.min(round, lock), worn)
    free[cell] = (1 - firm) * rise(0.5, 0.8, down)
    hairy[cell] = Math.max(beard, lock)
    return cut * crown * Math.max(isOwn * Math.max(firm, hanging), beard)
  })
  // Scraps go, and gaps between locks close.
  const [near, wide] = [1, 4].map(radius => blurPlane(coarse, columns, radius))
  const even = near.map((value, cell) => Math.max(rise(0.35, 0.65, value), rise(0.5, 0.68, wide[cell])))
  const inner = fillShape(traceFace(face.points), seen, length / 45)
  const [shape, loose, strands] = [closeGaps(even, columns), free, hairy].map(plane =>
    resizePlane(plane, { width: columns, height: plane.length / columns }, { width, height }),
  )
  return {
    // Squares leave no steps.
    shape: blurPlane(shape, width, STEP).map((value, pixel) =>
      Math.max(rise(0.25, 0.75, value), inner[pixel]),
    ),
    loose: loose.map((value, pixel) => value * (1 - inner[pixel])),
    strands,
  }
}

/** What head and hair go around belongs to them. */
function closeGaps(shape: Float32Array, columns: number): Float32Array {
  const whole = fillHoles(shape, columns)
  return shape.map((value, cell) => (value < 0.5 ? Math.max(value, whole[cell]) : value))
}
