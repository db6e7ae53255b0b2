import { type Colour, collectGroups, nearest, toColour } from '../../sight/colourGroups'
import { fillShape, traceFace } from '../../sight/fillShape'
import { flood } from '../../sight/pieces'
import { blurPlane } from '../../sight/plane/blurPlane'
import { resizePlane, type Size } from '../../sight/plane/resizePlane'
import { rise } from '../../sight/plane/rise'
import type { Box, Face, Photo, Point } from '../../sight/Seen'
import { cutAlongEdges } from '../../sight/things/cutAlongEdges'
import { channelsOf } from '../kit/colours'
import { findBeard } from './findBeard'
import { type HairField, readSpot } from './findHair'
import { guessHair, SHORT } from './guessHair'
import { measureFace, measureTurn, TURNED } from './measureFace'

// All places are upright, in lengths from the eyes to the chin, seen from the eyes.

/** So many cells make up one length. */
const FINE = 18
/** How high a head reaches with its hair, and how low what hangs down from it, around its middle. */
const HEIGHT = { middle: 0.1, up: 1.45, down: 1.9 }
/** Between the brows and the top, where nearly everything is hair or a hat. */
const CROWN = { top: -0.86, bottom: -0.66 }
/** How much colours and places count against a short edge. */
const SURE = 5
/** From here on everybody wears something. */
const CHEST = 1.6
const EAR = 0.16
/** Higher up nobody wears a collar. */
const MOUTH = 0.6
const JAW = 0.92
/** From here down there is nothing but long hair before a face that looks aside. */
const NOSE = -0.2
/** Where only beards belong to a head: half the width of a neck, and where that begins. */
const [NECK, BELOW] = [0.25, 1.02]
/** Half of what is too thin for a head, in cells. */
const ROUND = 4
/** Brown hair is like skin in deeper shade than this. */
const SHADE = 0.66
/** Nobody can tell colours apart that are nearer. */
const ALIKE = 16
/** Colours so much nearer to others than to somebody's own decide alone. */
const CLEAR = 24
/** So many strands beside a face are like the crown if they are hair. */
const LEAST_STRANDS = 0.3
/** Nobody's bare head ends higher. */
const BALD = -0.9
/** Whatever stands alone and reaches no further is a head with its hat, as `far` says. */
const WIDEST = 1.4

/** A small piece of the photo, and where it lies as seen from the eyes. */
type Cell = {
  column: number
  row: number
  x: number
  y: number
  colour: Colour
  figure: number
  isFace: boolean
  /** On the face of somebody else. */
  isOthers: boolean
  /** 1 at the edge of a usual head with its hair. */
  far: number
}

/**
 * What of a part of the photo is this one's head, 0 to 1, where others stand close by: their hair, hands and knees
 * behind it have colours of their own, and end at an edge.
 */
export function partHead(photo: Photo, face: Face, hair: HairField, box: Box): Float32Array {
  const { length } = measureFace(face)
  const step = Math.max(1, length / FINE)
  const size = { width: Math.ceil(box.width / step), height: Math.ceil(box.height / step) }
  const skull = measureHead(face, hair)
  const cells = readCells(photo, face, { hair, skull, box, step, size })
  const free = findFree(cells, size.width)
  const judge = createJudge(photo, face, { hair, skull, cells })
  const leanings = Float32Array.from(cells, (cell, index) => judge(cell, free[index] > 0) * SURE)
  const colours = cells.map(({ colour }) => colour)
  const whole = smooth(cells, cutAlongEdges(colours, size.width)(leanings), size.width)
  // Soft edges of the figure itself stay.
  const around = blurPlane(Float32Array.from(whole), size.width, 1)
  const near = around.map((value, cell) => (whole[cell] || (value > 0 && cells[cell].figure < 0.2) ? 1 : 0))
  return resizePlane(blurPlane(near, size.width, 1), size, box).map(value => rise(0.35, 0.65, value))
}

type Skull = ReturnType<typeof measureHead>

function measureHead(face: Face, hair: HairField) {
  const [[left], [right]] = [face.points[0], face.points[16]].map(ear => hair.place(...ear))
  const turn = measureTurn(face)
  const half = Math.max(0.4, (right - left) / 2)
  return { left, right, turn, half, middle: (left + right) / 2 - turn * 0.4 }
}

type Grid = { hair: HairField; skull: Skull; box: Box; step: number; size: Size }

function readCells({ raster, seen }: Photo, face: Face, { hair, skull, box, step, size }: Grid): Cell[] {
  const draw = ({ points }: Face) =>
    fillShape(
      traceFace(points).map(([x, y]): Point => [(x - box.x) / step - 0.5, (y - box.y) / step - 0.5]),
      size,
    )
  const features = draw(face)
  const others = seen.faces.filter(other => other !== face).map(draw)
  const across = skull.half + 0.36 + Math.abs(skull.turn) * 0.4
  return Array.from({ length: size.width * size.height }, (_, cell) => {
    const column = Math.round(box.x + ((cell % size.width) + 0.5) * step)
    const row = Math.round(box.y + (Math.floor(cell / size.width) + 0.5) * step)
    const [x, y] = hair.place(column, row)
    const down = y - HEIGHT.middle
    return {
      ...readSpot(raster, seen.figure, column, row, step / 3),
      column,
      row,
      x,
      y,
      isFace: features[cell] > 0,
      isOthers: others.some(other => other[cell] > 0),
      far: Math.hypot((x - skull.middle) / across, down / (down < 0 ? HEIGHT.up : HEIGHT.down)),
    }
  })
}

