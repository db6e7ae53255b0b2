import type { Size } from '../../sight/plane/resizePlane'
import type { Face, Seen } from '../../sight/Seen'
import type { Guest } from './Guest'
import { type Standing, standTogether } from './standTogether'

/**
 * How large somebody is: from the eyes to the chin, in parts of the height, what shows below the eyes, and where. They
 * come closer by `closest` at the most.
 */
type Wishes = { face: number; bust: number; x: number; closest?: number }

const CLOSEST = 1.28
const FILLING = 1.6
/** So much air is beside a face, in parts of the width, unless the photo itself ends there. */
const BESIDE = 0.07

/** Whoever's photo ends soon below the chin is as tall as others if they come closer. */
export function comeCloser(
  { width, height }: Size,
  guest: Guest,
  { face, bust, x, closest = CLOSEST }: Wishes,
): Standing | undefined {
  const row = { x: width * x, width: width * 1.4, foot: height, height: height * 0.8, bust }
  const [far] = standTogether([guest], { ...row, face: height * face })
  if (!far) return undefined
  const shown = (height - far.chin[1]) / far.face + 1
  const [near] = standTogether([guest], {
    ...row,
    face: height * face * Math.max(Math.min(closest, Math.max(1, bust / shown)), fillWidth(far, width)),
  })
  return near && { ...near, place: { ...near.place, x: near.place.x + leaveAir(near, width) } }
}

/** How much closer somebody comes whom the photo cuts off on both sides: nobody ends in the middle of a picture. */
function fillWidth({ guest, place, figure }: Standing, width: number): number {
  const { left, right } = figure.ends
  return left && right ? Math.min(FILLING, (width * 1.01) / (guest.photo.seen.width * place.scale)) : 1
}

/**
 * How far somebody moves so that the edge of the picture does not touch their face. Where the photo cuts off their head,
 * the picture ends, too.
 */
function leaveAir({ guest, place, figure }: Standing, width: number): number {
  const [head] = guest.heads
  if (!head) return 0
  const { seen } = guest.photo
  if (isSawn(seen, head.face, 0)) return Math.min(0, -place.x - 1)
  if (isSawn(seen, head.face, seen.width - 1))
    return Math.max(0, width - place.x - seen.width * place.scale + 1)
  // So does it where it cuts off a shoulder.
  const [left, right] = [place.x, width - place.x - seen.width * place.scale]
  if (figure.ends.left) return Math.min(0, -left)
  if (figure.ends.right && right > 0) return right
  return Math.max(0, width * BESIDE - place.x - head.face.box.x * place.scale)
}

/** Whether hair or a cheek touches a side of the photo. */
function isSawn({ width, figure }: Seen, { box }: Face, column: number): boolean {
  const [from, to] = [box.y - box.height * 0.2, box.y + box.height * 0.9].map(row =>
    Math.max(0, Math.round(row)),
  )
  let touched = 0
  for (let row = from; row < to; row++) if (figure[row * width + column] > 0.5) touched++
  return touched > (to - from) * 0.3
}
