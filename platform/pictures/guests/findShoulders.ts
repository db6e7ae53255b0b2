import { type Colour, toColour } from '../../sight/colourGroups'
import { flood } from '../../sight/pieces'
import { blurPlane } from '../../sight/plane/blurPlane'
import { resizePlane } from '../../sight/plane/resizePlane'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo } from '../../sight/Seen'
import { findBeard } from '../heads/findBeard'
import { findHair, type HairField, readSpot } from '../heads/findHair'
import { findLocks } from '../heads/findLocks'
import { findNeck, type Neck } from '../heads/findNeck'
import { measureFace, measureTurn } from '../heads/measureFace'
import { isAdded } from './addedCloth'

// All heights are in lengths from the eyes to the chin, below the chin.

/** Where new clothes may lie on somebody. */
type Shoulders = {
  cover: Float32Array
  neck: Neck
  chin: number
  length: number
  throat: number
  hair: HairField
  /** Hair that hangs down, in cells of `STEP` pixels. */
  locks: Float32Array
}

/** So many pixels are looked at as one. */
export const STEP = 4
/** Where shoulders begin at the highest, and from where on there is nothing else. */
const [HIGHEST, CHEST] = [-0.12, 0.7]
/** How much higher the collar of a jacket stands that somebody has on. */
const COLLAR = 0.45
const STRAP = 0.12
/** Further from the neck, in halves of its width, what stands so high is a hand. */
const WIDEST = 3
/** How far from a lock the wall may show. */
const BESIDE = 0.2
/** How far a throat is bare at most and at least, and where a collar begins beside it. */
const THROAT = { most: 0.72, least: 0.22, side: 0.12 }
/** How much further the throat reaches on the side to which a head turns. */
const FRONT = 0.4
/** A neck in the shade has another hue than the face; cloth differs by more than this. */
const FAR = 50

/** All of somebody below head and neck, whatever they wear. Beard and hair that hangs down are no shoulders. */
export function findShoulders(photo: Photo, face: Face): Shoulders {
  const { raster, seen } = photo
  const { width, height } = raster
  const { eyes, chin, length } = measureFace(face)
  const turn = measureTurn(face)
  const hair = findHair(photo, face)
  const neck = findNeck(photo, face, hair)
  const pixelAt = (x: number, y: number) =>
    Math.min(height - 1, Math.round(y)) * width + Math.min(width - 1, Math.max(0, Math.round(x)))
  const colourAt = (x: number, y: number) => toColour(raster.data, pixelAt(x, y) * 3)
  const isHairy = (colour: Colour) => hair.isLock(colour) || (!hair.isLikeCloth && hair.isHairy(colour))
  const isOwn = (colour: Colour) => hair.isBare(colour) || isHairy(colour)

  // What is worn in the photo may close higher than a shirt would.
  let throat = THROAT.least
  for (; throat < THROAT.most; throat += 0.04) {
    const y = chin[1] + (throat + 0.04) * length
    const places = Array.from({ length: 9 }, (_, index) => neck.x + (index / 4 - 1) * 0.6 * neck.half)
    if (places.filter(x => isOwn(colourAt(x, y))).length < 5) break
  }

  // Heads may lean to a shoulder.
  const [[left], [right]] = [face.points[0], face.points[16]].map(ear => hair.place(...ear))
  const [middle, jaw] = [(left + right) / 2, (right - left) / 2 + 0.14]
  const isHead = (x: number, y: number) => {
    const [across, down] = hair.place(x, y)
    return Math.hypot((across - middle) / jaw, (down - 0.2) / 0.88) < 1
  }
  const size = { width: Math.ceil(width / STEP), height: Math.ceil(height / STEP) }
  // Under clothes there are clothes, under a lock of hair there may be air.
  const hems = Array.from({ length: size.width }, (_, column) => {
    let y = height - 1
    while (y > 0 && seen.figure[pixelAt(column * STEP, y)] > 0.5) y -= STEP
    return y + STEP
  })
  const locks = findLocks(photo, face, hair, STEP)
  const isBeard = findBeard(photo, face, hair)
  const near = blurPlane(locks, size.width, Math.round((BESIDE * length) / STEP))
  const coarse = new Float32Array(size.width * size.height).map((_, cell) => {
    const [x, y] = [(cell % size.width) * STEP, Math.floor(cell / size.width) * STEP]
    const room = neck.half + ((x - neck.x) * turn > 0 ? Math.abs(turn) * FRONT * length : 0)
    const [aside, below] = [Math.abs(x - neck.x) / room, (y - chin[1]) / length]
    const colour = colourAt(x, y)
    // Beside the neck they reach up to the chin at most, further out raised ones go higher.
    const above = HIGHEST - Math.max(0, aside - 1.8) * 0.4 - below
    if (!seen.figure[pixelAt(x, y)] || above > COLLAR || (above > 0 && aside > WIDEST)) return 0
    if (isBeard?.(x, y, colour)) return 0
    if (below < THROAT.side && (aside < 0.95 || isHead(x, y))) return 0
    const isAir = below < CHEST && y < hems[cell % size.width] && near[cell] > 0.05
    // Straps and seams lie a little higher than the shoulder.
    const isStrap = above < STRAP && aside > 1 && !isOwn(colour)
    const isWorn = hair.isWorn(colour)
    if (above > 0 && !isStrap && !isWorn) return 0
    // Of a blouse with many colours some show only beside a lock.
    if (isAir && !isWorn && !hair.isStrange(colour)) return 0
    if (below > 0 && isAdded(colour)) return 1
    // On a throat, single strands lie beside the locks.
    const isOther = !hair.isBare(colour, FAR) && !isHairy(colour) && near[cell] < 0.25
    const isCloth = aside > 0.95 ? !isOwn(colour) : isOther || isWorn
    const top = aside < 1 ? (throat - THROAT.side) * (1 - aside * aside) : (1 - aside) * 0.25
    const worn = isCloth ? 1 : rise(-0.03, 0.03, below - top - THROAT.side)
    return worn * rise(0.6, 0.4, locks[cell])
  })
  // A lock that hangs on no head was a fold or a shadow.
  const [faceX, faceY] = [eyes[0], eyes[1]].map(place => Math.round(place / STEP))
  const isBare = (cell: number) =>
    coarse[cell] < 0.5 &&
    seen.figure[pixelAt((cell % size.width) * STEP, Math.floor(cell / size.width) * STEP)] > 0.5
  const head = flood([faceY * size.width + faceX], size.width, coarse.length, isBare)
  const start = Math.round(chin[1] / STEP) * size.width
  const whole = coarse.map((value, cell) => (cell > start && isBare(cell) && !head[cell] ? 1 : value))
  const cover = resizePlane(blurPlane(whole, size.width, 1), size, raster)
  // Between thin braids the old clothes show.
  for (let pixel = Math.round(chin[1] + THROAT.side * length) * width; pixel < cover.length; pixel++) {
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    const lock = locks[Math.floor(y / STEP) * size.width + Math.floor(x / STEP)]
    if (cover[pixel] > 0.9 || lock < 0.2 || !hair.isStrange(toColour(raster.data, pixel * 3))) continue
    if (hair.isStrange(readSpot(raster, seen.figure, x, y, 1).colour)) cover[pixel] = 1
  }
  return { cover, neck, chin: chin[1], length, throat, hair, locks }
}
