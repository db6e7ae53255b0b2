import { clamp } from '#/foundation/util/clamp'
/** Side of the square frame in which word art is placed. */
export const FRAME = 223
const MIDDLE = FRAME / 2
/** A text whose middle comes this near to the frame's is drawn onto it. */
const SNAP_DISTANCE = 5
const MIN_SCALE = 0.5

export type Point = { x: number; y: number }
export type Area = { width: number; height: number }
export type Box = Point & Area
/** Turned by radians about its middle, clockwise. */
type TurnedBox = Box & { angle: number }

export enum WordArtHandle {
  edit = 'edit',
  rotate = 'rotate',
  scale = 'scale',
}

/** A ratio such as "16:9", fitted into the frame. */
export function ratioToArea(ratio: string): Area {
  const [width = 1, height = 1] = ratio.split(':').map(Number)
  return width > height
    ? { width: FRAME, height: (height / width) * FRAME }
    : { width: (width / height) * FRAME, height: FRAME }
}

export const centreOf = ({ x, y, width, height }: Box): Point => ({ x: x + width / 2, y: y + height / 2 })

/**
 * Where the middle of a text is drawn: it always stays within reach, wherever it is stored.
 * `top` is what a toolbar covers of the frame.
 */
export function clampDrawCenter(box: Box, top = 0): Point {
  const { x, y } = centreOf(box)
  const outside = 0.2 * box.width
  return { x: clamp(x, 10 - outside, FRAME + outside), y: clamp(y, top, FRAME) }
}

/** Turns a point about another, clockwise on the screen. */
export function turn({ x, y }: Point, about: Point, angle: number): Point {
  const [dx, dy] = [x - about.x, y - about.y]
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
  return { x: about.x + dx * cos - dy * sin, y: about.y + dx * sin + dy * cos }
}

/** The corners that carry a handle, from the middle of the box. */
export const HANDLE_CORNERS = [
  { handle: WordArtHandle.edit, across: -1, down: -1 },
  { handle: WordArtHandle.rotate, across: 1, down: -1 },
  { handle: WordArtHandle.scale, across: 1, down: 1 },
]

/** What lies under a point: the nearest handle within reach, else the text, else nothing. */
export function hitWordArt(data: TurnedBox, point: Point, reach: number, top?: number) {
  const centre = clampDrawCenter(data, top)
  const local = turn(point, centre, -data.angle)
  const [dx, dy] = [local.x - centre.x, local.y - centre.y]
  const [nearest] = HANDLE_CORNERS.map(({ handle, across, down }) => ({
    handle,
    distance: Math.hypot(dx - (across * data.width) / 2, dy - (down * data.height) / 2),
  })).sort((a, b) => a.distance - b.distance)
  if (nearest.distance <= reach) return nearest.handle
  return Math.abs(dx) <= data.width / 2 && Math.abs(dy) <= data.height / 2 ? 'text' : undefined
}

/** Moves a text to a corner, and onto the middle lines when it comes near them. */
export function dragWordArt({ width, height }: Area, { x, y }: Point) {
  const isCentredAcross = Math.abs(x + width / 2 - MIDDLE) < SNAP_DISTANCE
  const isCentredDown = Math.abs(y + height / 2 - MIDDLE) < SNAP_DISTANCE
  return {
    place: {
      x: isCentredAcross ? MIDDLE - width / 2 : x,
      y: isCentredDown ? MIDDLE - height / 2 : y,
    },
    guides: { vertical: isCentredAcross, horizontal: isCentredDown },
  }
}

/** The angle of a text at whose side the pointer went from one point to another. */
export function rotateWordArt(pressed: TurnedBox, from: Point, to: Point) {
  const { x, y } = centreOf(pressed)
  return pressed.angle + Math.atan2(to.y - y, to.x - x) - Math.atan2(from.y - y, from.x - x)
}

/** Drags the lower right corner of a text; the upper left one stays where it is on the screen. */
export function scaleWordArt(pressed: TurnedBox & { fontSize: number }, from: Point, to: Point) {
  const { angle } = pressed
  const travel = (to.x - from.x) * Math.cos(angle) + (to.y - from.y) * Math.sin(angle)
  const factor = Math.max(MIN_SCALE, Math.round((1 + travel / pressed.width) * 1000) / 1000)
  const [width, height] = [pressed.width * factor, pressed.height * factor]
  const corner = { x: pressed.x, y: pressed.y }
  const before = turn(corner, centreOf(pressed), angle)
  const after = turn(corner, centreOf({ ...corner, width, height }), angle)
  return {
    width,
    height,
    x: pressed.x + before.x - after.x,
    y: pressed.y + before.y - after.y,
    fontSize: pressed.fontSize * factor,
  }
}
