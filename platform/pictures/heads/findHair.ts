import { type Colour, collectGroups, distance, nearest, toColour, toHex } from '../../sight/colourGroups'
import type { Face, Photo, Point } from '../../sight/Seen'
import { isAdded } from '../guests/addedCloth'
import type { Raster } from '../kit/Raster'
import { measureFace, measureTurn } from './measureFace'

/** Cells for the length from the eyes to the chin, and how far the field reaches around the eyes, in such lengths. */
const FINE = 14
const REACH = { side: 2.2, top: 2, bottom: 3.4 }
const COLUMNS = Math.round(REACH.side * 2 * FINE) + 1
const ROWS = Math.round((REACH.top + REACH.bottom) * FINE) + 1

const LEAST_SEEN = 6
const LEAST_CLOTH = 0.3
/** No skin is that much darker than the same cheeks in the sun. */
const LEAST_LIGHT = 0.42
const DARK = 80
/** Brown and golden hair has strands in the sun that are this light, and warm; on black hair they are grey. */
const [SUNLIT, WARM] = [92, 24]
const ALIKE = 22
const BRAID = 16
/** No hair beside the cheeks is that near to the colours of a hat. */
const BRIM = 30
/** So much of a chest must be unlike the hair for the rest to be locks that hang over it. */
const LEAST_OTHERS = 0.35
const FAR = 200
const STRANGE = 45
/** So many cells beside the jaw are hair if it is long, and so many show what somebody wears. */
const [LEAST_LOCKS, LEAST_CHEST] = [9, 12]

/** What lies around a face, upright, in lengths from the eyes to the chin: x to the side, y down from the eyes. */
export type HairField = {
  /** How much of a place is hair, 0 to 1. */
  at: (x: number, y: number) => number
  /** Whether the photo shows the place. */
  isSeen: (x: number, y: number) => boolean
  /** The cloth that covers most of an area, in six hex digits. */
  readCloth: (isIn: (x: number, y: number) => boolean) => string | undefined
  /** Whether a colour is that of their skin, in the sun or in the shade; hues may differ by `most`. */
  isBare: (colour: Colour, most?: number) => boolean
  /** Whether a colour is likelier in their hair than in their clothes. */
  isHairy: (colour: Colour) => boolean
  /** From a pixel of the photo to a place in the field. */
  place: (x: number, y: number) => Point
  /** Whether a colour is that of locks which hang down beside the jaw. Short hair has none. */
  isLock: (colour: Colour) => boolean
  /** Whether a colour is one of their clothes, and neither of their hair nor of the wall. */
  isWorn: (colour: Colour) => boolean
  /** Whether a colour is neither that of the wall nor of skin or hair. */
  isStrange: (colour: Colour) => boolean
  /** Hair can't be told from the clothes below it. */
  isLikeCloth: boolean
  /** Six hex digits, or nothing if there is no hair. */
  colour?: string
}

/**
 * Finds somebody's hair: what has the colours of the crown, hangs together with it and is neither skin nor cloth. Under a
 * hat it shows beside the cheeks alone.
 */
