import { createGrain } from '../../sight/plane/createGrain'
import { rise } from '../../sight/plane/rise'
import type { Ears, Photo, Point, Seen } from '../../sight/Seen'
import { growFur } from './growFur'

const SIDE = 1024
/** The middle of the head in the new picture, and half its width. */
const [MIDDLE, HALF]: [Point, number] = [[SIDE / 2, SIDE * 0.37], SIDE * 0.225]
/** Half the width of such a head in its photo, in parts of what one looks at. */
const WIDE = 0.58
/** So much wider than in the photo: few look straight into it, and then a face is narrow. */
const WIDER = 1.1
/** From here on a face is drawn out to its sides: what stands behind it stays outside. */
const [TRUE, DRAWN] = [0.74, 0.5]
/** How far the ends of hairs reach, in halves of the head's width. */
const FRINGE = 0.024
/** Where in the photo the fur is that ears, cheeks and chest are covered with: on the forehead. */
const FOREHEAD = { aside: 0.5, top: -0.93, bottom: -0.5 }
/** Where the chin is, in halves of the head's width below its middle. */
const CHIN = 1.17

type Shape = (across: number, down: number) => number

/** How far inside a head with these ears a place is, in halves of its width: upright ones, or soft ones that hang down. */
const EARS: Record<Ears, { outer: Shape; inner: Shape }> = {
  upright: {
    outer: (across, down) =>
      insideEar(across, down, [
        [0.16, -0.78],
        [0.86, -1.52],
        [1.1, -0.25],
      ]),
    inner: (across, down) =>
      insideEar(across, down, [
        [0.42, -0.76],
        [0.83, -1.36],
        [0.96, -0.42],
      ]),
  },
  soft: { outer: insideFlap, inner: () => -1 },
  none: { outer: () => -1, inner: () => -1 },
}

/**
 * The photo ends at the ears: the face of the animal becomes a whole head on a chest. Its own fur goes on where the photo
 * doesn't.
 */
export function completeHead({ raster, seen }: Photo, focus: NonNullable<Seen['focus']>): Photo {
  const { width, height } = raster
  const scale = (Math.max(focus.width, focus.height) * WIDE) / HALF
  const [x0, y0] = [focus.x + focus.width / 2, focus.y + focus.height / 2]
  const fringe = createGrain(SIDE, SIDE, 2, 5)
  const data = new Uint8Array(SIDE * SIDE * 3)
  const figure = new Float32Array(SIDE * SIDE)
  const fine = new Float32Array(SIDE * SIDE)
  const { outer, inner } = EARS[focus.ears ?? 'none']
  const find = (across: number, down: number) =>
    (mirror(y0 + down * HALF * scale, height) * width +
      mirror(x0 + ((across * HALF) / WIDER) * scale, width)) *
    3
  const fur = growFur(raster, findForehead(find))
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const [across, down] = [pixel % SIDE, Math.floor(pixel / SIDE)].map(
      (at, axis) => (at - MIDDLE[axis]) / HALF,
    )
    const aside = Math.abs(across)
    const hair = (fringe[pixel] - 0.5) * FRINGE
    const face = insideFace(aside, down) + hair
    const [ear, chest] = [outer(aside, down) + hair, insideChest(aside, down) + hair]
    figure[pixel] = rise(-0.02, 0.02, Math.max(face, ear, chest))
    if (!figure[pixel]) continue
    const far = Math.hypot(across, down)
    const drawn = far > TRUE ? (TRUE + (far - TRUE) * DRAWN) / far : 1
    const part = 1 - ((1 - drawn) * aside) / Math.max(far, 0.01)
    // Cheeks go over into fur, but a chin stands before the chest.
    const isBehind = rise(0.05 + 0.16 * rise(1, 0.6, down), -0.01, face)
    const own = find(across * part, down)
    // Hairs point away from the face, and down the chest and soft ears.
    const isChest = face < 0 && chest > ear
    const isFlap = face < 0 && !isChest && focus.ears === 'soft'
    const grown = !isBehind
      ? undefined
      : isChest || isFlap
        ? fur(across / (0.8 + 0.2 * down), down)
        : fur(Math.atan2(across, -down), far)
    // Heads are round; ears stand behind them, and the chest lies in their shade.
    const edge = 0.3 * rise(0.2, 0, Math.max(ear, chest, face))
    const below = isChest ? 0.5 * rise(-0.34, 0, face) : isFlap ? 0.4 * rise(-0.22, 0, face) : 0
    const shade = 1 - edge - below
    const skin = rise(0.02, -0.02, face) * rise(0, 0.16, inner(aside, down) + hair * 3) * 0.72
    for (let channel = 0; channel < 3; channel++) {
      const bare = raster.data[own + channel]
      const coat = (grown ? bare + (grown[channel] - bare) * isBehind : bare) * shade
      data[pixel * 3 + channel] = Math.max(
        0,
        Math.min(255, coat + (SKIN[channel] * (0.6 + coat / 400) - coat) * skin),
      )
    }
    fine[pixel] = figure[pixel] * 0.7
  }
  const head = { x: MIDDLE[0] - HALF, y: MIDDLE[1] - HALF, width: HALF * 2, height: HALF * (1.1 + CHIN) }
  return {
    raster: { data, width: SIDE, height: SIDE },
    seen: {
      ...seen,
      width: SIDE,
      height: SIDE,
      figure,
      fine,
      faces: [],
      head,
      focus: undefined,
      isCut: true,
    },
  }
}

