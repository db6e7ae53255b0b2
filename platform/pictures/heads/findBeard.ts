import { type Colour, collectGroups, nearest, toColour } from '../../sight/colourGroups'
import type { Face, Photo } from '../../sight/Seen'
import { lightnessOf } from '../kit/colours'
import type { HairField } from './findHair'
import { measureFace } from './measureFace'
import { hasBeard } from './readFace'

// All in lengths from the eyes to the chin.

/** Half the width of a beard, and how far below the chin it reaches at least and at most. */
const [HALF, SHORT, LONGEST] = [0.45, 0.4, 0.8]
/** The strip across the chin that shows whether there is one. */
const CHIN = { half: 0.2, from: 0.86, to: 1.06 }
const STEP = 0.04
/** So much of it is no skin, and so much darker than that. */
const [LEAST, DARKER] = [0.6, 0.75]
const ALIKE = 24
const SKIN = 12
/** How much single hairs below the chin differ from those beside them, in parts of their light; a neck is smooth. */
const FRIZZ = 0.14
const BELOW = { half: 0.18, from: 1.05, to: 1.38 }
/** From one hair to the next, in pixels. */
const HAIR = 3

/** Whether a place belongs to a beard that hangs over the collar; nothing if there is none. */
export function findBeard(photo: Photo, face: Face, hair: HairField) {
  const { raster } = photo
  const { eyes, chin, length } = measureFace(face)
  const [along, down] = [chin[0] - eyes[0], chin[1] - eyes[1]]
  const colourAt = (x: number, y: number) => {
    const column = Math.round(eyes[0] + along * y + down * x)
    const row = Math.round(eyes[1] + down * y - along * x)
    const isInside = column >= 0 && row >= 0 && column < raster.width && row < raster.height
    return isInside ? toColour(raster.data, (row * raster.width + column) * 3) : undefined
  }
  const readRow = (y: number) => {
    const row: Colour[] = []
    for (let x = -CHIN.half; x < CHIN.half; x += STEP) row.push(colourAt(x, y) ?? [0, 0, 0])
    return row
  }
  const strip: Colour[] = []
  for (let y = CHIN.from; y < CHIN.to; y += STEP) strip.push(...readRow(y))
  const most = lightnessOf(face.skin) * DARKER
  // A red beard is like skin in the shade, but never as smooth.
  const isRed = hasBeard(photo, face) && measureFrizz(colourAt, length) > FRIZZ
  const isSkin = (colour: Colour) => hair.isBare(colour, SKIN) && !(isRed && colour[0] < most)
  const own = strip.filter(colour => !isSkin(colour))
  const light = own.reduce((sum, [value]) => sum + value, 0) / Math.max(1, own.length)
  if (own.length < strip.length * LEAST || light > most) return undefined
  const colours = collectGroups(own, 4)
  const isOwn = (colour: Colour) => nearest(colour, colours) < ALIKE
  let reach = 0
  for (; reach < LONGEST; reach += STEP) {
    const row = readRow(1 + reach)
    if (row.filter(colour => isOwn(colour) && !isSkin(colour)).length < row.length / 2) break
  }
  // A short one ends above every collar.
  if (reach < SHORT) return undefined
  // Where the neck beside it is as dark, that is the shade of the chin.
  const beside = [-1, 1].flatMap(side =>
    [0.12, 0.2, 0.28, 0.36].map(below => colourAt(side * (HALF + 0.1), 1 + below)),
  )
  if (beside.filter(colour => colour && isOwn(colour)).length > beside.length / 3) return undefined
  return (x: number, y: number, colour: Colour) => {
    const [aside, below] = hair.place(x, y)
    const share = Math.max(0, below - 1) / (reach + STEP)
    return below > 0.6 && Math.hypot(aside / HALF, share) < 1 && isOwn(colour)
  }
}

/** How uneven the place below the chin is, where a long beard would be. */
function measureFrizz(colourAt: (x: number, y: number) => Colour | undefined, length: number): number {
  const [step, away] = [HAIR / 2 / length, HAIR / length]
  let [uneven, all] = [0, 1]
  for (let y = BELOW.from; y < BELOW.to; y += step)
    for (let x = -BELOW.half; x < BELOW.half; x += step) {
      const [before, here, after] = [x - away, x, x + away].map(at => colourAt(at, y)?.[0])
      if (before === undefined || here === undefined || after === undefined) continue
      uneven += Math.abs(here - (before + after) / 2)
      all += here
    }
  return uneven / all
}
