import { collectGroups, nearest, toColour } from '../../sight/colourGroups'
import { flood } from '../../sight/pieces'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo, Point } from '../../sight/Seen'
import { isAdded } from '../guests/addedCloth'
import { lightnessOf } from '../kit/colours'
import type { HairField } from './findHair'
import { measureFace, measureTurn, TURNED } from './measureFace'

/** So far below the eyes hair is what `HairField` says, in lengths from there to the chin. */
const CERTAIN = 1.1
const GROUPS = 10
/** How much nearer to one than to the other a colour must be to leave no doubt. */
const CLEAR = 14
/** So far from all colours of the hair something else begins. */
const STRANGE = 26
/** Each time it is known better which colours the locks have, and which the clothes. */
const LOOKS = 3
const ROUNDS = 4
/** How far a lock says what lies beside it, in lengths from the eyes to the chin, and how much that counts. */
const NEAR = 0.07
const SAY = 2.8
/** So little hair nearby is enough for a lock to hang on. */
const THREAD = 0.03
/** Where a cheek ends, in lengths from the eyes to the chin. */
const CHEEK = 1

/** How much of each cell of `step` pixels is hair that hangs down. Strands in the sun are like skin, but lie amid others. */
export function findLocks(photo: Photo, face: Face, hair: HairField, step: number): Float32Array {
  const { width, colours, figure, middles, frizz } = cutCells(photo, step)
  const length = measureFace(face).length / step
  const places = middles.map(middle => hair.place(...middle))
  const found = places.map(place => hair.at(...place))
  const radius = Math.max(1, Math.round(NEAR * length))
  const collect = (isIn: (cell: number) => boolean) =>
    collectGroups(
      colours.filter((colour, cell) => figure[cell] > 0.9 && !isAdded(colour) && isIn(cell)),
      GROUPS,
    )
  const isCertain = (cell: number) => places[cell][1] < CERTAIN
  const jaw = face.points.slice(0, 17).map(([x, y]) => hair.place(x, y)[0])
  const [middle, half] = [(jaw[0] + jaw[16]) / 2, Math.min(0.5, (jaw[16] - jaw[0]) / 2)]
  const isFace = (cell: number) =>
    Math.hypot((places[cell][0] - middle) / half, (places[cell][1] - 0.4) / 0.6) < 1
  // Between two locks beside a neck there is skin.
  const isBeside = ([x, y]: Point) => Math.abs(x - middle) > half * (y < 0.7 ? 1 : 1.1) && y > 0
  // Under the chin skin is as dark as hair.
  const isNeck = (cell: number) => {
    const [x, y] = places[cell]
    return Math.abs(x - middle) < 0.5 && y > 0.9 && y < 1.7 && hair.isBare(colours[cell], 14)
  }
  const signsOf = colours.map((_, cell) => {
    if (isFace(cell)) return -2
    const sure = rise(CERTAIN + 0.5, CERTAIN - 0.2, places[cell][1])
    return isNeck(cell) ? -0.8 : found[cell] * sure
  })
  let locks = Float32Array.from(colours, (colour, cell) =>
    isCertain(cell) ? found[cell] : Math.max(found[cell], hair.isLock(colour) ? 0.5 : 0),
  )
  const isStrange = new Uint8Array(colours.length)
  for (let look = 0; look < LOOKS; look++) {
    const own = collect(cell => locks[cell] > 0.8 && (look > 0 || isCertain(cell)))
    if (!own.length) return new Float32Array(colours.length)
    const others = collect(cell => locks[cell] < 0.1 && (!isCertain(cell) || isFace(cell)))
    const signs = colours.map((colour, cell) => {
      const away = nearest(colour, own)
      isStrange[cell] = isFace(cell) || away > STRANGE ? 1 : 0
      const sign = (nearest(colour, others) - away) / CLEAR
      if (isAdded(colour)) return -3
      // No lock has a colour that is nowhere else in the hair.
      return Math.max(-1, Math.min(1, sign)) + signsOf[cell] - 1.5 * rise(STRANGE, STRANGE * 1.6, away)
    })
    for (let round = 0; round < ROUNDS; round++) {
      const near = blurPlane(locks, width, radius)
      locks = locks.map((_, cell) => figure[cell] * rise(-1, 1, signs[cell] + (near[cell] - 0.5) * SAY))
    }
  }
  // Shoulders and hands in the sun are as fair as hair, but smooth.
  const known = frizz.filter((_, cell) => found[cell] > 0.9 && isCertain(cell)).toSorted()
  const usual = known[known.length >> 1] ?? 0
  const bright = lightnessOf(face.skin) * BRIGHT
  locks = locks.map((value, cell) =>
    value && colours[cell][0] > bright && hair.isBare(colours[cell], SUNNY)
      ? value * rise(SMOOTH * usual, SMOOTH * 1.7 * usual, frizz[cell])
      : value,
  )
  // Where hair is as fair as skin, nobody tells its ends from hands and shoulders.
  const isFair = (cell: number) => {
    const [light, ...hue] = colours[cell]
    return light > bright && (Math.hypot(...hue) < FAIR.white || hair.isBare(colours[cell], FAIR.hue))
  }
  const certain = Array.from(found.keys()).filter(cell => found[cell] > 0.9 && isCertain(cell))
  if (Math.abs(measureTurn(face)) < TURNED && certain.filter(isFair).length > certain.length * FAIR.share)
    locks = locks.map((value, cell) => {
      const [x, y] = places[cell]
      return value * rise(FAIR.below, FAIR.below - 0.1, y + Math.max(0, Math.abs(x - middle) - FAIR.beside))
    })
  // A bright strand that others surround is no gap.
  const around = blurPlane(locks, width, radius)
  locks = locks.map((value, cell) =>
    isStrange[cell] ? value : Math.max(value, rise(0.5, 0.7, around[cell])),
  )
  bridgeLocks(locks, width, Math.round(BRIDGE * length), cell => figure[cell] > 0.5 && isBeside(places[cell]))
  // What hangs on no head is a sleeve in the shade. Beside a cheek a braid is so thin that it seems to end.
  const near = blurPlane(locks, width, radius)
  const starts = Array.from(found.keys()).filter(cell => found[cell] > 0.8 && isCertain(cell))
  const isKept = flood(
    starts,
    width,
    locks.length,
    cell => locks[cell] > 0.3 || (places[cell][1] < CHEEK && near[cell] > THREAD),
  )
  const isOnSkin = (cell: number) => places[cell]?.[1] > CHEEK && hair.isBare(colours[cell])
  const isStrap = findStraps(locks, width, Math.round(STRAP * length), isOnSkin)
  return locks.map((value, cell) => (isKept[cell] && !isStrap(cell) ? value : 0))
}

