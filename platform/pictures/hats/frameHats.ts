import type { Size } from '../../sight/plane/resizePlane'
import type { Box, Photo } from '../../sight/Seen'
import { boundFigure } from '../guests/inviteGuest'
import { measureFace } from '../heads/measureFace'

/** How much of the width hats take at the most, the air above them, and how long a face may be, in parts of the height. */
const [WIDEST, AIR, CLOSEST] = [0.92, 0.07, 0.24]
/** So much of the chest shows below the chin, in lengths from there to the eyes. */
const CHEST = 0.9
/** Where a photo cuts somebody off at one side, their face may lie so far beside the middle, in parts of the width. */
const ASIDE = 0.14
/** For that they come closer, at most so much. */
const CLOSER = 1.3

/** The part of a photo that shows people with their hats. It may reach beyond the photo, but never where that cuts them off. */
export function frameHats({ seen, hats = [] }: Photo, size: Size): Box {
  const faces = seen.faces.map(measureFace)
  const boxes = hats.map(({ box }) => box)
  const left = Math.min(...boxes.map(({ x }) => x), ...faces.map(({ eyes, length }) => eyes[0] - length))
  const right = Math.max(
    ...boxes.map(({ x, width }) => x + width),
    ...faces.map(({ eyes, length }) => eyes[0] + length),
  )
  const top = Math.min(...boxes.map(({ y }) => y))
  const low = Math.max(...faces.map(({ chin, length }) => chin[1] + length * CHEST))
  const length = Math.max(...faces.map(face => face.length))
  const ends = boundFigure(seen)?.ends
  const shape = size.height / size.width
  const wished = Math.max((right - left) / WIDEST, length / CLOSEST / shape, (low - top) / (1 - AIR) / shape)
  const middle = (left + right) / 2
  // Whom the photo cuts off at a side comes closer, until the picture ends there too.
  const room = Math.min(ends?.left ? middle : Infinity, ends?.right ? seen.width - middle : Infinity)
  const close = Math.max(wished / CLOSER, room / (0.5 - ASIDE))
  const whole = ends?.left && ends.right ? seen.width : Infinity
  // The same goes for whom it cuts off below: a brim may touch the sides for that.
  const below = ends?.bottom ? (seen.height - top) / (1 - AIR) / shape : Infinity
  const nearest = Math.max(right - left, length / CLOSEST / CLOSER / shape)
  const width = Math.min(wished, Math.max(below, nearest), close, whole)
  const height = width * shape
  const x = Math.min(
    ends?.right ? seen.width - width : Infinity,
    Math.max(ends?.left ? 0 : -Infinity, middle - width / 2),
  )
  const y = Math.min(ends?.bottom ? seen.height - height : Infinity, top - height * AIR)
  return { x: Math.round(x), y: Math.round(y), width: Math.round(width), height: Math.round(height) }
}
