import { readBetween } from '../../clips/eyes/readBetween'
import { middleOf } from '../../sight/middleOf'
import type { Face, Point } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'
import type { Raster } from '../kit/Raster'
import { bendMouth } from './bendMouth'
import { fade, type Move, STILL } from './Move'

/** What a feeling does to a face, from left to right. Lengths are hundredths of the way from the eyes to the chin. */
export type Feeling = {
  /** How far the corners of the mouth go up. */
  mouth?: [number, number]
  /** How far each brow goes up where it ends and above the nose. */
  brows?: [number, number, number, number]
  /** How much wider the eyes are opened. Nobody closes them: lids that were never seen would be smudges. */
  wider?: number
  /** How red the cheeks are, 0 to 1. */
  blush?: number
}

/** How far skin comes along with a brow, in lengths from the eyes to the chin. */
const BROW = 0.24
/** Around eyes that open wider. */
const WIDE = 0.24

/** Somebody with the same face in another mood. */
export function feelFace(photo: Raster, face: Face, feeling: Feeling): Raster {
  const { blush = 0 } = feeling
  const flushed = { ...photo, data: Uint8Array.from(photo.data) }
  if (blush) reddenCheeks(flushed, face, blush)
  const moves = findMoves(face, feeling)
  const { eyes: middle, length } = measureFace(face)
  const result = { ...photo, data: Uint8Array.from(flushed.data) }
  const [left, right] = [middle[0] - length * 1.2, middle[0] + length * 1.2].map(Math.round)
  const [top, bottom] = [middle[1] - length * 0.8, middle[1] + length * 1.4].map(Math.round)
  for (let y = Math.max(0, top); y < Math.min(photo.height, bottom); y++)
    for (let x = Math.max(0, left); x < Math.min(photo.width, right); x++) {
      let [fromX, fromY] = [x, y]
      for (const move of moves) {
        const [dx, dy] = move(x, y)
        fromX -= dx
        fromY -= dy
      }
      if (fromX !== x || fromY !== y)
        result.data.set(readBetween(flushed, fromX, fromY), (y * photo.width + x) * 3)
    }
  return result
}

/** Where the marks of a face have gone in a mood. */
export function moveMarks(face: Face, feeling: Feeling): Face {
  const moves = findMoves(face, feeling)
  const points = face.points.map(([x, y]) =>
    moves.reduce<Point>(
      ([toX, toY], move) => {
        const [dx, dy] = move(x, y)
        return [toX + dx, toY + dy]
      },
      [x, y],
    ),
  )
  return { ...face, points }
}

function findMoves(face: Face, { mouth, brows, wider }: Feeling): Move[] {
  const { points, hasGlasses } = face
  const { length, lean } = measureFace(face)
  const angle = (lean * Math.PI) / 180
  const up: Point = [Math.sin(angle), -Math.cos(angle)]
  const lift = (at: Point, by: number, reach: number): Move => {
    const [far, around] = [(by / 100) * length, reach * length]
    return (x, y) => {
      const share = fade((x - at[0]) / around, (y - at[1]) / around) * far
      return share ? [up[0] * share, up[1] * share] : STILL
    }
  }
  const moves = mouth ? [bendMouth(face, mouth, up)] : []
  // Frames would bend with brows and lids.
  if (hasGlasses) return moves
  if (brows)
    for (const [index, mark] of [18, 20, 23, 25].entries())
      moves.push(lift(points[mark], brows[index] * 0.7, BROW))
  if (wider)
    for (const marks of [points.slice(36, 42), points.slice(42, 48)]) {
      const at = middleOf(marks)
      moves.push((x, y) => {
        const [dx, dy] = [x - at[0], y - at[1]]
        const share = wider * fade(dx / WIDE / length, dy / WIDE / length)
        return [dx * share, dy * share]
      })
    }
  return moves
}

/** What is left of each colour where a cheek is reddest. */
const RED = [1.02, 0.66, 0.72]
const CHEEK = 0.24

function reddenCheeks({ data, width, height }: Raster, face: Face, blush: number) {
  const { points } = face
  const { length } = measureFace(face)
  for (const [lid, jaw, nose] of [
    [41, 2, 31],
    [46, 14, 35],
  ]) {
    const [x, y] = middleOf([points[lid], points[jaw], points[nose]])
    // A cheek that one sees from aside is narrow.
    const wide = Math.min(CHEEK * length, Math.hypot(points[jaw][0] - x, points[jaw][1] - y) * 0.9)
    const tall = CHEEK * length * 0.8
    for (let row = Math.max(0, Math.ceil(y - tall)); row < Math.min(height, y + tall); row++)
      for (let column = Math.max(0, Math.ceil(x - wide)); column < Math.min(width, x + wide); column++) {
        const share = blush * fade((column - x) / wide, (row - y) / tall)
        for (const [channel, left] of RED.entries()) {
          const at = (row * width + column) * 3 + channel
          data[at] = Math.min(255, data[at] * (1 + (left - 1) * share))
        }
      }
  }
}
