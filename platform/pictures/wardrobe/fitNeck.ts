import sharp from 'sharp'
import { rise } from '../../sight/plane/rise'
import type { Face } from '../../sight/Seen'
import { measureFace, measureTurn } from '../heads/measureFace'
import { clamp, noiseOf } from '../kit/Raster'
import { SEWN } from './openGarment'

/** A PNG with holes, and where it lies above a garment. */
export type Piece = { input: Buffer; left: number; top: number }

// In lengths from the eyes to the chin.

/** Half the width of a neck at least, and how much less that is above the collar. */
const [HALF, WAIST] = [0.46, 0.045]
/** Where the hair ends behind a turned head, seen from the chin; how far out it still counts, and how far in skin begins. */
const NAPE = { from: -1, to: -0.1, near: 0.14, inset: 0.015, most: 0.85 }
/** So far above the chin a neck is seen behind the jaw. */
const BEHIND = 0.35

/** From where on somebody looks aside. */
const ASIDE = [0.1, 0.24] as const
/** Between these rows of a garment a neck becomes the chest that was sewn with it. */
const CHEST = [108, 168]
/** Between these it becomes as slim as a collar is that stands around it. */
const COLLAR = [40, 102]
/** Over so many rows to both sides its edges are evened out. */
const EVEN = 3
/** How dark a neck is at its sides, and how uneven skin is. */
const [ROUND, GRAIN] = [0.24, 2.2]

type Wearer = {
  head: Piece
  face: Face
  hasCollar: boolean
  size: { width: number; height: number }
  top: number
}

/**
 * A sewn body with a neck that goes up to the jaw and to the hair behind it, in the pixels of `size`, where the garment
 * begins at `top`.
 */
export async function fitNeck(body: Buffer, { head, face, hasCollar, size, top }: Wearer): Promise<Buffer> {
  const { width } = SEWN
  const sewn = await sharp(body).raw().toBuffer()
  const { chin, length } = measureFace(face)
  const turn = measureTurn(face)
  const edges = traceSides(sewn)
  const [from, to] = edges[0]
  const { reach, covers } = await readReach(head)
  const nape = findNape(reach, { chin, length, middle: (from + to) / 2, turn })
  const data = Buffer.alloc(size.width * size.height * 4)
  sewn.copy(data, (top + CHEST[1]) * width * 4, CHEST[1] * width * 4)
  const grain = noiseOf(1)
  const findSides = (y: number) => {
    const row = Math.max(0, y - top)
    const [from, to] = edges[row]
    const neck = rise(CHEST[1], CHEST[0], row)
    const half = (HALF - WAIST * rise(CHEST[0], CHEST[0] / 2, row)) * length
    const room = hasCollar ? rise(COLLAR[1], COLLAR[0], row) : neck
    const wider = Math.max(0, half - (to - from) / 2) * room
    const sides = [from - wider, to + wider]
    const back = turn > 0 ? 0 : 1
    const further = turn > 0 ? Math.min(0, nape.x - sides[0]) : Math.max(0, nape.x - sides[1])
    sides[back] += further * rise(top + CHEST[0], nape.y, y) ** 1.5 * rise(...ASIDE, Math.abs(turn))
    return { row, from, to, neck, left: sides[0], right: sides[1] }
  }
  // It begins where the head hides its whole width.
  const highest = Math.round(chin[1] - length)
  let first = Math.round(Math.min(chin[1] - length * BEHIND, nape.y))
  const isHidden = (y: number) => {
    const { left, right } = findSides(y)
    return covers(y, left, right)
  }
  while (first > highest && !isHidden(first)) first--
  for (let y = first; y < top + CHEST[1]; y++) {
    const { row, from, to, neck, left, right } = findSides(y)
    for (let x = Math.floor(left); x <= Math.ceil(right); x++) {
      const across = (x - left) / (right - left)
      const source = Math.round(from + 3 + Math.min(1, Math.max(0, across)) * (to - from - 6))
      const light = 1 - ROUND * neck * Math.abs(across * 2 - 1) ** 3
      const at = (y * width + x) * 4
      for (let channel = 0; channel < 3; channel++)
        data[at + channel] = clamp(sewn[(row * width + source) * 4 + channel] * light + grain(x, y) * GRAIN)
      data[at + 3] = 255 * rise(-0.7, 0.7, Math.min(x - left, right - x))
    }
  }
  return sharp(data, { raw: { ...size, channels: 4 } })
    .png({ compressionLevel: 1 })
    .toBuffer()
}

/** Where the skin of each row down to the chest begins and ends, without the steps of its pixels. */
function traceSides(sewn: Buffer): [number, number][] {
  const rows = Array.from({ length: CHEST[1] + EVEN }, (_, row) => findEdges(sewn, row))
  return rows.slice(0, CHEST[1]).map((_, row) => {
    const near = rows.slice(Math.max(0, row - EVEN), row + EVEN + 1)
    const middle = (side: 0 | 1) => near.reduce((sum, edges) => sum + edges[side], 0) / near.length
    return [middle(0), middle(1)]
  })
}

/** Where the skin in the middle of a row begins and ends. */
function findEdges(sewn: Buffer, row: number): [number, number] {
  const { width } = SEWN
  const isSkin = (x: number) => sewn[(row * width + x) * 4 + 3] > 127
  let [from, to] = [width / 2, width / 2]
  while (from > 0 && isSkin(from - 1)) from--
  while (to < width - 1 && isSkin(to + 1)) to++
  return [from, to]
}

/** From where to where a head reaches in each row, and whether it hides all between two places there. */
async function readReach({ input, left, top }: Piece) {
  const { data, info } = await sharp(input).extractChannel(3).raw().toBuffer({ resolveWithObject: true })
  const isHead = (value: number) => value > 127
  const rowAt = (y: number) =>
    data.subarray(Math.max(0, y - top) * info.width, Math.max(0, y - top + 1) * info.width)
  return {
    reach: (y: number): [number, number] => {
      const row = rowAt(y)
      return [row.findIndex(isHead) + left, row.findLastIndex(isHead) + left]
    },
    // Between a lock and the jaw there may be a gap.
    covers: (y: number, from: number, to: number) => {
      const [first, last] = [Math.floor(from) - left, Math.ceil(to) - left]
      return (
        first >= 0 &&
        last < info.width &&
        rowAt(y)
          .subarray(first, last + 1)
          .every(isHead)
      )
    },
  }
}

type Place = { chin: number[]; length: number; middle: number; turn: number }

/** Where the hair of somebody who looks aside ends behind their neck, and how far out. */
function findNape(reach: (y: number) => [number, number], { chin, length, middle, turn }: Place) {
  const [from, to] = [NAPE.from, NAPE.to].map(down => Math.round(chin[1] + down * length))
  const rows = Array.from({ length: to - from }, (_, row) => {
    const [left, right] = reach(from + row)
    return { y: from + row, out: left === right ? 0 : turn > 0 ? middle - left : right - middle }
  })
  const most = Math.max(...rows.map(({ out }) => out))
  const last = rows.findLast(({ out }) => out > most - NAPE.near * length) ?? rows[0]
  const out = Math.min(NAPE.most * length, last.out - NAPE.inset * length)
  return { x: turn > 0 ? middle - out : middle + out, y: last.y }
}
