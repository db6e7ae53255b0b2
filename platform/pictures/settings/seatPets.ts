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
/** So many times as large as its head an animal is at least, however close it was. */
const HEADS = 2.5
/** Legs leave more of a row free than a belly does. */
const BELLY = 0.74
/** Nobody lies on top of the blanket, and whoever sits has the paws under it, but cushions show what is printed on them. */
const TUCKED = { sitting: 0.84, lying: 0.92, cushion: 0.985, bust: 0.98 }
/** Whatever ends lower than this stands on the ground, in parts of an animal's height. */
const LEGS = 0.66
/** How much smaller a cushion is than an animal. */
const CUSHION = 1.12

/** Up to two animals side by side on a sofa, as large as each other, and tucked in: those who stand up to the belly. */
export function seatPets({ pen, width, height }: Scene, guests: Guest[], seat: number) {
  const pets = guests.flatMap(guest => measurePet(guest) ?? []).slice(0, 2)
  if (!pets.length) return
  const gap = width * GAP
  const most = pets.map(
    ({ shown, side }) => Math.min((width * WIDEST) / shown.width, (height * TALLEST) / shown.height) * side,
  )
  const all = pets.reduce((sum, { shown, side }) => sum + shown.width / side, 0)
  const size = Math.min(...most, (width * TOGETHER - gap) / all)
  let x = width / 2 - (all * size + gap * (pets.length - 1)) / 2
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
  const paws = findPaws(rows)
  const chin = petHead ? petHead.y + petHead.height - box.y : 0
  const height = photo.seen.isFramed
    ? box.height * TUCKED.cushion
    : Math.min(
        Math.max(belly, chin),
        paws,
        box.height *
          (photo.seen.isCut ? TUCKED.bust : box.height > box.width ? TUCKED.sitting : TUCKED.lying),
      )
  const upper = rows.slice(0, Math.round(height))
  const left = Math.min(...upper.map(row => row.findIndex(value => value > 0.5)).filter(at => at >= 0))
  const right = Math.max(...upper.map(row => row.findLastIndex(value => value > 0.5)))
  return {
    figure,
    shown: { x: box.x + left, y: box.y, width: right - left, height },
    side: photo.seen.isFramed
      ? side * CUSHION
      : ends.bottom
        ? Math.max(side * HIDDEN, (petHead?.width ?? 0) * HEADS)
        : side,
  }
}

/** How high above the lowest row the paws are that stand further back, so that all of them are under the blanket. */
function findPaws(rows: Float32Array[]): number {
  const ends = Array.from(rows[0], (_, column) => rows.findLastIndex(row => row[column] > 0.5))
  const low = ends.filter(end => end > rows.length * LEGS).sort((a, b) => a - b)
  return low[Math.floor(low.length * 0.1)] ?? rows.length
}
