import { layHats } from '../hats/wearHats'
import { findThroat } from '../pets/findThroat'
import { measurePetHead } from '../pets/measurePetHead'
import { wearsCrown } from '../wardrobe/dressPet'
import { type GuestScene, showGuest } from './showGuest'

/** A head as wide as this fits a robe. */
const WIDTH = 205
/** How much of the picture's height lies above the hat, and above the collar. */
const [AIR, CHEST] = [0.075, 0.6]
/** How much higher than a forehead its hat is, and how far below its chin the neck may show. */
const [HAT, THROAT] = [66, 60]
/** Half as wide as the neck. */
const HALF = 76

/** An animal's own head, in the robe and the hat that it has been given. */
export function crownPet(scene: GuestScene) {
  const { pen, width, height, wish, guests } = scene
  const [guest] = guests
  const worn = measurePetHead(guest)
  if (!worn || !guest.figure) return void showGuest(scene, () => undefined)
  const { sheet, box } = guest.figure
  const { head, neck, brow } = worn
  const unit = head.width / WIDTH
  const top = Math.min(box.y - head.width * 0.04, brow[1] - (wearsCrown(wish) ? HAT * unit : 0))
  const scale = Math.min((width * 0.56) / head.width, (height * (CHEST - AIR)) / (neck - top))
  const throat = findThroat(guest.photo.seen, head, neck)
  const place = {
    x: width / 2 - ((head.x + head.width / 2 + throat) / 2) * scale,
    y: height * CHEST - neck * scale,
    scale,
  }
  pen.startFigure()
  layHats(pen, guest.photo, place, 'behind')
  // Backs and wool beside the neck end where the collar begins.
  const [collar, low] = [height * CHEST, height * CHEST + THROAT * unit * scale]
  const middle = place.x + throat * scale
  const half = HALF * unit * scale
  // A jaw is round, and whatever white stands out below it is chest.
  const at = (aside: number, up: number) => `${middle + aside * half} ${collar - up * half}`
  const clip = `M0 0H${width}V${collar - half * 1.25}L${at(1.75, 1.25)}Q${at(0.7, 0.9)} ${at(0.8, 0.15)}L${at(0.8, 0)}V${low}H${middle - half * 0.8}L${at(-0.8, 0.15)}Q${at(-0.7, 0.9)} ${at(-1.75, 1.25)}L0 ${collar - half * 1.25}Z`
  pen.place({ clip }, () =>
    pen.picture(sheet, {
      x: place.x + box.x * scale,
      y: place.y + box.y * scale,
      width: box.width * scale,
      height: box.height * scale,
    }),
  )
  layHats(pen, guest.photo, place, 'front')
}
