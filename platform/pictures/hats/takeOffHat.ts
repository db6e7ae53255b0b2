import { toColour } from '../../sight/colourGroups'
import { BROWS, fillShape, traceFace } from '../../sight/fillShape'
import { fillHoles } from '../../sight/pieces'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo } from '../../sight/Seen'
import { measureFace, measureTurn } from '../heads/measureFace'
import type { Ring } from '../surfaces/lathe'
import type { Pose } from '../surfaces/Pose'
import { findCap } from './findCap'
import { findLine } from './findLine'

/** How light hair is in the shade of a hat. */
const HIDDEN_HAIR = 20
/** How far below a new hat an old one shows, in millimetres; and a cap that may as well be hair, or a shirt further down. */
const [OLD_HAT, CAP] = [132, 50]
/** So much further in it goes close to the new one. */
const CLOSE = 13
/** Marks and folds as small as this belong to the old hat around them. */
const FOLD = 8
/** How much narrower a head gets below a brim. */
const ROUND = 0.25

type OldHat = { near: ArrayLike<number>; hair: number; isBrim: boolean; below: number }

/** What is left of an old hat below a new one becomes hair, or goes. */
export function takeOffHat(
  photo: Photo,
  old: OldHat,
  { pose, ring, own }: { pose: Pose; ring: Ring; own?: ArrayLike<number> },
): Photo {
  const { raster, seen } = photo
  const figure = Float32Array.from(seen.figure)
  const data = Uint8Array.from(raster.data)
  const { lineAt, toLevel, sides } = findLine(pose, ring)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    if (!figure[pixel] || !old.near[pixel]) continue
    const [level, height] = toLevel(pixel % seen.width, Math.floor(pixel / seen.width))
    const above = height - lineAt(level)
    if (above < -old.below) continue
    const share = own?.[pixel] ?? 1
    // Heads are round below a brim, too.
    const beyond = old.isBrim ? Infinity : Math.max(sides[0] - level, level - sides[1]) - above * ROUND
    // Right below the new one no hair hides what is left of it.
    const close = CLOSE * rise(-45, -20, above)
    figure[pixel] *= 1 - rise(0.03, 0.15, old.near[pixel]) * share * rise(3, 12, beyond + close)
    const worn = rise(0.2, 0.4, old.near[pixel]) * share
    for (let channel = 0; channel < 3; channel++)
      data[pixel * 3 + channel] += (old.hair - data[pixel * 3 + channel]) * worn
  }
  // Dark hair may be taken for a hat: no holes come of that.
  const whole = fillHoles(figure, seen.width)
  const kept = figure.map((value, pixel) => (whole[pixel] > value ? seen.figure[pixel] : value))
  return { ...photo, raster: { ...raster, data }, seen: { ...seen, figure: kept } }
}

/** Where somebody's own hat is, and how light the hair under it. */
export function findOldHat(photo: Photo, face: Face, { scale }: Pose): OldHat | undefined {
  const { raster, seen } = photo
  const hat = findCap(photo, face)
  if (!hat) return findBrim(photo, face)
  const skin = fillShape(traceFace(face.points, BROWS), raster)
  const isHat = seen.figure.map((value, pixel) =>
    value > 0.05 && !skin[pixel] && hat.isHat(toColour(raster.data, pixel * 3)) ? 1 : 0,
  )
  const around = blurPlane(isHat, seen.width, Math.max(1, Math.round(FOLD * scale)))
  return {
    near: around.map((value, pixel) => (skin[pixel] ? 0 : value)),
    hair: hat.hair[0] * 0.7,
    isBrim: false,
    below: hat.isDoubtful ? CAP : OLD_HAT,
  }
}

/** Before the face of somebody who looks aside: in lengths from the eyes to the chin, how far a brim reaches, and its height. */
const BRIM = {
  turned: 0.25,
  aside: [0.3, 0.4, 0.5],
  eyes: [-0.3, -0.15, 0],
  mouth: [0.7, 0.8, 0.9],
  gap: 0.05,
  forehead: 0.35,
  recedes: 0.45,
}

/** Of a wide hat in the colour of the hair, what stands out before a face that looks aside. Hair would hang down there. */
function findBrim({ seen }: Photo, face: Face): OldHat | undefined {
  const { width, height, figure } = seen
  const turn = measureTurn(face)
  const { eyes, chin, length } = measureFace(face)
  const side = Math.sign(turn)
  const edge = Math.max(...face.points.map(([x]) => x * side)) * side
  const share = (rows: number[]) => {
    const places = rows.flatMap(down =>
      BRIM.aside.map(aside => [edge + side * aside * length, eyes[1] + down * length]),
    )
    const isIn = ([x, y]: number[]) =>
      x >= 0 && y >= 0 && x < width && y < height && figure[Math.round(y) * width + Math.round(x)] > 0.5
    return places.filter(isIn).length / places.length
  }
  if (Math.abs(turn) < BRIM.turned || share(BRIM.eyes) < 0.8 || share(BRIM.mouth) > 0.2) return undefined
  const shape = fillShape(traceFace(face.points), seen)
  const near = new Float32Array(figure.length)
  let last = edge
  for (let y = Math.min(height - 1, Math.floor(chin[1])); y >= 0; y--) {
    const row = shape.subarray(y * width, (y + 1) * width)
    const end = side < 0 ? row.indexOf(1) : row.lastIndexOf(1)
    // Above the forehead there is no outline to follow.
    if (end >= 0 && y > eyes[1] - length * BRIM.forehead) last = end
    else last -= side * BRIM.recedes
    for (let x = 0; x < width; x++) near[y * width + x] = rise(0, BRIM.gap, ((x - last) * side) / length)
  }
  return { near, hair: HIDDEN_HAIR, isBrim: true, below: OLD_HAT }
}
