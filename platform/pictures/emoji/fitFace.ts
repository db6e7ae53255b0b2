import type { Face, Photo, Point } from '../../sight/Seen'
import { measureFace, measureTurn } from '../heads/measureFace'
import { isFigure } from '../heads/measureSkull'
import { HOLE } from './Hood'

/** Where in a photo the middle of a hole lies, how long one of its units is there, and how far it is turned. */
export type Window = { x: number; y: number; scale: number; turn: number }

/** What a hole shows above the eyes and below the chin, in lengths from the eyes to the chin, and the air above hair. */
const [ABOVE, LEAST_ABOVE, BELOW, AIR] = [0.82, 0.6, 0.13, 0.04]
/** How far the middle of a head lies behind the eyes of somebody who looks aside. */
const BEHIND = 0.26

/** A face fills the hole from its forehead to its chin, upright: hair stays inside the hood. */
export function frameFace(photo: Photo, face: Face): Window {
  const { seen } = photo
  const { eyes, lean, length } = measureFace(face)
  const turn = (lean * Math.PI) / 180
  const [sin, cos] = [Math.sin(turn), Math.cos(turn)]
  const places = face.points.map(([x, y]): Point => {
    const [dx, dy] = [x - eyes[0], y - eyes[1]]
    return [dx * cos + dy * sin, dy * cos - dx * sin]
  })
  let above = LEAST_ABOVE
  while (above < ABOVE && isFigure(seen, [eyes[0] + above * length * sin, eyes[1] - above * length * cos]))
    above += 0.02
  const [top, bottom] = [-(above + AIR) * length, Math.max(...places.map(([, y]) => y)) + BELOW * length]
  const [x, y] = [-measureTurn(face) * BEHIND * length, (top + bottom) / 2]
  return {
    x: eyes[0] + x * cos - y * sin,
    y: eyes[1] + x * sin + y * cos,
    scale: (bottom - top) / (HOLE.tall * 2),
    turn,
  }
}

/** A place in the photo, in pixels from the middle of the hole. */
export function toHood([x, y]: Point, window: Window, scale: number): Point {
  const [sin, cos] = [Math.sin(window.turn), Math.cos(window.turn)]
  const [dx, dy] = [x - window.x, y - window.y]
  const size = scale / window.scale
  return [(dx * cos + dy * sin) * size, (dy * cos - dx * sin) * size]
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
