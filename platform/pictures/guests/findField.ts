import { listPieces } from '../../sight/pieces'
import { blurPlane } from '../../sight/plane/blurPlane'
import type { Photo, Seen } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'

/** How much yellower than a face leaves and straw are, in degrees, up to which green, and how colourful. */
const LEAF = { yellower: 9, greenest: 100, colour: 0.24 }
/** How much of the ground beside somebody has these colours at least. */
const FIELD = 0.55
/** From so far below the chin on, in lengths from there to the eyes, one looks for it. */
const CHEST = 0.45

/** Where a photo has the colours of the field that somebody stands in, below their chin; 1 or 0 for each pixel. */
export function findField({ raster, seen }: Photo): Float32Array | undefined {
  const { figure, faces, width } = seen
  const [x, y] = faces[0].points[30].map(Math.round)
  const skin = readHue(raster.data, (y * width + x) * 3).hue
  const field = new Float32Array(figure.length)
  let [leaves, all] = [0, 0]
  for (let pixel = findChest(seen) * width; pixel < figure.length; pixel++) {
    const { hue, colour } = readHue(raster.data, pixel * 3)
    field[pixel] = hue > skin + LEAF.yellower && hue < LEAF.greenest && colour > LEAF.colour ? 1 : 0
    if (figure[pixel] >= 0.1) continue
    all++
    leaves += field[pixel]
  }
  return leaves > all * FIELD ? field : undefined
}

/** How much of somebody's chest lies behind leaves, and of the row where these begin. Pale tips reach so much higher. */
const [BEFORE, FIRST, TIPS] = [0.3, 0.07, 0.12]

/** The row from which on a field also grows before somebody. */
export function findLeaves({ seen }: Photo, field: Float32Array): number | undefined {
  const { figure, width, height } = seen
  const rows = Array.from({ length: Math.max(0, height - findChest(seen)) }, (_, row) => {
    const from = (findChest(seen) + row) * width
    let [leaves, all] = [0, 0]
    for (let pixel = from; pixel < from + width; pixel++) {
      if (figure[pixel] <= 0.5) continue
      all++
      leaves += field[pixel]
    }
    return { leaves, all }
  })
  const sum = (part: 'leaves' | 'all') => rows.reduce((total, row) => total + row[part], 0)
  if (sum('leaves') <= sum('all') * BEFORE) return undefined
  const first = rows.findIndex(({ leaves, all }) => leaves > all * FIRST)
  return findChest(seen) + Math.max(0, first - Math.round(measureFace(seen.faces[0]).length * TIPS))
}

/** Straw has shades: so far around a place most of it counts, in the same lengths. */
const [SHADES, MOST] = [0.06, 0.6]

/** An outline may take some of the field along that reaches to the side of the photo: it goes. */
export function dropField(photo: Photo, field: Float32Array): Photo {
  const { figure, width, faces } = photo.seen
  const { length } = measureFace(faces[0])
  const near = blurPlane(field, width, Math.max(1, Math.round(length * SHADES)))
  const isField = (pixel: number) => near[pixel] > MOST && figure[pixel] > 0.1
  const kept = Float32Array.from(figure)
  for (const piece of listPieces(width, figure.length, isField)) {
    const isAside = piece.some(pixel => pixel % width === 0 || pixel % width === width - 1)
    if (isAside) for (const pixel of piece) kept[pixel] = 0
  }
  return { ...photo, seen: { ...photo.seen, figure: kept } }
}

function findChest({ faces, height }: Seen): number {
  const { chin, length } = measureFace(faces[0])
  return Math.min(height, Math.round(chin[1] + CHEST * length))
}

/** Below this light there are no colours. */
const DARK = 40

/** In degrees from red over yellow to green, and how strong the colour is. */
function readHue(data: Uint8Array, at: number): { hue: number; colour: number } {
  const [red, green, blue] = [data[at], data[at + 1], data[at + 2]]
  const [most, least] = [Math.max(red, green, blue), Math.min(red, green, blue)]
  if (most < DARK || most === least || most === blue) return { hue: 0, colour: 0 }
  const hue =
    most === red ? ((green - blue) / (most - least)) * 60 : 120 + ((blue - red) / (most - least)) * 60
  return { hue, colour: (most - least) / most }
}