/** The colours of somebody's hair or hat, and those of everything else around. */
function learnColours(cells: Cell[], { left, right, half, middle }: Skull) {
  const collect = (isIn: (cell: Cell) => boolean): Colour[] =>
    cells.filter(cell => cell.figure > 0.8 && isIn(cell)).map(({ colour }) => colour)
  const isCrown = ({ x, y }: Cell) => Math.abs(x - middle) < half * 0.8 && y > CROWN.top && y < CROWN.bottom
  const crown = collectGroups(collect(isCrown), 5)
  // Strands beside the face may be lit by the sun. An arm that lies there is all of another colour.
  const sides = [-1, 1].map(side => {
    const edge = side < 0 ? left : right
    const beside = collect(({ x, y }) => Math.abs(y) < 0.5 && Math.abs((x - edge) * side - 0.22) < 0.17)
    const mine = beside.filter(colour => nearest(colour, crown) < CLEAR)
    return mine.length > beside.length * LEAST_STRANDS ? beside : []
  })
  const isStrange = ({ isOthers, far, x, y }: Cell) =>
    isOthers || far > 1.25 || (y > CHEST && Math.abs(x - middle) < 0.6)
  const wall = cells.filter(({ figure }) => figure < 0.1).map(({ colour }) => colour)
  const strange = [...collectGroups(collect(isStrange), 8), ...collectGroups(wall, 5)]
  // Between them one may see what somebody wears.
  const lit = collectGroups(sides.flat(), 4).filter(colour => nearest(colour, strange) > ALIKE)
  const own = [...crown, ...lit]
  return { own, strange: strange.filter(colour => nearest(colour, own) > ALIKE / 2) }
}

/** Says of a cell how likely it belongs to the head: above 0 if so. */
function createJudge(
  photo: Photo,
  face: Face,
  { hair, skull, cells }: { hair: HairField; skull: Skull; cells: Cell[] },
): (cell: Cell, isFree: boolean) => number {
  const { own, strange } = learnColours(cells, skull)
  const [skin] = toColour(channelsOf(face.skin), 0)
  const isBeard = findBeard(photo, face, hair)
  // More of a turned head shows behind its face.
  const left = skull.left - EAR - Math.max(0, skull.turn) * 0.5
  const right = skull.right + EAR + Math.max(0, -skull.turn) * 0.5
  const isShort = SHORT.includes(guessHair(hair, face))
  const isBefore = (x: number) =>
    isShort && Math.abs(skull.turn) > TURNED && (skull.turn > 0 ? x > skull.right : x < skull.left)
  return ({ x, y, colour, far, ...cell }, isFree) => {
    if (cell.isFace) return 2
    if (cell.isOthers) return -2
    if (cell.figure < 0.3) return 0
    if (isBefore(x) && y > NOSE) return -0.8
    if (isFree && y < MOUTH) return 0.8
    // Beside the chin of somebody with short hair there is a collar, dark as that may be.
    if (isShort && hair.isLikeCloth && y > JAW && !isBeard?.(cell.column, cell.row, colour)) return -0.8
    if (y > BELOW && Math.abs(x) < NECK) return isBeard?.(cell.column, cell.row, colour) ? 0.8 : -0.8
    // Ears are bare; further out that is a neck, or somebody's arm.
    if (colour[0] > skin * SHADE && hair.isBare(colour) && nearest(colour, own) > ALIKE) {
      const isEar = y > -0.35 && y < 0.55 && x > left && x < right
      return isEar || (y < 0 && y > BALD && far < 0.85) ? 0.5 : -0.7
    }
    const likeness = strange.length ? (nearest(colour, strange) - nearest(colour, own)) / CLEAR : 0
    // Others may have the same hair.
    return Math.min(0.35, Math.max(-0.85, likeness)) + rise(1.3, 0.75, far) - 0.5
  }
}

/** Where the wall shows on both sides, a row of cells is nobody else's: a hat may have any colour. */
function findFree(cells: Cell[], width: number): Uint8Array {
  const free = new Uint8Array(cells.length)
  const isEmpty = (cell: number) => cells[cell].figure < 0.3
  for (let start = 0; start < cells.length; start++) {
    if (isEmpty(start)) continue
    let end = start
    while ((end + 1) % width && !isEmpty(end + 1)) end++
    if (Math.max(cells[start].far, cells[end].far) < WIDEST) free.fill(1, start, end + 1)
    start = end
  }
  return free
}

/** A head is round: what hangs on it by little is somebody's arm, and a notch is a strand in the sun. */
function smooth(cells: Cell[], cut: Float32Array, width: number): Uint8Array {
  const own = cut.map((value, cell) => (value > 0.5 && cells[cell].figure > 0.2 ? 1 : 0))
  const firm = blurPlane(own, width, ROUND)
  const starts = cells.flatMap(({ isFace }, cell) => (isFace ? [cell] : []))
  const solid = flood(starts, width, own.length, cell => cells[cell].isFace || firm[cell] > 0.66)
  const near = blurPlane(Float32Array.from(solid), width, ROUND)
  const round = blurPlane(
    own.map((value, cell) => (near[cell] > 0.12 ? value : 0)),
    width,
    2,
  )
  return Uint8Array.from(round, (value, cell) =>
    cells[cell].isFace || (value > 0.45 && cells[cell].figure > 0.2) ? 1 : 0,
  )
}