export function findHair({ raster, seen }: Photo, face: Face, hat?: { isDoubtful: boolean }): HairField {
  const hasHat = Boolean(hat)
  const { eyes, chin, length: measured } = measureFace(face)
  const length = Math.max(4, measured)
  const [ux, uy] = [(chin[0] - eyes[0]) / length, (chin[1] - eyes[1]) / length]
  const place = (x: number, y: number): Point => {
    const [dx, dy] = [(x - eyes[0]) / length, (y - eyes[1]) / length]
    return [dx * uy - dy * ux, dx * ux + dy * uy]
  }
  const cells = Array.from({ length: COLUMNS * ROWS }, (_, cell) => {
    const x = (cell % COLUMNS) / FINE - REACH.side
    const y = Math.floor(cell / COLUMNS) / FINE - REACH.top
    const [px, py] = [eyes[0] + (x * uy + y * ux) * length, eyes[1] + (y * uy - x * ux) * length]
    return { x, y, ...readSpot(raster, seen.figure, px, py, Math.max(1, length / FINE / 3)) }
  })
  const outline = face.points.slice(0, 17).map(([x, y]) => place(x, y))
  const [left, right] = [outline[0][0], outline[16][0]]
  const collect = (isIn: (cell: (typeof cells)[number]) => boolean) =>
    cells.filter(cell => cell.isSeen && isIn(cell)).map(cell => cell.colour)
  const [middle, half] = [(left + right) / 2, Math.max(0.3, (right - left) / 2)]
  const cheeks = collectGroups(
    collect(({ x, y }) => Math.abs(x - middle) < half * 0.66 && y > 0.1 && y < 0.44),
    3,
  )
  // Dark glasses reach far down.
  const brightest = Math.max(...cheeks.map(([light]) => light))
  const skin = cheeks.filter(([light]) => light > brightest * LEAST_LIGHT)
  const isSkin = (colour: Colour) => nearest(colour, skin) < 20
  /** Shoulders may lie in another light than the face. */
  const isBare = ([light, ...hue]: Colour, most = 21) =>
    skin.some(other => {
      const scale = light / Math.max(20, other[0])
      return (
        scale > 0.45 && scale < 1.5 && Math.hypot(hue[0] - other[1] * scale, hue[1] - other[2] * scale) < most
      )
    })
  const crown = collect(
    ({ x, y, figure }) => figure > 0.8 && Math.abs(x - middle) < half * 0.95 && y < -0.66 && y > -1.5,
  )
  // Where the photo ends above the forehead, hair beside the cheeks tells as much.
  const beside = collect(
    ({ x, y, figure }) =>
      figure > 0.8 &&
      y > -0.4 &&
      y < 0.75 &&
      (x < left - 0.08 || x > right + 0.08) &&
      x > left - 0.4 &&
      x < right + 0.4,
  )
  const seenFirst = hasHat ? beside : crown.length > 40 ? crown : [...crown, ...beside]
  // Brims hang down beside the cheeks.
  const worn = hat && !hat.isDoubtful ? collectGroups(crown, 3) : []
  const own = seenFirst.filter(colour => !isSkin(colour) && nearest(colour, worn) > BRIM)
  const result = new Float32Array(cells.length)
  const read = (x: number, y: number) => {
    const [column, row] = [Math.round((x + REACH.side) * FINE), Math.round((y + REACH.top) * FINE)]
    return column < 0 || row < 0 || column >= COLUMNS || row >= ROWS ? -1 : row * COLUMNS + column
  }
  const field: HairField = {
    at: (x, y) => {
      const [column, row] = [(x + REACH.side) * FINE, (y + REACH.top) * FINE]
      const [left, top] = [Math.floor(column), Math.floor(row)]
      if (left < 0 || top < 0 || left >= COLUMNS - 1 || top >= ROWS - 1) return 0
      const [u, v, cell] = [column - left, row - top, top * COLUMNS + left]
      const upper = result[cell] * (1 - u) + result[cell + 1] * u
      return upper * (1 - v) + (result[cell + COLUMNS] * (1 - u) + result[cell + COLUMNS + 1] * u) * v
    },
    isSeen: (x, y) => cells[read(x, y)]?.isSeen ?? false,
    readCloth: isIn => {
      const colours = cells.flatMap(({ x, y, figure, isSeen, colour }, index) =>
        isSeen && figure > 0.7 && result[index] < 0.3 && isIn(x, y) ? [colour] : [],
      )
      const cloth = colours.filter(colour => !isBare(colour))
      if (cloth.length < Math.max(LEAST_SEEN, colours.length * LEAST_CLOTH)) return undefined
      const middles = collectGroups(cloth, 3)
      // One remembers a blouse by its colour, not by the light on it.
      const sizes = middles.map(
        middle =>
          cloth.filter(colour => distance(colour, middle) <= nearest(colour, middles)).length *
          (1 + Math.hypot(middle[1], middle[2]) / 90),
      )
      return toHex(middles[sizes.indexOf(Math.max(...sizes))])
    },
    isBare,
    isHairy: () => false,
    isLock: () => false,
    isWorn: () => false,
    isStrange: () => false,
    place,
    isLikeCloth: false,
  }
  if (own.length < Math.max(8, hasHat ? 0 : crown.length * 0.3)) return field
  const crownColours = collectGroups(own, 3)
  const locks = collect(
    ({ x, y, figure, colour }) =>
      figure > 0.8 &&
      y > 0.6 &&
      y < 0.9 &&
      (x < left - 0.05 || x > right + 0.05) &&
      x > left - 0.8 &&
      x < right + 0.8 &&
      nearest(colour, crownColours) < 30,
  )
  const isLong = locks.length > LEAST_LOCKS
  // A chest that was added says what is hair, unless that is short and the cloth may be as dark.
  const front = collect(({ x, y, figure }) => figure > 0.8 && Math.abs(x) < 0.5 && y > 1.75 && y < 3.2)
  const real = front.filter(colour => !isAdded(colour))
  const chest = isLong || real.length < LEAST_CHEST ? front : real
  // Braids may hang over a shirt. Where all is as dark as the hair, it is the shirt.
  const others = chest.filter(colour => nearest(colour, crownColours) > BRAID)
  const all = collectGroups(others.length > chest.length * LEAST_OTHERS ? others : chest, 4)
  let cloth = all
  const behind = collectGroups(
    collect(({ figure }) => figure < 0.1),
    5,
  )
  let hair = collectGroups(own, 4)
  const isFace = (x: number, y: number) => {
    if (y > 1) return Math.abs(x) < 0.4 && y < 1.45
    const half = outline.filter(([, level]) => level > y - 0.08)
    return y > -0.1 && x > Math.min(...half.map(([at]) => at)) && x < Math.max(...half.map(([at]) => at))
  }
  // The neck of a turned head lies behind the face, in the shade.
  const neck = middle - measureTurn(face) * 0.45
  // Locks in the sun and in the shade are found from those that were found first.
  for (const isLast of [false, true]) {
    for (const [index, { x, y, colour, figure, isSeen }] of cells.entries()) {
      if (!isSeen || figure < 0.2 || isFace(x, y)) continue
      const mine = nearest(colour, hair)
      // Skin in shade is dark, too. Far from the head, cloth is likelier than hair.
      const isNeck = y > 0.45 && y < 1.7 && Math.abs(x - neck) < 0.6 && isBare(colour, 14)
      const others = Math.min(
        nearest(colour, skin) + 4,
        nearest(colour, worn),
        isNeck ? 0 : FAR,
        // Beside the cheeks nobody wears anything.
        nearest(colour, cloth) + (y > 1.2 ? 0 : 26 * (1.2 - y)) + (y < 0.95 ? 24 : 0),
        nearest(colour, behind) + figure * 40,
      )
      const far = Math.max(0, Math.abs(x) - 1.35) * 30 + Math.max(0, y - 1.6) * 9
      result[index] = figure * clampShare((others - mine - far + 10) / 20) * clampShare((70 - mine) / 25)
    }
    keepTogether(result, cells, middle, hasHat ? [-0.4, 0.6] : [-1.5, -0.5])
    if (!isLast) {
      const similar = cells
        .filter(({ y, colour }, index) => result[index] > 0.6 && y < 1.2 && !isSkin(colour))
        .map(cell => cell.colour)
      if (similar.length > 20) hair = collectGroups([...own, ...similar], 7)
      const clothes = chest.filter(colour => nearest(colour, hair) > ALIKE)
      if (clothes.length > chest.length * LEAST_OTHERS)
        cloth = collectGroups(clothes, 4).filter(colour => nearest(colour, hair) > ALIKE)
    }
  }
  const found = cells.filter((_, index) => result[index] > 0.6).map(cell => cell.colour)
  const isLikeCloth = all.some(colour => nearest(colour, hair) < ALIKE)
  const isHairy = (colour: Colour) => nearest(colour, hair) + 5 < nearest(colour, cloth)
  const isLock = (colour: Colour) =>
    isLong && isHairy(colour) && nearest(colour, hair) < 40 && !isBare(colour)
  const isWorn = (colour: Colour) =>
    nearest(colour, cloth) + 5 < Math.min(nearest(colour, hair), nearest(colour, behind), 50) &&
    !isBare(colour)
  return {
    ...field,
    isHairy,
    isWorn,
    isStrange: colour => nearest(colour, [...hair, ...behind]) > STRANGE && !isBare(colour),
    isLock,
    isLikeCloth,
    colour: toHex(findLit(found.length > own.length / 2 ? found : own)),
  }
}

