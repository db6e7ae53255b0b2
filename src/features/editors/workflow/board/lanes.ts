import type { FlowNode } from '#/domain/workflows/model/FlowNode'
import { WORK_BAND } from '#/domain/workflows/model/rows'

/** Where a long line goes straight down, beside the cards of the rows that it passes. */
export interface Lane {
  x: number
  top: number
  bottom: number
}

/** From a card to the line beside it, and from there to the next. */
const BESIDE_PX = 18
const APART_PX = 10
const MOST_BESIDE = 4

/**
 * The shortest way past these rows on which nothing covers the line. `taken`: the lanes of other lines. Nothing if there is
 * no row to pass.
 */
export function findLane(passed: FlowNode[][], from: number, to: number, taken: Lane[]): Lane | undefined {
  const [first, last] = [passed.at(0)?.at(0), passed.at(-1)?.at(0)]
  if (!first || !last) return undefined
  const cards = passed.flat().map(({ position, width }) => ({ left: position.x, right: position.x + width }))
  const isFree = (x: number) => cards.every(({ left, right }) => x < left - APART_PX || x > right + APART_PX)
  const isOwn = (x: number) => taken.every(lane => Math.abs(lane.x - x) >= APART_PX)
  const beside = cards.flatMap(({ left, right }) =>
    Array.from({ length: MOST_BESIDE }, (_, index) => BESIDE_PX + index * APART_PX).flatMap(away => [
      left - away,
      right + away,
    ]),
  )
  const lengthOf = (x: number) => Math.abs(x - from) + Math.abs(x - to)
  const [x] = [from, to, ...beside.filter(isOwn)].filter(isFree).sort((a, b) => lengthOf(a) - lengthOf(b))
  if (x === undefined) return undefined
  return { x, top: first.position.y - APART_PX, bottom: last.position.y + WORK_BAND.height + APART_PX }
}

interface Ends {
  sourceX: number
  sourceY: number
  targetX: number
  targetY: number
}

/** The way of a line through its lane, and its middle. Nothing while an end is being carried elsewhere. */
export function drawThroughLane(
  { sourceX, sourceY, targetX, targetY }: Ends,
  { x, top, bottom }: Lane,
): [path: string, middleX: number, middleY: number] | undefined {
  if (sourceY > top || targetY < bottom) return undefined
  const bend = (fromX: number, fromY: number, toX: number, toY: number) => {
    const middle = (fromY + toY) / 2
    return `C${fromX} ${middle} ${toX} ${middle} ${toX} ${toY}`
  }
  const path = `M${sourceX} ${sourceY}${bend(sourceX, sourceY, x, top)}V${bottom}${bend(x, bottom, targetX, targetY)}`
  return [path, x, (top + bottom) / 2]
}
