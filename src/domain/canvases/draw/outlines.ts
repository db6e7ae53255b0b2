/*
 * Draws stars, polygons, ellipses and speech bubbles as paths that fill a box whose upper left
 * corner is the origin. A caller picks an outline by class name and hands it a pen, the size of
 * the box and the attributes of the node, which are checked and limited before use. Stars and
 * polygons first place their corners and then share one routine that rounds them, while ellipses
 * and bubbles call the pen directly. The tails of bubbles reach beyond the box.
 */
import type { CanvasNode } from '#/foundation/api/records/workflows'

/** What an outline is drawn with: a canvas, or whatever else keeps a path. */
export type Pen = Pick<CanvasPath, 'moveTo' | 'lineTo' | 'bezierCurveTo' | 'ellipse' | 'arcTo' | 'closePath'>
type Point = { x: number; y: number }
type Outline = (pen: Pen, width: number, height: number, attrs: CanvasNode['attrs']) => void

const TURN = 2 * Math.PI
const STAR_WAIST = 0.382
/** How far a speech bubble's tail reaches out of its box. */
const TAIL = 25
/**
 * From this share of a turn on, an ellipse counts as closed, so a sweep of 0.999995 shows no cut
 * to the middle.
 */
const WHOLE = 0.99999

/** The shapes that the library lacks, by their class names. Each fills its box. */
export const OUTLINES: Record<string, Outline | undefined> = {
  VStar(pen, width, height, attrs) {
    const waist = clamp(numberOf(attrs.ratio, STAR_WAIST), 0, 1)
    // Points and waists take turns, so there are twice as many corners as points: even indexes
    // reach the edge of the box, odd ones the waist.
    const corners = placeCorners(2 * countOf(attrs, 5), width, height, index => (index % 2 ? waist : 1))
    drawRounded(pen, corners, numberOf(attrs.cornerRadius, 0))
  },

  VPolygon(pen, width, height, attrs) {
    drawRounded(
      pen,
      placeCorners(countOf(attrs, 3), width, height, () => 1),
      numberOf(attrs.cornerRadius, 0),
    )
  },

  /** All of an ellipse, or a piece of it like that of a cake. */
  VEllipse(pen, width, height, attrs) {
    const [x, y] = [width / 2, height / 2]
    const start = (numberOf(attrs.start, 0) / 360) * TURN
    const sweep = clamp(numberOf(attrs.sweep, 1), -1, 1)
    const isWhole = Math.abs(sweep) >= WHOLE
    // A piece begins in the middle and goes out to where its arc starts. With a sweep of 0 this
    // one line is all that is drawn.
    if (!isWhole) {
      pen.moveTo(x, y)
      pen.lineTo(x + x * Math.cos(start), y + y * Math.sin(start))
    }
    // A whole ellipse runs one full turn clockwise, even for a sweep of -1. A negative piece needs
    // the last flag, or the pen would draw the rest of the ellipse instead of the piece.
    if (sweep) pen.ellipse(x, y, x, y, 0, start, start + (isWhole ? 1 : sweep) * TURN, !isWhole && sweep < 0)
    if (sweep) pen.closePath()
  },

  VEllipseMsg(pen, width, height) {
    const [x, y] = [width / 2, height / 2]
    const from = TURN / 8
    // The gap for the tail starts at 45 degrees and is at most 18 degrees wide. It narrows once
    // the box is more than twice as wide as high: at 400 by 100 it is 9 degrees. The ellipse is
    // drawn from the end of the gap round to its start, and the tail closes it.
    const to = from + (TURN / 20) * Math.min((2 * height) / width, 1)
    const middle = (from + to) / 2
    pen.ellipse(x, y, x, y, 0, to, from + TURN)
    pen.lineTo(x + (x + TAIL) * Math.cos(middle), y + (y + TAIL) * Math.sin(middle))
    pen.closePath()
  },

  VRectMsg(pen, width, height, attrs) {
    // A quarter of the width is just the room between the right edge and the root of the tail, so
    // the lower right curve ends at the root at the latest.
    const radius = clamp(numberOf(attrs.cornerRadius, 10), 0, width / 4)
    const root = (3 * width) / 4
    const [tipX, tipY] = [root + 5, height + TAIL]
    if (radius) {
      pen.moveTo(width / 2, 0)
      pen.arcTo(width, 0, width, height, radius)
      pen.arcTo(width, height, root, height, radius)
      pen.arcTo(root, height, tipX, tipY, 1)
      pen.lineTo(tipX, tipY)
      pen.arcTo(root - 40, height, 0, height, 2)
      pen.arcTo(0, height, 0, 0, radius)
      pen.arcTo(0, 0, width, 0, radius)
    } else {
      pen.moveTo(0, 0)
      pen.lineTo(width, 0)
      pen.lineTo(width, height)
      pen.lineTo(root, height)
      pen.lineTo(tipX, tipY)
      pen.lineTo(root - 50, height)
      pen.lineTo(0, height)
    }
    pen.closePath()
  },
}