/** How much less frizzy than most of the hair skin is, how far its hue may be from that of the face, and how dark it is. */
const [SMOOTH, SUNNY, BRIGHT] = [0.2, 26, 0.7]
/** How much hair must be like skin or white to end early: so far below the eyes, and higher up further aside. */
const FAIR = { hue: 21, white: 14, share: 0.3, below: 1.6, beside: 0.75 }
/** How wide a place must be to tell, in cells. */
const PATCH = 3

/** How far apart two parts of a lock may be, in lengths from the eyes to the chin. */
const BRIDGE = 0.55

/** What has hair above and below it is hair, in whatever light. */
function bridgeLocks(locks: Float32Array, width: number, most: number, isIn: (cell: number) => boolean) {
  for (let x = 0; x < width; x++) {
    let last = -1
    for (let cell = x; cell < locks.length; cell += width) {
      if (locks[cell] < 0.5) continue
      const isNear = last >= 0 && cell - last <= most * width
      for (let between = last + width; isNear && between < cell; between += width)
        if (isIn(between)) locks[between] = Math.max(locks[between], 0.9)
      last = cell
    }
  }
}

/** How wide a dark strap may be, in lengths from the eyes to the chin. */
const STRAP = 0.22

/** What is narrow and has skin on both sides is a strap on a shoulder, or a strand that nobody misses. */
function findStraps(locks: Float32Array, width: number, most: number, isSkin: (cell: number) => boolean) {
  const measure = (cell: number, step: number) => {
    let far = 1
    while (far <= most && locks[cell + step * far] > 0.3) far++
    // Its edge is neither the one nor the other.
    const beside = cell + step * (far + 1)
    return { far: locks[beside] < 0.3 ? far : Infinity, isSkin: isSkin(beside) }
  }
  return (cell: number) =>
    locks[cell] > 0 &&
    [1, width, width + 1, width - 1].some(step => {
      const [before, after] = [measure(cell, -step), measure(cell, step)]
      return before.far + after.far <= most && before.isSkin && after.isSkin
    })
}

/** The photo in cells of `step` pixels: the mean colour of each, how much of it are people, where its
 * middle lies, and how uneven it is. */
function cutCells({ raster, seen }: Photo, step: number) {
  const { data, width, height } = raster
  const [columns, rows] = [Math.ceil(width / step), Math.ceil(height / step)]
  const figure = new Float32Array(columns * rows)
  const middles: Point[] = []
  const uneven = new Float32Array(columns * rows)
  const colours = Array.from(figure, (_, cell) => {
    const [left, top] = [(cell % columns) * step, Math.floor(cell / columns) * step]
    middles.push([left + step / 2, top + step / 2])
    const sums = [0, 0, 0]
    let pixels = 0
    for (let y = top; y < Math.min(height, top + step); y++)
      for (let x = left; x < Math.min(width, left + step); x++, pixels++) {
        const pixel = y * width + x
        figure[cell] += seen.figure[pixel]
        const [before, own, after] = [-2, 0, 2].map(away => data[(pixel + away) * 3 + 1] ?? 0)
        uneven[cell] += Math.abs(own - (before + after) / 2)
        for (let channel = 0; channel < 3; channel++) sums[channel] += data[pixel * 3 + channel]
      }
    figure[cell] /= pixels
    uneven[cell] /= sums[1] + pixels * 12
    return toColour(
      sums.map(sum => sum / pixels),
      0,
    )
  })
  return { width: columns, colours, figure, middles, frizz: blurPlane(uneven, columns, PATCH) }
}
