import type { Box, Point } from '../../sight/Seen'
import { findPetHead } from '../guests/findPetHead'
import type { Guest } from '../guests/Guest'
import { type Colour, darken } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import { describePerson } from '../people/describePerson'
import { drawGala, drawRuff, type Gala } from '../people/gala'
import { drawHat } from '../people/hats'
import { type GuestScene, showGuest } from './showGuest'

/** A head as wide as this fits clothes that are drawn for people. */
const WIDTH = 205
const COLLAR = { half: 88, front: 36, turn: 0, shoulders: [44, 44] as [number, number] }
const NECK = 'M-88 -96H88V60H-88Z'
/** Shoulders, and above them the round in which the neck shows. */
const BUST =
  'M-92 -46C-84 10 -44 34 0 36C44 34 84 10 92 -46C104 8 150 26 196 52C250 84 268 190 280 900H-280C-268 190 -250 84 -196 52C-150 26 -104 8 -92 -46Z'
/** How much of the picture's height lies above the hat, and above the collar. */
const [AIR, CHEST] = [0.075, 0.59]
const HAT = 66

type Worn = { head: Box; neck: number; brow: Point; forehead: number }

/** An animal's own head in the robes of its rank. */
export function crownPet(scene: GuestScene, gala: Gala) {
  const { pen, width, height, wish, guests } = scene
  const [guest] = guests
  const worn = measureHead(guest)
  if (!worn || !guest.figure) return void showGuest(scene, () => undefined)
  const { sheet, box } = guest.figure
  const { head, neck, brow, forehead } = worn
  const { hat } = describePerson('', wish)
  const unit = head.width / WIDTH
  const hatSize = Math.min(1.1, Math.max(0.85, forehead / unit / 130))
  const tall = neck - brow[1] + (hat ? HAT * hatSize : 0) * unit
  const scale = Math.min((width * 0.56) / head.width, (height * (CHEST - AIR)) / tall)
  const [x, y] = [width / 2 - (head.x + head.width / 2) * scale, height * CHEST - neck * scale]
  const place = { x: width / 2, y: height * CHEST, scale: unit * scale }
  const fur = findFur(guest, head)
  pen.startFigure()
  pen.place(place, () => pen.path(NECK, pen.linear([fur, darken(fur, 0.4)])))
  pen.place({ clip: `M0 0H${width}V${place.y + 44 * place.scale}H0Z` }, () =>
    pen.picture(sheet, {
      x: x + box.x * scale,
      y: y + box.y * scale,
      width: box.width * scale,
      height: box.height * scale,
    }),
  )
  pen.place(place, () => drawRobe(pen, gala))
  if (!hat) return
  pen.place({ x: x + brow[0] * scale, y: y + brow[1] * scale, scale: hatSize * place.scale }, () =>
    pen.place({ x: -150, y: -108 }, () =>
      drawHat(pen, { ...describePerson('', ''), hat, cloth: gala.cloth }),
    ),
  )
}

function drawRobe(pen: Pen, gala: Gala) {
  pen.place({ clip: BUST }, () => drawGala(pen, gala, COLLAR))
  // A ruff is wider than the neck of a robe.
  if (gala.collar === 'lace') pen.place({ y: -4, scale: 0.92 }, () => drawRuff(pen, { ...COLLAR, front: 2 }))
}

/** Where the head of an animal ends below, and where on it a hat sits. */
function measureHead(guest: Guest): Worn | undefined {
  const { width, figure, head } = guest.photo.seen
  if (!head) {
    const close = findPetHead(guest)
    if (!close) return undefined
    const { brow } = close
    return { head: close, neck: close.y + close.height, brow: [brow.x, brow.y], forehead: brow.width }
  }
  const isIn = (x: number, y: number) =>
    x >= 0 && x < width && figure[Math.round(y) * width + Math.round(x)] > 0.5
  const [middle, level] = [head.x + head.width / 2, head.y + head.width / 2]
  const reachFrom = (x: number, step: -1 | 1) => {
    let y = level
    while (y > 0 && isIn(x, y + step)) y += step
    return y
  }
  const middleOf = (step: -1 | 1) =>
    [-0.12, -0.06, 0, 0.06, 0.12]
      .map(aside => reachFrom(middle + aside * head.width, step))
      .toSorted((a, b) => a - b)[2]
  const chin = Math.min(0.56, Math.max(0.4, (middleOf(1) - level) / head.width - 0.04))
  const neck = head.height > head.width ? head.y + head.height : level + chin * head.width
  const top = middleOf(-1) + head.width * 0.05
  let [left, right] = [middle, middle]
  while (isIn(left - 1, top)) left--
  while (isIn(right + 1, top)) right++
  return { head, neck, brow: [(left + right) / 2, top], forehead: right - left }
}

/** The colour of the lower half of a head: the neck has it, too. */
function findFur({ photo: { raster, seen } }: Guest, head: Box): Colour {
  const sums = [0, 0, 0]
  let count = 0
  for (let y = Math.round(head.y + head.height / 2); y < head.y + head.height; y += 3)
    for (let x = Math.round(head.x); x < head.x + head.width; x += 3) {
      const pixel = y * raster.width + x
      if (!(seen.figure[pixel] > 0.9)) continue
      count++
      for (let channel = 0; channel < 3; channel++) sums[channel] += raster.data[pixel * 3 + channel]
    }
  return `#${sums
    .map(sum =>
      Math.round(sum / Math.max(1, count))
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`
}