const numberOf = (value: unknown, usual: number) => (typeof value === 'number' ? value : usual)
const clamp = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most)
const MOST_CORNERS = 1000
const countOf = ({ count }: CanvasNode['attrs'], usual: number) =>
  clamp(Math.floor(numberOf(count, usual)), 3, MOST_CORNERS)

/** From the top on, clockwise. */
const placeCorners = (count: number, width: number, height: number, reachOf: (index: number) => number) =>
  Array.from({ length: count }, (_, index): Point => {
    // The angle is counted from the top, hence sine for x and minus cosine for y, which grows
    // downwards. The second of three corners in a box of 100 lies at 120 degrees, at (93.3, 75).
    const angle = (index / count) * TURN
    const reach = reachOf(index) / 2
    return { x: width * (0.5 + Math.sin(angle) * reach), y: height * (0.5 - Math.cos(angle) * reach) }
  })

/** Corners are as round as wanted, as long as they fit on their edges. */
function drawRounded(pen: Pen, corners: Point[], wanted: number) {
  const { length } = corners
  const places = corners.map((corner, index) => {
    const before = corners[(index + length - 1) % length]
    const after = corners[(index + 1) % length]
    return { corner, before, after, half: angleAt(corner, before, after) / 2 }
  })
  // A curve takes radius / tan(half) of each edge it touches, and two curves share an edge. The
  // largest radius for an edge is therefore its length divided by the sum of both shares: 70.7 /
  // (1 + 1) = 35.4 for a square standing on its corner in a box of 100.
  const limits = places.map(({ corner, after, half }, index) => {
    const next = places[(index + 1) % length].half
    return distance(corner, after) / (1 / Math.tan(half) + 1 / Math.tan(next))
  })
  // The tightest edge sets one radius for all corners, and a negative wish counts as 0.
  const radius = Math.max(0, Math.min(wanted, ...limits))
  // The first corner comes last, so that the outline doesn't begin in the middle of a curve.
  const [first, ...others] = places
  for (const [index, { corner, before, after, half }] of [...others, first].entries()) {
    const reach = radius / Math.tan(half)
    // The usual approximation of a circular arc by one Bézier curve: its handles are 4/3 * tan(arc
    // / 4) * radius long, and the arc turns by 180 degrees less the angle of the corner. Measured
    // from the corner, that length comes off the reach.
    const handle = reach - (4 / 3) * Math.tan((Math.PI - 2 * half) / 4) * radius
    const from = towards(corner, before, reach)
    if (index) pen.lineTo(from.x, from.y)
    else pen.moveTo(from.x, from.y)
    // Without a radius the reach is 0, so the line has already gone to the corner itself.
    if (!radius) continue
    const [one, two, to] = [
      towards(corner, before, handle),
      towards(corner, after, handle),
      towards(corner, after, reach),
    ]
    pen.bezierCurveTo(one.x, one.y, two.x, two.y, to.x, to.y)
  }
  pen.closePath()
}

const distance = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y)

/**
 * The law of cosines. Rounding can push the cosine slightly past 1 or -1, where acos would give
 * NaN, hence the clamp.
 */
function angleAt(corner: Point, before: Point, after: Point): number {
  const [a, b, opposite] = [distance(corner, before), distance(corner, after), distance(before, after)]
  return Math.acos(clamp((a * a + b * b - opposite * opposite) / (2 * a * b), -1, 1))
}

function towards(from: Point, to: Point, way: number): Point {
  // The 1 keeps two points in the same place from causing a division by zero.
  const share = way / (distance(from, to) || 1)
  return { x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share }
}
