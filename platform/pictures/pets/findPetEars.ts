import type { Box, Point, Seen } from '../../sight/Seen'

/** In degrees: how finely one looks around a head, and how far apart its ears may be. */
const STEP = 5
const APART = { least: 35, most: 130 }
/** How far from the middle of a head ears end, and how much nearer the forehead between them is, in halves of its width. */
const [LEAST, MOST, DEEP] = [1.2, 2.2, 0.15]

type Ears = {
  /** Which way the head leans: to the right of the photo, in degrees. */
  lean: number
  /** Where the outline sinks between them, and how far they are apart. */
  forehead: Point
  width: number
}

/** The ears of an animal's head that leans, as it lies or plays: two tips in its outline, on any side. */
export function findPetEars({ width, figure }: Seen, head: Box): Ears | undefined {
  const half = head.width / 2
  const [x, y] = [head.x + half, head.y + half]
  const place = (degrees: number, far: number): Point => {
    const angle = (degrees * Math.PI) / 180
    return [x + Math.sin(angle) * far, y - Math.cos(angle) * far]
  }
  const rays = Array.from({ length: 360 / STEP }, (_, index) => {
    let far = half * 0.4
    for (; far < half * 3; far += half / 40) {
      const [column, row] = place(index * STEP, far).map(Math.round)
      if (column < 0 || column >= width || !(figure[row * width + column] > 0.5)) break
    }
    return far / half
  })
  const at = (index: number) => rays[(index + rays.length) % rays.length]
  const tips = rays.flatMap((far, index) => {
    const isTip = far > LEAST && far < MOST && [-2, -1, 1, 2].every(step => at(index + step) <= far)
    return isTip ? [index] : []
  })
  let best: { worth: number; ears: Ears } | undefined
  for (const one of tips)
    for (const step of tips.map(other => (other - one + rays.length) % rays.length)) {
      if (step * STEP < APART.least || step * STEP > APART.most) continue
      const between = Array.from({ length: step - 1 }, (_, index) => at(one + 1 + index))
      const least = Math.min(...between)
      const deep = Math.min(at(one), at(one + step)) - least
      const lean = (((((one + step / 2) * STEP + 180) % 360) + 360) % 360) - 180
      const worth = deep - Math.abs(lean) / 200
      if (deep < DEEP || Math.abs(lean) > 75 || worth < (best?.worth ?? -1)) continue
      const [[left, top], [right, bottom]] = [one, one + step].map(tip => place(tip * STEP, at(tip) * half))
      const ears = {
        lean,
        forehead: place(lean, least * half),
        width: Math.hypot(right - left, bottom - top),
      }
      best = { worth, ears }
    }
  return best?.ears
}

/** How much of a head's width an ear takes near its tip, how far from the middle it is in profile, and how far before it a hat sits, and how much lower at the most. */
const PROFILE = { wide: 0.3, aside: 0.2, before: 0.33, slope: 0.14, deepest: 0.3 }

/** Of a head in profile one ear stands out behind the forehead. */
export function findProfile({ width, figure }: Seen, head: Box): Ears | undefined {
  const isIn = (x: number, y: number) =>
    x >= 0 && x < width && figure[Math.round(y) * width + Math.round(x)] > 0.5
  const level = Math.round(head.y + head.width * 0.08)
  const [from, to] = [Math.round(head.x), Math.round(head.x + head.width)]
  const row = Array.from({ length: to - from }, (_, index) => from + index).filter(x => isIn(x, level))
  if (!row.length) return undefined
  const [left, right] = [row[0], row[row.length - 1]]
  const ear = (left + right) / 2
  const aside = (ear - head.x) / head.width - 0.5
  if (level < head.width * 0.1 || right - left > head.width * PROFILE.wide || Math.abs(aside) < PROFILE.aside)
    return undefined
  const x = ear - Math.sign(aside) * head.width * PROFILE.before
  const [before, here, behind] = [-PROFILE.slope / 2, 0, PROFILE.slope / 2].map(step => {
    let y = level
    while (y < head.y + head.width && !isIn(x + step * head.width, y)) y++
    return y
  })
  // Further down are a back or a chest.
  if (here - level > head.width * PROFILE.deepest) return undefined
  const lean = (Math.atan2(behind - before, PROFILE.slope * head.width) * 180) / Math.PI
  return { lean, forehead: [x, here], width: head.width * PROFILE.before }
}
