import { joinColours, splitColours, strengthen } from '../../sight/plane/colourPlanes'
import { flattenColours } from '../../sight/plane/flattenColours'
import { rise } from '../../sight/plane/rise'
import type { Box, Face, Photo } from '../../sight/Seen'
import { cutWithHair } from '../heads/cutWithHair'
import { leaveOthers } from '../heads/leaveOthers'
import { measureFace, neckOf } from '../heads/measureFace'
import { readSkin } from '../heads/readFace'
import { trimHead } from '../heads/trimHead'
import { Pen, type Sheet } from '../kit/Pen'
import type { Raster } from '../kit/Raster'
import { renderSheet } from '../kit/renderSheet'
import { drawFigurine, FIGURINE } from '../people/drawFigurine'
import { evenLight } from './evenLight'
import { findClothes } from './findClothes'
import { cutShirt, readCloth, trousersFor } from './ownClothes'
import { trimTop } from './sewToy'
import { TOY_PIXELS } from './shrinkBody'

const SIDE = TOY_PIXELS
/** How far paint on vinyl runs together, and how much of a photo stays in a face. */
const [REACH, TOLERANCE, OWN] = [7, 0.005, 0.5]
const COLOURFUL = 1.16
/** From the eyes to the chin, in the units of a figurine; less for those with much hair. */
const [FACE, WIDEST, TALLEST] = [62, 176, 200]

/** A collector's figure: a large smooth head with somebody's own face, on a small body in their own clothes. */
export async function castFigure(given: Photo, face: Face): Promise<Sheet> {
  const photo = evenLight(given)
  const small = await trimHead(leaveOthers(photo, face), face, SIDE, { below: 1.7 })
  const [own] = small.seen.faces
  const { sheet, box } = await cutWithHair({ ...small, raster: cast(small.raster, own) }, own)
  const { chin, length } = measureFace(own)
  const clothes = findClothes(photo)
  const skin = readSkin(photo, face)
  const cloth = readCloth(photo, face, clothes, skin)
  const shirt = await cutShirt(photo, face, clothes)
  const pen = new Pen(7, SIDE, SIDE, 'round')
  pen.place({ x: SIDE / 2, y: SIDE, scale: SIDE / FIGURINE.side }, () => {
    drawFigurine(pen, { cloth, skin, shirt, trousers: trousersFor(cloth) })
    const scale = Math.min(FACE / length, WIDEST / box.width, TALLEST / box.height)
    const head = {
      x: (box.x - neckOf(own)) * scale,
      y: -FIGURINE.chin + (box.y - chin[1]) * scale,
      width: box.width * scale,
      height: box.height * scale,
    }
    pen.picture(sheet, head)
    polish(pen, sheet, head)
  })
  return trimTop(await renderSheet(pen))
}

/** A smooth head is round, and a lamp shines in it. */
function polish(pen: Pen, sheet: Sheet, head: Box) {
  const { x, y, width, height } = head
  pen.inside(
    () => pen.picture(sheet, head),
    () =>
      pen.withoutLight(() => {
        const round = pen.radial(
          [
            ['#fff6ea', 0.2],
            ['#fff6ea', 0],
            ['#1a1030', 0.08],
            ['#1a1030', 0.42],
          ],
          0.4,
          0.34,
          0.68,
        )
        pen.rect(x, y, width, height, round)
        pen.blur(width * 0.012, () =>
          pen.line(
            `M${x + width * 0.15} ${y + height * 0.32}Q${x + width * 0.2} ${y + height * 0.13} ${x + width * 0.4} ${y + height * 0.085}`,
            '#ffffff',
            width * 0.045,
            { opacity: 0.5 },
          ),
        )
      }),
  )
}

/** Paint on vinyl is smooth, but eyes and mouth are drawn with a fine brush. */
function cast(raster: Raster, { points }: Face): Raster {
  const colours = splitColours(raster)
  const smooth = flattenColours(colours, SIDE, REACH, TOLERANCE, 2)
  const [left, right] = [points[0][0], points[16][0]]
  const [x, y] = [(left + right) / 2, (points[27][1] + points[57][1]) / 2]
  const reach = Math.abs(right - left) / 2
  const painted = smooth.map((plane, channel) =>
    plane.map((value, pixel) => {
      const far = Math.hypot((pixel % SIDE) - x, (Math.floor(pixel / SIDE) - y) * 0.8) / reach
      return value + (colours[channel][pixel] - value) * OWN * rise(1.1, 0.6, far)
    }),
  ) as typeof smooth
  return joinColours(strengthen(painted, COLOURFUL), SIDE)
}