/** The colour where some light falls on it, as one would name it. */
function findLit(colours: Colour[]): Colour {
  const sorted = colours.toSorted((a, b) => a[0] - b[0])
  // Dark hair shines, and stays dark. Fair hair is remembered as it is in the sun.
  const [strands, red, yellow] = sorted[Math.floor(sorted.length * 0.8)]
  const isDark = sorted[sorted.length >> 1][0] < DARK && (strands < SUNLIT || Math.hypot(red, yellow) < WARM)
  const start = isDark ? 0.15 : 0.58
  const lit = sorted.slice(Math.floor(sorted.length * start), Math.ceil(sorted.length * (start + 0.38)))
  const [light, ...hue] = [0, 1, 2].map(
    channel => lit.reduce((sum, colour) => sum + colour[channel], 0) / lit.length,
  )
  return isDark ? [light, hue[0], hue[1]] : [light, hue[0] * 1.15, hue[1] * 1.15]
}

const clampShare = (value: number) => Math.min(1, Math.max(0, value))

/** What a photo shows around a pixel. */
export function readSpot(
  { data, width, height }: Raster,
  figure: Float32Array,
  x: number,
  y: number,
  reach: number,
) {
  let [red, green, blue, cover, count] = [0, 0, 0, 0, 0]
  for (const dy of [-reach, 0, reach])
    for (const dx of [-reach, 0, reach]) {
      const [column, row] = [Math.round(x + dx), Math.round(y + dy)]
      if (column < 0 || row < 0 || column >= width || row >= height) continue
      const pixel = row * width + column
      red += data[pixel * 3]
      green += data[pixel * 3 + 1]
      blue += data[pixel * 3 + 2]
      cover += figure[pixel]
      count++
    }
  const all = Math.max(1, count)
  return { isSeen: count > 4, figure: cover / all, colour: toColour([red / all, green / all, blue / all], 0) }
}

