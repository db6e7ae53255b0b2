import type { Face, Photo, Point } from '../../sight/Seen'
import { measureFace } from '../guests/measureFace'
import { HOLE } from './hoods'

/** Where in a photo the middle of a hole lies, how long one of its units is there, and how far it is turned. */
export type Window = { x: number; y: number; scale: number; turn: number }

/** How much of a face fits into a hole, across and down. */
const ROOM = { across: 0.98, down: 0.95 }
/** Foreheads go on above the brows, in lengths from the eyes to the chin. */
const FOREHEAD = 0.6

/** A face fills the hole from the forehead to the chin, upright. */
export function frameFace(face: Face): Window {
  const { eyes, chin, lean } = measureFace(face)
  const turn = (lean * Math.PI) / 180
  const [sin, cos] = [Math.sin(turn), Math.cos(turn)]
  const places = face.points.map(([x, y]): Point => {
    const [dx, dy] = [x - eyes[0], y - eyes[1]]
    return [dx * cos + dy * sin, dy * cos - dx * sin]
  })
  const length = Math.hypot(chin[0] - eyes[0], chin[1] - eyes[1])
  const [left, right] = [Math.min(...places.map(([x]) => x)), Math.max(...places.map(([x]) => x))]
  const [top, bottom] = [-FOREHEAD * length, Math.max(...places.map(([, y]) => y))]
  // Who looks aside shows more of a cheek than fits.
  const brows = places.slice(17, 27).map(([x]) => x)
  const middle = (Math.min(...brows) + Math.max(...brows)) / 2
  const [x, y] = [((left + right) / 2 + middle) / 2, (top + bottom) / 2]
  return {
    x: eyes[0] + x * cos - y * sin,
    y: eyes[1] + x * sin + y * cos,
    scale: Math.min(
      (right - left) / (HOLE.wide * 2 * ROOM.across),
      (bottom - top) / (HOLE.tall * 2 * ROOM.down),
    ),
    turn,
  }
}

/** An animal looks out as far as its head fits, anything else as a whole. */
export function frameThing({ seen }: Photo): Window {
  const { width, height, head } = seen
  const box = head ?? { x: 0, y: 0, width, height }
  return {
    x: box.x + box.width / 2,
    y: box.y + Math.min(box.width, box.height) / 2,
    scale: Math.min(box.width / (HOLE.wide * 2), box.height / (HOLE.tall * 2)),
    turn: 0,
  }
}
