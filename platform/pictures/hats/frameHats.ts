import type { CutOut, Guest } from '../guests/Guest'
import type { Place } from '../guests/placeGuest'
import { measureFace } from '../heads/measureFace'

/** How much of the width hats take at the most, the air above them, and how long a face may be, in parts of the height. */
const [WIDEST, AIR, CLOSEST] = [0.94, 0.06, 0.25]
/** So much of the chest shows below the chin, in lengths from there to the eyes. */
const CHEST = 0.7
/** More air than this above a hat, and somebody comes closer instead: a wide brim may lose its ends for it. */
const [MOST_AIR, LOSS, LOSS_IN_GROUPS] = [0.1, 1.22, 1.08]
/** How far somebody may stand beside the middle, in parts of the width. */
const ASIDE = 0.24

/** Puts people into a picture so that their hats are whole, and as large as that allows. */
export function frameHats(
  { width, height }: { width: number; height: number },
  { figure, heads, photo }: Guest,
): Place {
  const faces = heads.map(({ face }) => measureFace(face))
  const hats = (photo.hats ?? []).map(({ box }) => box)
  const left = Math.min(...hats.map(({ x }) => x), ...faces.map(({ eyes, length }) => eyes[0] - length))
  const right = Math.max(
    ...hats.map(({ x, width: wide }) => x + wide),
    ...faces.map(({ eyes, length }) => eyes[0] + length),
  )
  const top = Math.min(...hats.map(({ y }) => y))
  const low = Math.max(...faces.map(({ chin, length }) => chin[1] + length * CHEST))
  const length = Math.max(...faces.map(face => face.length))
  const most = (width * WIDEST) / (right - left)
  const down = photo.raster.height
  const { ends } = figure as CutOut
  const wanted = Math.min(most, (height * CLOSEST) / length, (height * (1 - AIR)) / (low - top))
  // Where a photo ends, the picture does.
  const near = ends.bottom
    ? Math.min(most * (heads.length > 1 ? LOSS_IN_GROUPS : LOSS), (height * (1 - MOST_AIR)) / (down - top))
    : 0
  const { width: across } = photo.raster
  const scale = Math.max(wanted, near)
  const y = height * AIR - top * scale
  const x = width / 2 - ((left + right) / 2) * scale
  // Whom a photo cuts off at one side moves towards that side of the picture.
  const aside =
    ends.left === ends.right ? 0 : ends.left ? Math.min(0, -x) : Math.max(0, width - across * scale - x)
  const moved = Math.max(-ASIDE, Math.min(ASIDE, aside / width)) * width
  return { x: x + moved, y: ends.bottom ? Math.max(y, height - down * scale) : y, scale }
}
