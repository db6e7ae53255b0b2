import { judgeFineness } from '../../sight/judgeFineness'
import { blurPlane } from '../../sight/plane/blurPlane'
import type { Photo, Point } from '../../sight/Seen'
import { fillGaps } from '../heads/fillGaps'
import { findHair } from '../heads/findHair'
import { guessHair } from '../heads/guessHair'
import { measureFace } from '../heads/measureFace'
import { hasBeard, readCheeks } from '../heads/readFace'
import { takeHead } from '../heads/takeHead'
import type { HairStyle } from '../people/hair'
import { growNeck } from './growNeck'
import { type Body, place, takeBody } from './takeBody'
import { takeGarment } from './takeGarment'

/** From the eyes to the chin, in pixels. */
const LENGTH = 150
/** The same of a head that isn't too large for any shoulders. */
const HEAD = 142
/** Whoever has such hair may have some on the chest as well. */
const SHORT: HairStyle[] = ['bald', 'short']
/** A head throws its shadow onto neck and collar: how dark, how soft and how far down, in such lengths. */
const SHADE = { dark: 0.32, soft: 0.12, lower: 0.14 }

/** Somebody in what a second photo shows: on the body of who wears it there, or in the garment alone. */
export async function wearWorn(photo: Photo, worn: Photo): Promise<Photo | undefined> {
  const [face] = photo.seen.faces
  const body = await (worn.seen.faces.length ? takeBody : takeGarment)(worn, LENGTH)
  const tone = readCheeks(photo, face)
  if (!body || hasOtherArms(body, tone)) return undefined
  const { head, neck } = await takeHead(photo, face, HEAD)
  const [own] = head.seen.faces
  const { chin } = measureFace(own)
  const [left, top] = [body.neck.x - neck, body.chin - chin[1]].map(Math.round)
  const front = fillGaps(head)
  const isHairy = hasBeard(photo, face) || SHORT.includes(guessHair(findHair(photo, face), face))
  const shape = place(front.seen, body.photo.seen, [left, top])
  const { raster, seen } = growNeck(body, { tone, shape, isHairy }, LENGTH)
  const sheet = { data: raster.data, figure: seen.figure, width: seen.width }
  castShade(front.seen, sheet, [left, top])
  lay(front, sheet, [left, top])
  const points = own.points.map(([x, y]): Point => [x + left, y + top])
  const moved = { ...own, points, box: { ...own.box, x: own.box.x + left, y: own.box.y + top } }
  const whole = { ...seen, faces: [moved], isCut: true }
  return { raster, seen: { ...whole, fine: judgeFineness(whole) } }
}

/** Dark arms in the shade don't become pale ones: so much lighter a face may be, and so much of a body may be bare. */
const [LIGHTER, ARMS] = [1.7, 0.02]

function hasOtherArms({ photo: { seen }, skin, tone, chin }: Body, wanted: number[]): boolean {
  if (wanted[1] < tone[1] * LIGHTER) return false
  const chest = Math.round(chin + LENGTH * 1.5) * seen.width
  const measure = (plane: Float32Array) => plane.subarray(chest).reduce((sum, value) => sum + value, 0)
  return measure(skin) > measure(seen.figure) * ARMS
}

type Sheet = { data: Uint8Array; figure: Float32Array; width: number }

function castShade({ figure, width }: Photo['seen'], sheet: Sheet, [left, top]: Point) {
  const soft = blurPlane(figure, width, Math.round(LENGTH * SHADE.soft))
  eachPixel(soft, width, sheet, [left, top + Math.round(LENGTH * SHADE.lower)], (pixel, to) => {
    for (let channel = 0; channel < 3; channel++) sheet.data[to * 3 + channel] *= 1 - soft[pixel] * SHADE.dark
  })
}

function lay({ raster, seen }: Photo, sheet: Sheet, corner: Point) {
  const { data, figure } = sheet
  eachPixel(seen.figure, seen.width, sheet, corner, (pixel, to) => {
    const share = seen.figure[pixel]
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