/** Inside an ear there is more skin than fur. */
const SKIN = [206, 140, 124]

/** The pixels of its fur. */
function findForehead(find: (across: number, down: number) => number): number[] {
  const { aside, top, bottom } = FOREHEAD
  return Array.from({ length: 40 * 40 }, (_, at) => {
    const [column, row] = [at % 40, Math.floor(at / 40)].map(place => place / 39)
    return find((column * 2 - 1) * aside, top + (bottom - top) * row) / 3
  })
}

/** Round above, with cheeks, and narrower at the chin. */
function insideFace(aside: number, down: number): number {
  const wide = 1.09 - 0.28 * Math.min(1.2, Math.max(0, down)) ** 2
  const tall = down < 0 ? 0.97 : CHIN
  return 1 - ((aside / wide) ** 2.3 + (Math.abs(down) / tall) ** 2.3) ** (1 / 2.3)
}

/** A neck that gets wider, down to the edge of the picture. */
const insideChest = (aside: number, down: number) =>
  down < 0.3 ? -1 : 0.84 + 0.5 * rise(0.6, 2.6, down) - aside

const ROUND = 0.035

/** How far inside a triangle with bulging sides. */
function insideEar(aside: number, down: number, [from, tip, to]: Point[]): number {
  const sideOf = ([x1, y1]: Point, [x2, y2]: Point) => {
    const long = Math.hypot(x2 - x1, y2 - y1)
    const [ux, uy] = [(x2 - x1) / long, (y2 - y1) / long]
    const along = ((aside - x1) * ux + (down - y1) * uy) / long
    return (aside - x1) * -uy + (down - y1) * ux + 0.32 * Math.max(0, along * (1 - along)) * long
  }
  const sides = [sideOf(from, tip), sideOf(tip, to), sideOf(to, from) + 0.2]
  // Its tip is round.
  return -ROUND * Math.log(sides.reduce((sum, side) => sum + Math.exp(-side / ROUND), 0))
}

/** Hangs from beside the forehead down to the cheek. */
function insideFlap(aside: number, down: number): number {
  const [x, y] = [aside - 1.06, down - 0.02]
  const [along, beside] = [y * 0.97 + x * 0.24, x * 0.97 - y * 0.24]
  const wide = 0.2 + 0.1 * rise(-0.7, 0.3, along)
  return (1 - Math.hypot(along / 0.8, beside / wide)) * 0.26
}

/** Beyond the edge of a photo one walks back. */
function mirror(at: number, side: number): number {
  const back = at < 0 ? -at : at > side - 1 ? (side - 1) * 2 - at : at
  return Math.round(Math.min(side - 1, Math.max(0, back)))
}
