import type { Box, Point } from '../../sight/Seen'
import { findPetEars, findProfile } from './findPetEars'
import { findPetHead, type Pet } from './findPetHead'

/** Where clothes begin below a head, and where and on how wide a forehead a hat sits. */
type PetHead = {
  head: Box
  neck: number
  brow: Point
  forehead: number
  /** How far it leans to the right, in degrees, if one sees that. */
  lean?: number
  isProfile?: boolean
  /** No ears stand out. */
  isRound?: boolean
}

/** Who leans less carries a hat as others do. */
const LEANING = 20

/** Where the head of an animal ends below, and where on it a hat sits. */
export function measurePetHead(guest: Pet): PetHead | undefined {
  const { width, figure, head, isFramed } = guest.photo.seen
  if (isFramed) return topOfFrame(width)
  const isIn = (x: number, y: number) =>
    x >= 0 && x < width && figure[Math.round(y) * width + Math.round(x)] > 0.5
  if (!head) {
    const close = findPetHead(guest)
    if (!close) return undefined
    const { brow } = close
    const profile = findProfile(guest.photo.seen, guest.figure?.box ?? close)
    if (profile)
      return {
        head: close,
        neck: close.y + close.height,
        brow: profile.forehead,
        forehead: profile.width,
        lean: profile.lean,
        isProfile: true,
      }
    const ears = findEars({ ...close, y: close.y + close.width * EARS.tall }, isIn)
    const at = ears ?? brow
    return { head: close, neck: close.y + close.height, brow: [at.x, at.y], forehead: at.width }
  }
  const [middle, level] = [head.x + head.width / 2, head.y + head.width / 2]
  const reachFrom = (x: number, step: -1 | 1) => {
    let y = level
    // Behind a head that hangs down a back may rise.
    while (y > 0 && Math.abs(y - level) < head.width && isIn(x, y + step)) y += step
    return y
  }
  const middleOf = (step: -1 | 1) =>
    [-0.12, -0.06, 0, 0.06, 0.12]
      .map(aside => reachFrom(middle + aside * head.width, step))
      .toSorted((a, b) => a - b)[2]
  const chin = Math.min(0.56, Math.max(0.4, (middleOf(1) - level) / head.width - 0.04))
  const neck = head.height > head.width ? head.y + head.height : level + chin * head.width
  const top = Math.max(middleOf(-1), level - head.width * 0.62) + head.width * 0.05
  const leaning = findPetEars(guest.photo.seen, head)
  if (leaning && Math.abs(leaning.lean) > LEANING)
    return { head, neck, brow: leaning.forehead, forehead: leaning.width, lean: leaning.lean }
  const ears = findEars(head, isIn)
  if (ears) return { head, neck, brow: [ears.x, ears.y], forehead: ears.width }
  let [left, right] = [middle, middle]
  while (left > head.x && isIn(left - 1, top)) left--
  while (right < head.x + head.width && isIn(right + 1, top)) right++
  return { head, neck, brow: [(left + right) / 2, top], forehead: right - left, isRound: true }
}

/** A hat hangs on the upper right of a round picture. */
function topOfFrame(width: number): PetHead {
  const [half, lean] = [width / 2, (HUNG * Math.PI) / 180]
  return {
    head: { x: 0, y: 0, width, height: width },
    neck: width,
    brow: [half + half * Math.sin(lean), half - half * Math.cos(lean)],
    forehead: half,
    lean: HUNG,
  }
}

const HUNG = 24

/** How much higher than the forehead between them ears are, how far apart, and how tall, in parts of a head's width. */
const EARS = { high: 0.14, apart: 0.3, tall: 0.3 }

/** Where the outline sinks between two ears, which may reach beyond the head that was found. */
function findEars(head: Box, isIn: (x: number, y: number) => boolean) {
  const step = head.width / 60
  const from = head.x - head.width * 0.1
  const tops = Array.from({ length: 73 }, (_, index) => {
    const x = from + index * step
    const level = head.y + head.width * 0.5
    let y = head.y - head.width * 0.6
    while (y < level && !isIn(x, y)) y += step
    return { x, y }
  })
  const highest = (part: typeof tops) => part.reduce((best, top) => (top.y < best.y ? top : best))
  let found: { x: number; y: number; width: number; deep: number } | undefined
  for (let index = 12; index < 61; index++) {
    const { y } = tops[index]
    const [left, right] = [highest(tops.slice(0, index)), highest(tops.slice(index + 1))]
    const deep = y - Math.max(left.y, right.y)
    const isApart = right.x - left.x > head.width * EARS.apart
    if (isApart && deep > head.width * EARS.high && deep > (found?.deep ?? 0))
      found = { x: (left.x + right.x) / 2, y, width: right.x - left.x, deep }
  }
  return found
}
