import { toColour } from '../../sight/colourGroups'
import { fillShape, traceFace } from '../../sight/fillShape'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo, Seen } from '../../sight/Seen'
import { keepPiece } from '../heads/cutHead'
import { findHair, type HairField } from '../heads/findHair'
import { measureFace, measureTurn, TURNED } from '../heads/measureFace'
import { hasBeard } from '../heads/readFace'

// All in lengths from the eyes to the chin.

/** Ears end here, below the eyes; the hair on the neck of somebody who looks aside a little lower. */
const [EARS, NAPE, SOFT] = [0.42, 0.2, 0.14]
/** How much higher it ends the further back it is. */
const ROUND = 1.6
/** How far beside the middle of a neck its skin lies, and how much of a place must be hair to stay. */
const [ASIDE, HAIR] = [0.62, 0.4]
/** So near to that middle no hair hangs before the throat of somebody who looks at us. */
const THROAT = 0.44
/** How far the hue of a neck may be from that of the face. Fair hair that falls before it is further. */
const [HUE, FAIR] = [21, 10]
/** What is hair to this extent is no skin. */
const STRANDS = 0.6
/** Half the width of a beard. */
const BEARD = 0.45
/** How softly a jaw meets the neck, and how wide scraps are that go with it. */
const [JAW, SCRAP] = [0.022, 0.035]
/** Beside the jaw of somebody with short hair hardly anything is left, in squares of such lengths. */
const [BESIDE, JAWS, LOCKS] = [0.5, 0.62, 0.045]

type Place = { hair: HairField; neck: number; length: number }

/**
 * A head down to its jaw, with hair and beard, where `strands` are: the skin below it belongs to a neck that stays
 * behind, as collars do.
 */
export function dropNeck({ raster, seen }: Photo, neck: number, strands: Float32Array): Photo {
  const [face] = seen.faces
  const { width } = seen
  const { length } = measureFace(face)
  const hair = findHair({ raster, seen }, face)
  const isBearded = hasBeard({ raster, seen }, face)
  const turn = measureTurn(face)
  const [throat, hue] = Math.abs(turn) < TURNED ? [THROAT, HUE] : [0, FAIR]
  const inner = fillShape(traceFace(face.points), seen, length * JAW)
  const isShort = measureLocks(seen, inner, { hair, neck, length }) < LOCKS * length ** 2
  const below = seen.figure.map((value, pixel) => {
    if (!value) return 0
    const column = pixel % width
    const [x, y] = hair.place(column, Math.floor(pixel / width))
    if (y < EARS) return 0
    if (isShort && !(isBearded && Math.abs(x) < BEARD)) {
      const behind = Math.max(0, -turn * Math.sign(x))
      const lowest = EARS + behind * (NAPE - ROUND * Math.max(0, Math.abs(x) - 0.85))
      return rise(lowest, lowest + SOFT, y)
    }
    const aside = Math.abs(column - neck) / length
    if (strands[pixel] > STRANDS || aside > ASIDE || (aside > throat && hair.at(x, y) > HAIR)) return 0
    return hair.isBare(toColour(raster.data, pixel * 3), hue) ? rise(EARS, EARS + SOFT, y) : 0
  })
  const [bare, near] = [below.map((value, pixel) => value * seen.figure[pixel]), seen.figure].map(plane =>
    blurPlane(plane, width, Math.round(length * SCRAP)),
  )
  const figure = seen.figure.map((value, pixel) => {
    if (!value) return 0
    // Beside a short cut that is the shade of a jaw, or a collar.
    const strand = isShort && below[pixel] ? 0 : rise(0.35, STRANDS, strands[pixel])
    // Behind a jaw that is seen from the side the skin of the photo goes over into the new neck.
    const rest =
      isShort && Math.abs(turn) > TURNED ? 1 - below[pixel] : rise(0.6, 0.35, bare[pixel] / near[pixel])
    return value * Math.max(inner[pixel], strand, rest)
  })
  keepPiece(figure, width, face.points[30])
  return { raster, seen: { ...seen, figure } }
}

/** How much hangs beside jaw and neck, in pixels. */
function measureLocks({ figure, width }: Seen, inner: Float32Array, { hair, neck, length }: Place): number {
  return figure.reduce((sum, value, pixel) => {
    const column = pixel % width
    if (value < 0.5 || inner[pixel] > 0.1 || Math.abs(column - neck) < BESIDE * length) return sum
    const [, y] = hair.place(column, Math.floor(pixel / width))
    return y > JAWS && y < 1 + JAWS ? sum + 1 : sum
  }, 0)
}
