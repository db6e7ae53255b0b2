import { toColour } from '../../sight/colourGroups'
import { fillShape, traceFace } from '../../sight/fillShape'
import { blurPlane } from '../../sight/plane/blurPlane'
import { resizePlane } from '../../sight/plane/resizePlane'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo } from '../../sight/Seen'
import { keepPiece } from '../guests/cutHead'
import { findBeard } from '../guests/findBeard'
import { findHat } from '../guests/findHat'
import { findShoulders, STEP } from '../guests/findShoulders'
import { measureFace } from '../guests/measureFace'
import { shapeHead } from '../guests/shapeHead'

// All heights are in lengths from the eyes to the chin, below the chin.

/** Brims end above this. */
const BRIM = -0.7
/** How much the hue of a neck may differ from that of the face. */
const SKIN = 15
/** Where the neck ends that is kept: new collars begin higher. */
const THROAT = { soft: 0.45, end: 0.75 }
/** How far skin spreads where the photo doesn't show it. */
const SPREAD = [0.08, 0.3, 1.2]

/** What of somebody stays in new clothes: the head with all that hangs down from it, and the neck in the collar. */
export function partBust(photo: Photo, face: Face) {
  const { raster, seen } = photo
  const { width } = raster
  const { cover, neck, chin, length, hair, ...found } = findShoulders(photo, face)
  const isBeard = findBeard(photo, face, hair)
  const size = { width: Math.ceil(width / STEP), height: Math.ceil(raster.height / STEP) }
  const locks = resizePlane(found.locks, size, raster)
  const jaw = fillShape(traceFace(face.points), raster, length / 40)
  const nearFace = blurPlane(jaw, width, Math.round(length * 0.1))
  // Sleeves over a head look like a hat.
  const hat = hasRaisedArms(photo, face) ? undefined : findHat(photo, face)
  const head = shapeHead(seen, face, hair, { x: 0, y: 0, width, height: raster.height })
  const front = new Float32Array(seen.figure.length)
  const throat = new Float32Array(seen.figure.length)
  const bare = new Float32Array(seen.figure.length)
  for (let pixel = 0; pixel < front.length; pixel++) {
    const own = seen.figure[pixel] * (1 - cover[pixel])
    if (own < 0.01) continue
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    const below = (y - chin) / length
    const colour = toColour(raster.data, pixel * 3)
    // Hats stand out of a head; hands and sleeves beside it are no hats.
    const isOther = below < BRIM && hat?.isHat(colour) ? 1 : 0
    const hangs = Math.max(locks[pixel], isOther, below > 0 && isBeard(x, y, colour) ? 1 : 0)
    // Noses and chins stand out of the outline that a face has from the front.
    const isFace = Math.max(jaw[pixel], rise(0.02, 0.2, nearFace[pixel]) * rise(0.08, 0, below))
    front[pixel] = own * Math.max(isFace, head[pixel] * rise(0.3, 0.1, below), hangs)
    const aside = Math.abs(x - neck.x) / neck.half
    if (hair.isBare(colour, SKIN) && below > -0.6) bare[pixel] = 1
    throat[pixel] = own * (1 - front[pixel]) * rise(1.3, 1.1, aside) * rise(THROAT.end, THROAT.soft, below)
  }
  // A few pixels of another hue are shadows and moles, not the old collar.
  const skin = blurPlane(bare, width, Math.max(1, Math.round(length * 0.05)))
  for (let pixel = 0; pixel < throat.length; pixel++) throat[pixel] *= rise(0.45, 0.75, skin[pixel])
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

/** Where nothing of a neck shows, it is like the face in the shade of the chin. */
function readSkin({ raster }: Photo, jaw: Float32Array, bare: Float32Array): number[] {
  const sums = [0, 0, 0]
  let count = 1
  for (let pixel = 0; pixel < jaw.length; pixel += 3) {
    if (jaw[pixel] < 0.9 || !bare[pixel]) continue
    count++
    for (let channel = 0; channel < 3; channel++) sums[channel] += raster.data[pixel * 3 + channel]
  }
  return sums.map((sum, channel) => (sum / count) * [0.88, 0.85, 0.83][channel])
}

/** Where elbows are beside a head: in lengths from the eyes to the chin, aside and above the chin. */
const ELBOW = { aside: 2.2, heights: [1.9, 1.5, 1.1, 0.7, 0.3] }

function hasRaisedArms({ seen: { width, height, figure } }: Photo, face: Face): boolean {
  const { eyes, chin } = measureFace(face)
  const length = Math.hypot(chin[0] - eyes[0], chin[1] - eyes[1])
  return [-1, 1].some(side =>
    ELBOW.heights.some(up => {
      const [x, y] = [eyes[0] + side * ELBOW.aside * length, chin[1] - up * length].map(Math.round)
      return x >= 0 && y >= 0 && x < width && y < height && figure[y * width + x] > 0.5
    }),
  )
}
