import type { Photo } from '../../sight/Seen'
import type { CutOut } from '../guests/Guest'

/** An animal and where it lies in its photo. */
export type Pet = { photo: Photo; figure?: Pick<CutOut, 'box' | 'ends'> }

type Part = { x: number; y: number; width: number; height: number }

/** Where a hat sits: between the ears, on the forehead, as wide as that is. */
type Brow = { x: number; y: number; width: number }

const ROWS = 48
/** Who is longer than this lies on a side; whose head stands out is no wider than this near the top. */
const [LONGEST, SLENDER] = [1.6, 0.45]
/** Ears and forehead lie in this share of an animal. */
const FOREHEAD = 0.2

/**
 * Guesses where an animal's head is: it stands highest, and ends where the figure first gets narrow below it or
 * suddenly wide, at the back. `top` is where a crown would sit, across.
 */
export function findPetHead({ photo, figure }: Pet): (Part & { top: number; brow: Brow }) | undefined {
  if (!figure) return undefined
  const { box, ends } = figure
  const { figure: mask, width } = photo.seen
  const rows = Array.from({ length: ROWS }, (_, index) => {
    const y = Math.min(mask.length / width - 1, Math.round(box.y + (box.height * (index + 0.5)) / ROWS))
    return { y, runs: findRuns(mask, width, y, box) }
  })
  const start = Math.round(ROWS * 0.1)
  const highest = rows.find(({ runs }) => runs.length)?.runs[0] ?? [box.x, box.x + box.width]
  let [left, right] = highest
  let widest = 0
  // A photo that cuts the animal off shows mostly its head.
  const [least, most] = ends.bottom ? [0.56, 0.8] : [0.36, 0.56]
  let end = Math.round(ROWS * most)
  // Sheep and pigs hold their heads before their bodies, where no outline shows them.
  const upper = rows[Math.round(ROWS * 0.18)].runs.reduce((sum, [from, to]) => sum + to - from, 0)
  const isUpright = box.width < box.height * LONGEST
  const isClear = ends.bottom || (isUpright && (upper < box.width * SLENDER || !standsOnLegs(rows, box)))
  if (!isClear) return undefined
  for (let row = start; row < ROWS * most; row++) {
    // Both ears belong to one head.
    const near = rows[row].runs.filter(
      run => run[1] > left - box.width * 0.08 && run[0] < right + box.width * 0.08,
    )
    if (!near.length) continue
    const [from, to] = [Math.min(...near.map(run => run[0])), Math.max(...near.map(run => run[1]))]
    const reach = to - from
    const isBack = widest && reach > widest * 1.5 && row > ROWS * least * 0.7
    const isNeck = row > ROWS * least && reach < widest * 0.72
    if (isBack || isNeck) {
      end = row
      break
    }
    widest = Math.max(widest, reach)
    left = row === start ? from : Math.min(left, from)
    right = row === start ? to : Math.max(right, to)
  }
  // An animal that lies is all back: its head is hardly wider than the whole of it is high.
  const widestHead = box.height * (ends.bottom ? 1.2 : 0.85)
  const isLying = right - left > widestHead
  const top = isLying ? (highest[0] + highest[1]) / 2 : (left + right) / 2
  const x = isLying ? Math.max(box.x, top - widestHead / 2) : left
  return {
    x,
    y: box.y,
    width: isLying ? widestHead : right - left,
    height: rows[end].y - box.y,
    top,
    brow: findBrow(rows, [left, right]),
  }
}

type Row = { y: number; runs: [number, number][] }

/** Between legs one sees through the middle. What is apart at a side is the tail of somebody who sits. */
function standsOnLegs(rows: Row[], box: Part): boolean {
  const isOpen = ({ runs }: Row) =>
    runs.some(([from], index) => {
      const middle = index && ((runs[index - 1][1] + from) / 2 - box.x) / box.width
      return middle > 0.25 && middle < 0.75
    })
  return rows.slice(Math.round(ROWS * 0.7)).filter(isOpen).length > ROWS * 0.08
}

function findBrow(rows: Row[], [left, right]: [number, number]): Brow {
  let [sum, all] = [0, 0]
  const upper = rows.slice(0, Math.round(ROWS * FOREHEAD))
  for (const [from, to] of upper.flatMap(({ runs }) => runs)) {
    // What lies beside the head is a back.
    if (from > right || to < left) continue
    sum += ((from + to) / 2) * (to - from)
    all += to - from
  }
  const x = sum / Math.max(1, all)
  const reachAt = (runs: [number, number][]) => {
    const [from, to] = runs.find(run => run[0] <= x && run[1] >= x) ?? [0, 0]
    return to - from
  }
  const width = Math.max(1, ...upper.map(({ runs }) => reachAt(runs)))
  // Ears stand out above it.
  const { y } = upper.find(({ runs }) => reachAt(runs) > width * 0.55) ?? rows[0]
  return { x, y, width }
}

function findRuns(mask: Float32Array, width: number, y: number, box: Part): [number, number][] {
  const runs: [number, number][] = []
  let from = -1
  for (let x = Math.floor(box.x); x <= box.x + box.width; x++) {
    const isInside = x < box.x + box.width && mask[y * width + x] > 0.5
    if (isInside && from < 0) from = x
    if (isInside || from < 0) continue
    if (x - from > box.width * 0.02) runs.push([from, x])
    from = -1
  }
  return runs
}
