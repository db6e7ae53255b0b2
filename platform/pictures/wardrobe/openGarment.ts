import { join } from 'node:path'
import sharp from 'sharp'
import { folders } from '../../sight/folders'
import { blurPlane } from '../../sight/plane/blurPlane'

/** One garment, sewn and photographed in grey. Its planes lie one below the other in its file. */
export type Sewn = {
  /** How light white cloth is there, 1 on the chest. */
  light: Float32Array
  cover: Float32Array
  /** Shares of a shirt below a jacket, of buttons or a tie, and of bare skin; the rest is the cloth itself. */
  second: Float32Array
  third: Float32Array
  skin: Float32Array
  /** How far the cloth was moved as it fell, in pixels: prints follow it. */
  across: Float32Array
  down: Float32Array
}

export type SewnName =
  'knit' | 'shirt' | 'blazer' | 'suit' | 'duffel' | 'raincoat' | 'dress' | 'tunic' | 'tee' | 'scarf'

/** How far whoever wears it is turned to the left of the picture. */
export type View = 'front' | 'half' | 'side'

export const SEWN = { width: 900, height: 1000 }
const PIXELS = SEWN.width * SEWN.height
/** A step of the last two planes is so many pixels. */
const MOVE = 0.0005 / 0.0008

/** Each takes 25 MB: so many stay open. */
const MOST_OPEN = 8
const opened = new Map<string, Promise<Sewn>>()

export function openGarment(name: SewnName, view: View): Promise<Sewn> {
  const file = view === 'front' ? name : `${name}-${view}`
  const garment = opened.get(file) ?? readPlanes(file)
  opened.delete(file)
  opened.set(file, garment)
  const [oldest] = opened.keys()
  if (opened.size > MOST_OPEN) opened.delete(oldest)
  return garment
}

async function readPlanes(name: string): Promise<Sewn> {
  const file = join(folders.wardrobe, `${name}.webp`)
  const data = await sharp(file).toColourspace('b-w').extractChannel(0).raw().toBuffer()
  const read = (plane: number, change: (value: number) => number) =>
    Float32Array.from(data.subarray(plane * PIXELS, (plane + 1) * PIXELS), change)
  // Where two kinds of cloth meet, the edge is as soft as in a photo.
  const readShare = (plane: number) =>
    blurPlane(
      read(plane, value => value / 255),
      SEWN.width,
      1,
    )
  const light = read(0, value => (value / 255) ** 2.2)
  // The chest is what the colour of the cloth means.
  const chest = middleLight(light)
  return {
    light: light.map(value => value / chest),
    cover: readShare(1),
    second: readShare(2),
    third: readShare(3),
    skin: readShare(4),
    across: keepFolds(read(5, value => (value - 128) * MOVE)),
    down: keepFolds(read(6, value => (value - 128) * MOVE)),
  }
}

/** How far a print is moved at most, in pixels. */
const MOST = 9

/** A print follows folds, but hangs straight on the whole; where cloth lies double it would be torn. */
function keepFolds(plane: Float32Array): Float32Array {
  const [fine, whole] = [10, 45].map(radius =>
    blurPlane(blurPlane(plane, SEWN.width, radius), SEWN.width, radius),
  )
  return fine.map((value, pixel) => MOST * Math.tanh((value - whole[pixel]) / MOST))
}

function middleLight(light: Float32Array): number {
  const values: number[] = []
  for (let y = 330; y < 560; y += 5) for (let x = 290; x < 610; x += 5) values.push(light[y * SEWN.width + x])
  return values.sort((a, b) => a - b)[Math.round(values.length * 0.6)]
}
