import { toColour, toHex } from '../../sight/colourGroups'
import type { Box } from '../../sight/Seen'
import type { Guest } from '../guests/Guest'
import { measurePetHead } from '../guests/measurePetHead'
import { type Colour, darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import { describePerson } from '../people/describePerson'
import { drawGala, drawRuff, type Gala } from '../people/gala'
import { drawHat } from '../people/hats'
import { type GuestScene, showGuest } from './showGuest'

/** A head as wide as this fits clothes that are drawn for people. */
const WIDTH = 205
const COLLAR = { half: 88, front: 36, turn: 0, shoulders: [44, 44] as [number, number] }
const NECK = 'M-66 -110C-76 -54 -90 -16 -94 60H94C90 -16 76 -54 66 -110Z'
const TUFTS = 150
/** Shoulders, and above them the round in which the neck shows. */
const BUST =
  'M-92 -46C-84 10 -44 34 0 36C44 34 84 10 92 -46C104 8 150 26 196 52C250 84 268 190 280 900H-280C-268 190 -250 84 -196 52C-150 26 -104 8 -92 -46Z'
/** How much of the picture's height lies above the hat, and above the collar. */
const [AIR, CHEST] = [0.075, 0.59]
const HAT = 66

/** An animal's own head in the robes of its rank. */
export function crownPet(scene: GuestScene, gala: Gala) {
  const { pen, width, height, wish, guests } = scene
  const [guest] = guests
  const worn = measurePetHead(guest)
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
  pen.place(place, () => drawNeck(pen, fur))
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

/** Fur that hangs down into the collar, darker below the chin. */
function drawNeck(pen: Pen, fur: Colour) {
  pen.path(NECK, pen.linear([darken(fur, 0.24), fur, darken(fur, 0.12)]))
  for (let tuft = 0; tuft < TUFTS; tuft++) {
    const [across, down] = [(tuft * 0.618) % 1, tuft / TUFTS]
    const x = (across - 0.5) * (146 + down * 44)
    const shade = tuft % 3 ? darken(fur, 0.12 + (tuft % 5) * 0.06) : lighten(fur, 0.22)
    pen.line(`M${x} ${down * 150 - 104}q${x * 0.03} 12 ${x * 0.1} 25`, shade, 4.5, { opacity: 0.45 })
  }
}

function drawRobe(pen: Pen, gala: Gala) {
  // A ruff is wider than the neck of a robe, which would show inside it.
  const below = gala.collar === 'lace' ? 16 : 0
  pen.place({ y: below }, () =>
    pen.place({ clip: BUST }, () => pen.place({ y: -below }, () => drawGala(pen, gala, COLLAR))),
  )
  if (gala.collar === 'lace') pen.place({ y: -4, scale: 0.92 }, () => drawRuff(pen, { ...COLLAR, front: 2 }))
}

/** How much of a head lies next to its neck, and which part of the colours there, from dark to light, is neither shade nor glare. */
const CHIN = 0.3
const MIDST = [0.45, 0.75]

/** The colour around the chin: the neck has it, too. */
export function findFur({ photo: { raster, seen } }: Guest, head: Box): Colour {
  const colours: ReturnType<typeof toColour>[] = []
  const bottom = Math.min(raster.height, head.y + head.height)
  for (let y = Math.round(head.y + head.height * (1 - CHIN)); y < bottom; y += 3)
    for (let x = Math.max(0, Math.round(head.x)); x < Math.min(raster.width, head.x + head.width); x += 3) {
      const pixel = y * raster.width + x
      if (seen.figure[pixel] > 0.9) colours.push(toColour(raster.data, pixel * 3))
    }
  const [from, to] = MIDST.map(share => Math.floor(colours.length * share))
  const usual = colours.toSorted(([a], [b]) => a - b).slice(from, to + 1)
  const mean = (part: 0 | 1 | 2) =>
    usual.reduce((sum, colour) => sum + colour[part], 0) / Math.max(1, usual.length)
  return toHex([mean(0), mean(1), mean(2)])
}
