import { toColour } from '../../sight/colourGroups'
import { fillShape, traceFace } from '../../sight/fillShape'
import { blurPlane } from '../../sight/plane/blurPlane'
import { resizePlane } from '../../sight/plane/resizePlane'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo } from '../../sight/Seen'
import { isAdded } from '../guests/addedCloth'
import { keepPiece } from '../guests/cutHead'
import { findBeard } from '../guests/findBeard'
import { findHat } from '../guests/findHat'
import { findShoulders, STEP } from '../guests/findShoulders'
import { guessHair } from '../guests/guessHair'
import { hasRaisedArms } from '../guests/hasRaisedArms'
import { measureTurn } from '../guests/measureFace'
import { shapeHead } from '../guests/shapeHead'
import type { HairStyle } from '../people/hair'

// All heights are in lengths from the eyes to the chin, below the chin.

/** Brims end above this. */
const BRIM = -0.7
/** Below the ears of somebody with short hair there is only the neck beside a jaw. */
const EAR = -0.42
/** Above it, noses and brows stand out of the outline of a face that looks aside. */
const MOUTH = -0.3
/** Further from the middle of a chin, what is as dark as a beard is a neck in the shade. */
const BEARD = 0.62
const SHORT: HairStyle[] = ['bald', 'short', 'pixie']
/** Where earrings hang: of those and of old clothes nothing is left between locks. */
const LOBE = -0.3
/** How much the hue of a neck may differ from that of the face. */
const SKIN = 15
/** Where the neck ends that is kept: new collars begin higher. */
const THROAT = { soft: 0.45, end: 0.75 }
/** How far skin spreads where the photo doesn't show it. */
const SPREAD = [0.08, 0.4]

/** What of somebody stays in new clothes: the head with all that hangs down from it, and the neck in the collar. */
export function partBust(photo: Photo, face: Face) {
  const { raster, seen } = photo
  const { width } = raster
  const { cover, neck, chin, length, hair, ...found } = findShoulders(photo, face)
  const isBeard = findBeard(photo, face, hair)
  const size = { width: Math.ceil(width / STEP), height: Math.ceil(raster.height / STEP) }
  const strands = resizePlane(found.locks, size, raster)
  // Notches in the outline of a lock are cells that were told wrong.
  const around = blurPlane(strands, width, Math.max(2, Math.round(length * 0.045)))
  const locks = strands.map((value, pixel) => Math.max(value, rise(0.42, 0.6, around[pixel])))
  const jaw = fillShape(traceFace(face.points), raster, length / 40)
  // Sleeves over a head look like a hat. New ones hang down: nothing is left of them.
  const isRaised = hasRaisedArms(photo, face)
  const hat = isRaised ? undefined : findHat(photo, face)
  const head = shapeHead(seen, face, hair, { x: 0, y: 0, width, height: raster.height })
  const isShort = SHORT.includes(guessHair(hair, face))
  // From the side, foreheads and noses stand out of a face's outline.
  const [nearJaw, nearNose] = [0.08, 0.24].map(reach => blurPlane(jaw, width, Math.round(length * reach)))
  const turn = measureTurn(face)
  const stays = new Float32Array(seen.figure.length)
  const throat = new Float32Array(seen.figure.length)
  const bare = new Float32Array(seen.figure.length)
  const old = new Float32Array(seen.figure.length)
  for (let pixel = 0; pixel < stays.length; pixel++) {
    const whole = seen.figure[pixel] * (1 - cover[pixel])
    if (whole < 0.01) continue
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    const [across, down] = hair.place(x, y)
    const own = isRaised
      ? whole *
        rise(1.08, 0.98, Math.hypot(across / (1.1 + 0.5 * rise(0.1, 0.9, down)), Math.min(0, down) / 1.7))
      : whole
    const below = (y - chin) / length
    const colour = toColour(raster.data, pixel * 3)
    if (below > LOBE && jaw[pixel] < 0.5 && (hair.isWorn(colour) || hair.isStrange(colour))) old[pixel] = 1
    // Old clothes show between locks and beside the neck.
    if (isAdded(colour) || (Math.max(jaw[pixel], locks[pixel]) < 0.5 && below > EAR && hair.isWorn(colour)))
      continue
    // Hats stand out of a head; hands and sleeves beside it are no hats.
    const isOther = below < BRIM && hat?.isHat(colour) ? 1 : 0
    const hangs = Math.max(
      isShort && !(isBeard && Math.abs(across) < BEARD) ? 0 : locks[pixel],
      isOther,
      below > 0 && Math.abs(across) < BEARD && isBeard?.(x, y, colour) ? 1 : 0,
    )
    const near = Math.max(
      nearJaw[pixel],
      (x - face.points[27][0]) * turn > 0 ? nearNose[pixel] * rise(MOUTH, MOUTH - 0.15, below) : 0,
    )
    const isFace = Math.max(jaw[pixel], rise(0.02, 0.2, near) * rise(0.08, 0, below))
    const isHead = head[pixel] * (isShort ? rise(EAR + 0.15, EAR, below) : rise(0.3, 0.1, below))
    stays[pixel] = own * Math.max(isFace, isHead, hangs)
    const aside = Math.abs(x - neck.x) / neck.half
    // From the side a neck is wider, and goes up behind the ear.
    const wide = 1.1 + 1.1 * rise(0.1, -0.1, below)
    if (hair.isBare(colour, SKIN)) bare[pixel] = 1
    throat[pixel] = own * rise(wide + 0.2, wide, aside) * rise(THROAT.end, THROAT.soft, below)
  }
  // All of this was told in cells: between them runs a smooth line.
  const radius = Math.max(1, Math.round(length * 0.025))
  const [told, all] = [stays, seen.figure].map(plane =>
    blurPlane(blurPlane(plane, width, radius), width, radius),
  )
  const gaps = blurPlane(old, width, Math.max(1, Math.round(length * 0.022)))
  const front = seen.figure.map(
    (value, pixel) =>
      value * rise(0.38, 0.62, told[pixel] / (all[pixel] + 1e-3)) * rise(0.8, 0.6, gaps[pixel]),
  )
  // A few pixels of another hue are shadows and moles, not the old collar.
  const skin = blurPlane(bare, width, Math.max(1, Math.round(length * 0.06)))
  for (let pixel = 0; pixel < throat.length; pixel++)
    throat[pixel] *= (1 - front[pixel]) * rise(0.62, 0.95, skin[pixel])
  keepPiece(front, width, face.points[30])
  const soft = Math.max(1, Math.round(length / 60))
  const drop = Math.round(length * 0.05)
  const near = blurPlane(front, width, Math.round(length * 0.07))
  return {
    neck,
    chin,
    length,
    front,
    throat: blurPlane(throat, width, soft),
    /** What hangs over clothes throws a shadow on them. */
    shadow: near.map((_, pixel) => near[Math.max(0, pixel - drop * width - drop)]),
    skinAt: spreadSkin(photo, throat, length, readSkin(photo, jaw, bare)),
  }
}

