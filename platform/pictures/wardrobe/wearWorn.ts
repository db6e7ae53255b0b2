import { judgeFineness } from '../../sight/judgeFineness'
import { blurPlane } from '../../sight/plane/blurPlane'
import type { Photo, Point } from '../../sight/Seen'
import { fillGaps } from '../heads/fillGaps'
import { measureFace } from '../heads/measureFace'
import { readCheeks } from '../heads/readFace'
import { takeHead } from '../heads/takeHead'
import { growNeck } from './growNeck'
import { takeBody } from './takeBody'
import { takeGarment } from './takeGarment'

/** From the eyes to the chin, in pixels. */
const LENGTH = 150
/** The same of a head that isn't too large for any shoulders. */
const HEAD = 142
/** A head throws its shadow onto neck and collar: how dark, how soft and how far down, in such lengths. */
const SHADE = { dark: 0.32, soft: 0.12, lower: 0.14 }

/** Somebody in what a second photo shows: on the body of who wears it there, or in the garment alone. */
export async function wearWorn(photo: Photo, worn: Photo): Promise<Photo | undefined> {
  const [face] = photo.seen.faces
  const body = await (worn.seen.faces.length ? takeBody : takeGarment)(worn, LENGTH)
  if (!body) return undefined
  const { head, throat, neck } = await takeHead(photo, face, HEAD)
  const [own] = head.seen.faces
  const { chin } = measureFace(own)
  const [left, top] = [body.neck.x - neck, body.chin - chin[1]].map(Math.round)
  const front = fillGaps(head)
  const shape = new Float32Array(body.skin.length)
  eachPixel(
    front.seen.figure,
    front.seen.width,
    { figure: shape, width: body.photo.seen.width },
    [left, top],
    (pixel, to) => {
      shape[to] = front.seen.figure[pixel]
    },
  )
  const { dressed, bare } = growNeck(body, { tone: readCheeks(photo, face), shape }, LENGTH)
  const { raster, seen } = dressed
  const sheet = { data: raster.data, figure: seen.figure, width: seen.width }
  lay(throat, sheet, [left, top], bare)
  castShade(front.seen, sheet, [left, top])
  lay(front, sheet, [left, top])
  const points = own.points.map(([x, y]): Point => [x + left, y + top])
  const moved = { ...own, points, box: { ...own.box, x: own.box.x + left, y: own.box.y + top } }
  const whole = { ...seen, faces: [moved], isCut: true }
  return { raster, seen: { ...whole, fine: judgeFineness(whole) } }
}

type Sheet = { data: Uint8Array; figure: Float32Array; width: number }

function castShade({ figure, width }: Photo['seen'], sheet: Sheet, [left, top]: Point) {
  const soft = blurPlane(figure, width, Math.round(LENGTH * SHADE.soft))
  eachPixel(soft, width, sheet, [left, top + Math.round(LENGTH * SHADE.lower)], (pixel, to) => {
    for (let channel = 0; channel < 3; channel++) sheet.data[to * 3 + channel] *= 1 - soft[pixel] * SHADE.dark
  })
}

/** `free` says where alone there is room for it. */
function lay({ raster, seen }: Photo, sheet: Sheet, corner: Point, free?: Float32Array) {
  const { data, figure } = sheet
  eachPixel(seen.figure, seen.width, sheet, corner, (pixel, to) => {
    const share = seen.figure[pixel] * (free ? free[to] : 1)
    if (!share) return
    // Soft edges keep their colour where nothing is behind them.
    const own = share + (1 - share) * (1 - figure[to])
    for (let channel = 0; channel < 3; channel++)
      data[to * 3 + channel] += (raster.data[pixel * 3 + channel] - data[to * 3 + channel]) * own
    figure[to] = Math.max(figure[to], share)
  })
}

function eachPixel(
  plane: Float32Array,
  across: number,
  { figure, width }: Pick<Sheet, 'figure' | 'width'>,
  [left, top]: Point,
  change: (from: number, to: number) => void,
) {
  const height = figure.length / width
  for (const [pixel, share] of plane.entries()) {
    const [x, y] = [left + (pixel % across), top + Math.floor(pixel / across)]
    if (share && x >= 0 && y >= 0 && x < width && y < height) change(pixel, y * width + x)
  }
}