/** Smooths, and leaves only what hangs together with hair between these heights. */
function keepTogether(
  plane: Float32Array,
  cells: { x: number; y: number }[],
  middle: number,
  [top, bottom]: number[],
) {
  const soft = plane.map((_, cell) => {
    let [sum, count] = [0, 0]
    for (const step of [0, 1, -1, COLUMNS, -COLUMNS, COLUMNS + 1, COLUMNS - 1, 1 - COLUMNS, -1 - COLUMNS])
      if (cell + step >= 0 && cell + step < plane.length) {
        sum += plane[cell + step]
        count++
      }
    return sum / count
  })
  const isKept = new Uint8Array(plane.length)
  const queue = cells.flatMap(({ x, y }, cell) =>
    Math.abs(x - middle) < 0.8 && y < bottom && y > top && soft[cell] > 0.5 ? [cell] : [],
  )
  for (const cell of queue) isKept[cell] = 1
  for (let cell = queue.pop(); cell !== undefined; cell = queue.pop())
    for (const next of [cell + 1, cell - 1, cell + COLUMNS, cell - COLUMNS]) {
      if (next < 0 || next >= plane.length || isKept[next] || soft[next] < 0.42) continue
      if (Math.abs((next % COLUMNS) - (cell % COLUMNS)) > 1) continue
      isKept[next] = 1
      queue.push(next)
    }
  for (let cell = 0; cell < plane.length; cell++) plane[cell] = isKept[cell] ? soft[cell] : 0
}