/** The colours of a neck, and further away those that it would have there. */
function spreadSkin({ raster }: Photo, throat: Float32Array, length: number, usual: number[]) {
  const { data, width, height } = raster
  const [columns, rows] = [Math.ceil(width / STEP), Math.ceil(height / STEP)]
  const weights = new Float32Array(columns * rows)
  const sums = [0, 1, 2].map(() => new Float32Array(columns * rows))
  for (let cell = 0; cell < weights.length; cell++) {
    const pixel = Math.floor(cell / columns) * STEP * width + (cell % columns) * STEP
    const weight = throat[pixel] > 0.7 ? 1 : 0
    weights[cell] = weight
    for (let channel = 0; channel < 3; channel++) sums[channel][cell] = data[pixel * 3 + channel] * weight
  }
  const layers = SPREAD.map(reach => {
    const radius = Math.max(1, Math.round((reach * length) / STEP))
    return [weights, ...sums].map(plane => blurPlane(blurPlane(plane, columns, radius), columns, radius))
  })
  const colours = new Float32Array(columns * rows * 3)
  for (let cell = 0; cell < weights.length; cell++)
    for (let channel = 0; channel < 3; channel++) {
      let [value, left] = [0, 1]
      for (const layer of layers) {
        const share = left * rise(0, 0.08, layer[0][cell])
        if (layer[0][cell] > 1e-4) value += (share * layer[channel + 1][cell]) / layer[0][cell]
        left -= layer[0][cell] > 1e-4 ? share : 0
      }
      colours[cell * 3 + channel] = value + left * usual[channel]
    }
  const clampTo = (place: number, size: number) => Math.min(size - 1, Math.max(0, Math.floor(place / STEP)))
  return (x: number, y: number) => {
    const at = (clampTo(y, rows) * columns + clampTo(x, columns)) * 3
    return colours.subarray(at, at + 3)
  }
}

/** Where nothing of a neck shows, it is like the face in the shade of the chin. Coloured lamps count little. */
function readSkin({ raster }: Photo, jaw: Float32Array, bare: Float32Array): number[] {
  const sums = [0, 0, 0]
  let count = 1e-3
  for (let pixel = 0; pixel < jaw.length; pixel += 3) {
    if (jaw[pixel] < 0.9 || !bare[pixel]) continue
    const [red, green, blue] = raster.data.subarray(pixel * 3, pixel * 3 + 3)
    const weight = Math.max(0, red - blue) * red * (green > blue ? 1 : 0.05)
    count += weight
    for (const [channel, value] of [red, green, blue].entries()) sums[channel] += value * weight
  }
  return sums.map((sum, channel) => (sum / count) * [0.99, 0.97, 0.96][channel])
}
