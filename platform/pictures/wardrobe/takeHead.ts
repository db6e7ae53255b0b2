import { toColour } from '../../sight/colourGroups'
import { cropPhoto } from '../../sight/cropPhoto'
import { fillShape, traceFace } from '../../sight/fillShape'
import { matteEdges } from '../../sight/matteEdges'
import { blurPlane } from '../../sight/plane/blurPlane'
import { resizePlane } from '../../sight/plane/resizePlane'
import { rise } from '../../sight/plane/rise'
import type { Box, Face, Photo } from '../../sight/Seen'
import { keepPiece } from '../guests/cutHead'
import { findHair } from '../guests/findHair'
import { findHat } from '../guests/findHat'
import { findLocks } from '../guests/findLocks'
import { measureFace, measureTurn } from '../guests/measureFace'
import { hasBeard } from '../guests/readFace'
import { turnPhoto } from '../guests/turnPhoto'

/** How far around the eyes one looks, in lengths from there to the chin. */
const REACH = 3.2
/** Hair is told from the rest in squares of so many pixels. */
const STEP = 4
/** Ears and forehead lie so far beside the jaw and above the eyes. */
const DOME = { beside: 0.2, above: 1.45, below: 0.92 }
/** How far down long hair is shown, and over how much it ends, strand by strand. */
const [LONGEST, ENDS] = [2.75, 0.5]
/** A beard hangs from the jaw and gets narrower: how wide it begins, and from where to where it reaches. */
const BEARD = { half: 0.75, from: 0.75, to: 1.5 }
/** Whatever is above the brows of somebody with a hat belongs to it. */
const BRIM = -0.3
/** Above the eyes hands may lie in hair: so far beside the skull there is none. */
const CROWN = 0.62
/** Where a photo cuts off somebody's side nearer than this, their head ends in a curve. */
const [CUT, TALL] = [1.5, 1.75]

type Wishes = {
  /** From the eyes to the chin, in pixels. */
  length: number
  /** How much of its lean a head loses. */
  upright: number
  /** Long hair is tied back: nothing of it hangs beside the neck. */
  isTied?: boolean
}

/** Somebody's head with their hair, their beard and their hat, and nothing else. */
export async function takeHead(
  photo: Photo,
  face: Face,
  { length, upright, isTied = false }: Wishes,
): Promise<Photo> {
  const { eyes, lean, length: own } = measureFace(face)
  const [reach, side] = [own * REACH, Math.round(length * REACH * 2)]
  const alone = { ...photo, seen: { ...photo.seen, faces: [face] } }
  const part = { x: eyes[0] - reach, y: eyes[1] - reach, width: reach * 2, height: reach * 2 }
  const near = matteEdges(await cropPhoto(alone, part, side, side))
  const [head] = near.seen.faces
  const scale = side / part.width
  const shape = shapeOwn(
    near,
    head,
    {
      x: -part.x * scale,
      y: -part.y * scale,
      width: photo.seen.width * scale,
      height: photo.seen.height * scale,
    },
    isTied,
  )
  const figure = near.seen.figure.map((value, pixel) => value * shape[pixel])
  const { points } = head
  keepPiece(figure, side, points[30])
  const turned = turnPhoto({ ...near, seen: { ...near.seen, figure } }, lean * upright)
  return { ...turned, seen: { ...turned.seen, isCut: true } }
}

/** `whole` is where the photo lies of which this is a part. */
function shapeOwn(photo: Photo, face: Face, whole: Box, isTied: boolean): Float32Array {
  const { raster, seen } = photo
  const { width, height } = seen
  const { eyes, length } = measureFace(face)
  const hair = findHair(photo, face)
  const hat = findHat(photo, face)
  const locks = findLocks(photo, face, hair, STEP)
  const isBearded = hasBeard(photo, face)
  const jaw = face.points.slice(0, 17).map(([x, y]) => hair.place(x, y))
  const [left, right, chin] = [jaw[0][0], jaw[16][0], jaw[8][0]]
  const turn = measureTurn(face)
  const [skull, half] = [(left + right) / 2 - turn * 0.4, Math.max(0.4, (right - left) / 2)]
  const columns = Math.ceil(width / STEP)
  const walls = [whole.x, whole.x + whole.width].map(x => (x - eyes[0]) / length)
  const end = Math.min(LONGEST, (whole.y + whole.height - eyes[1]) / length)
  const coarse = locks.map((lock, cell) => {
    const [x, y] = [(cell % columns) * STEP + STEP / 2, Math.floor(cell / columns) * STEP + STEP / 2]
    const [across, down] = hair.place(x, y)
    const pixel = Math.min(height - 1, y) * width + Math.min(width - 1, x)
    const colour = toColour(raster.data, pixel * 3)
    const dome = Math.hypot(
      (across - skull) / (half + DOME.beside + Math.abs(turn) * 0.2),
      (down + 0.3) / (down < -0.3 ? DOME.above - 0.3 : DOME.below),
    )
    const strand = 0.5 + 0.5 * Math.sin(across * 41 + Math.sin(across * 17) * 3)
    const isAside = down < -0.1 && Math.abs(across - skull) > half + CROWN
    const hanging =
      isAside || isTied
        ? 0
        : lock * rise(end - strand * ENDS * 0.6, end - strand * ENDS * 0.6 - ENDS * 0.4, down)
    const worn = hat && (down < BRIM || (down < 0.2 && hat.isHat(colour))) ? 1 : 0
    const narrow = BEARD.half * (1 - (down - BEARD.from) / (BEARD.to - BEARD.from))
    const isBeard =
      isBearded &&
      down > BEARD.from &&
      Math.abs(across - chin) < narrow &&
      !hair.isBare(colour, 12) &&
      hair.isHairy(colour)
    const room = across < skull ? skull - walls[0] : walls[1] - skull
    const cut = room < CUT ? rise(1.02, 0.96, Math.hypot((across - skull) / room, (down - 0.1) / TALL)) : 1
    return cut * Math.max(rise(1.05, 0.97, dome), hanging, worn, isBeard ? 1 : 0)
  })
  // Scraps go, and gaps between locks close.
  const [near, wide] = [1, 4].map(radius => blurPlane(coarse, columns, radius))
  const even = near.map((value, cell) => Math.max(rise(0.35, 0.65, value), rise(0.5, 0.68, wide[cell])))
  const inner = fillShape(traceFace(face.points), seen, length / 45)
  return resizePlane(even, { width: columns, height: even.length / columns }, { width, height }).map(
    (value, pixel) => Math.max(value, inner[pixel]),
  )
}
