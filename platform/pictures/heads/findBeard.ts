import { type Colour, collectGroups, nearest, toColour } from '../../sight/colourGroups'
import type { Face, Photo } from '../../sight/Seen'
import { lightnessOf } from '../kit/colours'
import type { HairField } from './findHair'
import { measureFace } from './measureFace'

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

/** Whether a place belongs to a beard that hangs over the collar; nothing if there is none. */
export function findBeard({ raster }: Photo, face: Face, hair: HairField) {
  const { eyes, chin } = measureFace(face)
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
  const own = strip.filter(colour => !hair.isBare(colour, SKIN))
  const light = own.reduce((sum, [value]) => sum + value, 0) / Math.max(1, own.length)
  if (own.length < strip.length * LEAST || light > lightnessOf(face.skin) * DARKER) return undefined
  const colours = collectGroups(own, 4)
  const isOwn = (colour: Colour) => nearest(colour, colours) < ALIKE
  let length = 0
  for (; length < LONGEST; length += STEP) {
    const row = readRow(1 + length)
    if (row.filter(colour => isOwn(colour) && !hair.isBare(colour, SKIN)).length < row.length / 2) break
  }
  // A short one ends above every collar.
  if (length < SHORT) return undefined
  // Where the neck beside it is as dark, that is the shade of the chin.
  const beside = [-1, 1].flatMap(side =>
    [0.12, 0.2, 0.28, 0.36].map(below => colourAt(side * (HALF + 0.1), 1 + below)),
  )
  if (beside.filter(colour => colour && isOwn(colour)).length > beside.length / 3) return undefined
  return (x: number, y: number, colour: Colour) => {
    const [aside, below] = hair.place(x, y)
    const reach = Math.max(0, below - 1) / (length + STEP)
    return below > 0.6 && Math.hypot(aside / HALF, reach) < 1 && isOwn(colour)
  }
}
