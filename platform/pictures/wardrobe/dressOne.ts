import type { Face, Photo, Point } from '../../sight/Seen'
import { cutSheet, findBounds } from '../guests/cutSheet'
import { findHair } from '../guests/findHair'
import { FALLING, guessHair } from '../guests/guessHair'
import { measureFace, neckOf } from '../guests/measureFace'
import { readCheeks } from '../guests/readFace'
import type { Garment } from './Garment'
import { joinBody, NECK } from './joinBody'
import { SCALE } from './sewAlone'
import { takeHead } from './takeHead'

/** How much lower a head sits that is twice as large. */
const LOWER = 54
/** How much of its lean a head loses; hair that hangs down would stand out sideways. */
const UPRIGHT = { short: 0.6, long: 0.2 }

/** Somebody's own head on a whole new body in new clothes, cut out: nothing of the old ones is left to be seen. */
export async function dressOne(photo: Photo, face: Face, wear: Garment, size = 1.05): Promise<Photo> {
  const isLong = FALLING.includes(guessHair(findHair(photo, face), face))
  const upright = isLong ? UPRIGHT.long : UPRIGHT.short
  const { raster, seen } = await takeHead(photo, face, {
    length: SCALE * size,
    upright,
    isTied: wear.isHairTied,
  })
  const [own] = seen.faces
  const part = findBounds(seen.figure, seen.width, 2)
  const { chin } = measureFace(own)
  const [left, top] = [NECK[0] - neckOf(own), NECK[1] + (size - 1) * LOWER - chin[1]].map(Math.round)
  const move = ([x, y]: Point): Point => [x + left, y + top]
  const [x, y] = move([own.box.x, own.box.y])
  const { file } = await cutSheet(raster, seen.figure, seen.fine, part)
  const front = { input: file, left: left + part.x, top: top + part.y }
  return joinBody(
    {
      front,
      skin: readCheeks(photo, face),
      face: { ...own, points: own.points.map(move), box: { ...own.box, x, y } },
    },
    wear,
  )
}
