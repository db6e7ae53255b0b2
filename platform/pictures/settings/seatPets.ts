import type { Box } from '../../sight/Seen'
import type { CutOut, Guest } from '../guests/Guest'
import type { Scene } from '../kit/Scene'

type Pet = {
  figure: CutOut
  /** What shows above the blanket, in pixels of the photo. */
  shown: Box
  /** How long the side of a square is that is as large as the whole animal. */
  side: number
}

/** In parts of the picture: the most that one of them takes, and both together. */
const [WIDEST, TALLEST, TOGETHER] = [0.5, 0.56, 0.78]
const GAP = 0.015
/** Of somebody who is cut off below, that much more is under the blanket. */
const HIDDEN = 1.35
/** Legs leave more of a row free than a belly does. */
const BELLY = 0.74
/** Nobody lies on top of the blanket. */
const TUCKED = 0.94

/** How wide a head behind the sofa is, how much of it one sees, and where those of two animals are. */
const [BEHIND, SHOWN, SIDES] = [0.16, 0.9, [0.25, 0.86]]
/** Where whoever sits alone beside one of them is. */
const ALONE = [0.6, 0.4]

/** Of whom a photo shows only the face, only the head looks over the back of the sofa, which ends at `top`. */
export function lookOver({ pen, width }: Scene, guests: Guest[], top: number) {
  for (const [index, { figure, petHead, photo }] of guests.entries()) {
    if (!figure || !petHead || !photo.seen.isCut) continue
    const scale = (width * BEHIND) / petHead.width
    const { box, sheet } = figure
    pen.picture(sheet, {
      x: width * SIDES[index % 2] - (petHead.x + petHead.width / 2 - box.x) * scale,
      y: top - (petHead.y + petHead.height * SHOWN - box.y) * scale,
      width: box.width * scale,
      height: box.height * scale,
    })
  }
}

/** Up to two animals side by side on a sofa, as large as each other, and tucked in: those who stand up to the belly. */
export function seatPets({ pen, width, height }: Scene, guests: Guest[], seat: number) {
  const isSeated = ({ photo }: Guest) => !photo.seen.isCut
  const pets = guests
    .filter(isSeated)
    .flatMap(guest => measurePet(guest) ?? [])
    .slice(0, 2)
  // Whoever sits alone leaves the other side to the one behind.
  const behind = guests.findIndex(guest => !isSeated(guest))
  const middle = behind < 0 ? 0.5 : ALONE[behind % 2]
  if (!pets.length) return
  const gap = width * GAP
  const most = pets.map(
    ({ shown, side }) => Math.min((width * WIDEST) / shown.width, (height * TALLEST) / shown.height) * side,
  )
  const all = pets.reduce((sum, { shown, side }) => sum + shown.width / side, 0)
  const size = Math.min(...most, (width * TOGETHER - gap) / all)
  const from = width * middle - (all * size + gap * (pets.length - 1)) / 2
  let x = from
  for (const { figure, shown, side } of pets) {
    const scale = size / side
    const { box, sheet } = figure
    pen.shadow(x + (shown.width * scale) / 2, seat, shown.width * scale * 0.56, 0.5)
    pen.place({ clip: `M0 0H${width}V${seat + height * 0.012}H0Z` }, () =>
      pen.picture(sheet, {
        x: x - (shown.x - box.x) * scale,
        y: seat - shown.height * scale,
        width: box.width * scale,
        height: box.height * scale,
      }),
    )
    x += shown.width * scale + gap
  }
}

function measurePet({ figure, photo, petHead }: Guest): Pet | undefined {
  if (!figure) return undefined
  const { box, ends } = figure
  const { figure: mask, width } = photo.seen
  const rows = Array.from({ length: Math.floor(box.height) }, (_, row) => {
    const start = Math.round(box.y + row) * width + Math.round(box.x)
    return mask.subarray(start, start + Math.round(box.width))
  })
  const filled = rows.map(row => row.reduce((sum, value) => sum + value, 0))
  const side = Math.sqrt(filled.reduce((sum, row) => sum + row, 0))
  const widest = Math.max(...filled)
  const belly = ends.bottom ? rows.length : filled.findLastIndex(row => row > widest * BELLY)
  // Whoever sniffs at the ground keeps the snout above the blanket.
  const chin = petHead ? petHead.y + petHead.height - box.y : 0
  const height = Math.min(Math.max(belly, chin), box.height * TUCKED)
  const upper = rows.slice(0, Math.round(height))
  const left = Math.min(...upper.map(row => row.findIndex(value => value > 0.5)).filter(at => at >= 0))
  const right = Math.max(...upper.map(row => row.findLastIndex(value => value > 0.5)))
  return {
    figure,
    shown: { x: box.x + left, y: box.y, width: right - left, height },
    side: ends.bottom ? side * HIDDEN : side,
  }
}
