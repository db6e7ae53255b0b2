import type { Box } from '../../sight/Seen'
import type { CutOut, Guest } from '../guests/Guest'
import { type Colour, darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'

type Pet = {
  figure: CutOut
  /** What shows above the blanket, in pixels of the photo. */
  shown: Box
  /** How long the side of a square is that is as large as the whole animal. */
  side: number
}

/** In parts of the picture: the most that one of them takes, and both together. */
const [WIDEST, TALLEST, TOGETHER] = [0.5, 0.56, 0.84]
const GAP = 0.015
/** Of somebody who is cut off below, that much more is under the blanket. */
const HIDDEN = 1.35
/** Legs leave more of a row free than a belly does. */
const BELLY = 0.74
/** Nobody lies on top of the blanket. */
const TUCKED = 0.94

/** Up to two animals side by side on a sofa, as large as each other, and tucked in: those who stand up to the belly. */
export function seatPets({ pen, width, height }: Scene, guests: Guest[], seat: { y: number; edge: number }) {
  const pets = guests.flatMap(guest => measurePet(guest) ?? []).slice(0, 2)
  if (!pets.length) return
  const gap = width * GAP
  const most = pets.map(
    ({ shown, side }) => Math.min((width * WIDEST) / shown.width, (height * TALLEST) / shown.height) * side,
  )
  const all = pets.reduce((sum, { shown, side }) => sum + shown.width / side, 0)
  const size = Math.min(...most, (width * TOGETHER - gap) / all)
  const from = (width - all * size - gap * (pets.length - 1)) / 2
  let x = from
  for (const { figure, shown, side } of pets) {
    const scale = size / side
    const { box, sheet } = figure
    pen.shadow(x + (shown.width * scale) / 2, seat.y, shown.width * scale * 0.56, 0.5)
    pen.place({ clip: `M0 0H${width}V${seat.y + height * 0.012}H0Z` }, () =>
      pen.picture(sheet, {
        x: x - (shown.x - box.x) * scale,
        y: seat.y - shown.height * scale,
        width: box.width * scale,
        height: box.height * scale,
      }),
    )
    x += shown.width * scale + gap
  }
  const air = width * 0.035
  const hem = seat.edge + height * 0.1
  drawThrow(pen, { from: from - air, to: x - gap + air, top: seat.y, edge: seat.edge, hem }, '#e9a23b')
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

type Fall = { from: number; to: number; top: number; edge: number; hem: number }

/** A woven blanket that lies on the seat and hangs down in front of it. */
function drawThrow(pen: Pen, { from, to, top, edge, hem }: Fall, colour: Colour) {
  const [wide, soft] = [to - from, Math.min((to - from) * 0.09, (edge - top) * 1.2)]
  const at = (share: number) => from + wide * share
  const d = `M${from} ${hem}V${edge}C${from} ${top + (edge - top) * 0.3} ${from + soft * 0.4} ${top} ${from + soft} ${top}C${at(0.35)} ${top - 7} ${at(0.42)} ${top + 7} ${at(0.5)} ${top + 3}C${at(0.6)} ${top - 6} ${at(0.7)} ${top - 3} ${to - soft} ${top}C${to - soft * 0.4} ${top} ${to} ${top + (edge - top) * 0.3} ${to} ${edge}V${hem}Q${at(0.75)} ${hem + 7} ${at(0.5)} ${hem}T${from} ${hem}Z`
  for (let x = from + 4; x < to - 2; x += 9) pen.line(`M${x} ${hem - 4}v15`, lighten(colour, 0.5), 2.4)
  pen.path(d, pen.linear([lighten(colour, 0.16), darken(colour, 0.16)]))
  pen.place({ clip: d }, () => {
    const stripes = [
      [0.3, lighten(colour, 0.6)],
      [0.5, '#d9604a'],
      [0.7, lighten(colour, 0.6)],
    ] as const
    for (const [share, stripe] of stripes)
      pen.line(`M${from} ${edge + (hem - edge) * share}q${wide / 4} 6 ${wide / 2} 0t${wide / 2} 0`, stripe, 6)
    // It falls in soft folds.
    const folds = Array.from({ length: 15 }, (_, index): [Colour, number] => [
      darken(colour, 0.5),
      [0, 0.26, 0.08][(index * 2) % 3],
    ])
    pen.rect(from, top - 9, wide, hem - top + 20, pen.linear(folds, 1, 0))
  })
}
