/** In the units of the drawing, as if it were not turned. */
export interface Box {
  x: number
  y: number
  width: number
  height: number
}

/** From one point to another: x, y, x, y. */
export type Guide = [number, number, number, number]

const SNAP_DISTANCE = 10
const ALIGNED_DISTANCE = 2

type Axis = 'x' | 'y'
const SIDES = { x: 'width', y: 'height' } as const
/** Both edges and the middle. */
const LINES = [0, 0.5, 1]

/**
 * Where a dragged box comes to rest: with an edge or its middle exactly on those of others, if they are near. The nearest
 * counts, and of equally near ones the first: so the artboard comes last.
 */
export function snap<Dragged extends Box>(box: Dragged, others: Box[]): Dragged & { guides: Guide[] } {
  const snapped = { ...box, x: box.x + findShift(box, others, 'x'), y: box.y + findShift(box, others, 'y') }
  const upright = findSpans(snapped, others, 'x').map(([x, from, to]): Guide => [x, from, x, to])
  const level = findSpans(snapped, others, 'y').map(([y, from, to]): Guide => [from, y, to, y])
  return { ...snapped, guides: [...upright, ...level] }
}

// These run at each move of the pointer for all that lies on the canvas, so they make nothing new for each.

/** Whether lines of both can be so close to each other. For most they can't. */
function isNear(box: Box, other: Box, axis: Axis, distance: number): boolean {
  const gap =
    axis === 'x'
      ? Math.max(other.x - box.x - box.width, box.x - other.x - other.width)
      : Math.max(other.y - box.y - box.height, box.y - other.y - other.height)
  return gap <= distance
}

function findShift(box: Box, others: Box[], axis: Axis): number {
  const side = SIDES[axis]
  let best = Number.POSITIVE_INFINITY
  for (const other of others) {
    if (!isNear(box, other, axis, SNAP_DISTANCE)) continue
    for (const own of LINES)
      for (const line of LINES) {
        const shift = other[axis] + other[side] * line - box[axis] - box[side] * own
        if (Math.abs(shift) < Math.abs(best)) best = shift
      }
  }
  return Math.abs(best) <= SNAP_DISTANCE ? best : 0
}

type Span = [at: number, from: number, to: number]

/** The lines that the box shares with others, each as long as all that stand on it. */
function findSpans(box: Box, others: Box[], axis: Axis): Span[] {
  const side = SIDES[axis]
  const across = axis === 'x' ? 'y' : 'x'
  const length = SIDES[across]
  const spans = new Map<number, Span>()
  for (const other of others) {
    if (!isNear(box, other, axis, ALIGNED_DISTANCE)) continue
    for (const own of LINES)
      for (const line of LINES) {
        const at = other[axis] + other[side] * line
        if (Math.abs(at - box[axis] - box[side] * own) >= ALIGNED_DISTANCE) continue
        const [, from, to] = spans.get(at) ?? [at, box[across], box[across] + box[length]]
        spans.set(at, [at, Math.min(from, other[across]), Math.max(to, other[across] + other[length])])
        // One for each line of the box.
        break
      }
  }
  return [...spans.values()]
}
