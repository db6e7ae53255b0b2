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

/**
 * Where a dragged box comes to rest: with an edge or its middle exactly on those of others, if they are near. The nearest
 * counts, and of equally near ones the first: so the artboard comes last.
 */
export function snap<Dragged extends Box>(box: Dragged, others: Box[]): Dragged & { guides: Guide[] } {
  const snapped = { ...box, x: box.x + findShift(box, others, 'x'), y: box.y + findShift(box, others, 'y') }
  const guides = others.flatMap(other => [
    ...findAligned(snapped, other, 'x').map((x): Guide => {
      const [from, to] = spanOf(snapped, other, 'y')
      return [x, from, x, to]
    }),
    ...findAligned(snapped, other, 'y').map((y): Guide => {
      const [from, to] = spanOf(snapped, other, 'x')
      return [from, y, to, y]
    }),
  ])
  return { ...snapped, guides }
}

function linesOf(box: Box, axis: Axis): number[] {
  const side = box[SIDES[axis]]
  return [box[axis], box[axis] + side / 2, box[axis] + side]
}

function findShift(box: Box, others: Box[], axis: Axis): number {
  const own = linesOf(box, axis)
  const shifts = others.flatMap(other => {
    const lines = linesOf(other, axis)
    return own.flatMap(from => lines.map(to => to - from))
  })
  const near = shifts.filter(shift => Math.abs(shift) <= SNAP_DISTANCE)
  return near.reduce((best, shift) => (Math.abs(shift) < Math.abs(best) ? shift : best), near[0] ?? 0)
}

/** At most one line of the other for each of the box. */
function findAligned(box: Box, other: Box, axis: Axis): number[] {
  const lines = linesOf(other, axis)
  return linesOf(box, axis).flatMap(own => lines.find(line => Math.abs(line - own) < ALIGNED_DISTANCE) ?? [])
}

function spanOf(a: Box, b: Box, axis: Axis): [number, number] {
  const side = SIDES[axis]
  return [Math.min(a[axis], b[axis]), Math.max(a[axis] + a[side], b[axis] + b[side])]
}
