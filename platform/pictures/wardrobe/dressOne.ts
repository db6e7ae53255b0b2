import sharp from 'sharp'
import { cutWithHair } from '../../clips/dolls/cutWithHair'
import { trimHead } from '../../clips/dolls/trimHead'
import type { Face, Photo, Point } from '../../sight/Seen'
import { findHair } from '../guests/findHair'
import { FALLING, guessHair } from '../guests/guessHair'
import { measureFace, neckOf } from '../guests/measureFace'
import { readCheeks } from '../guests/readFace'
import type { Garment } from './Garment'
import { joinBody, NECK, type Piece } from './joinBody'
import { SCALE } from './sewAlone'

/** The side of the square in which a head is cut out. */
const SIDE = 800
/** How much lower a head sits that is twice as large. */
const LOWER = 54
/**
 * How far long hair stands out beside the eyes and hangs down below them, before the clothes and behind them, in lengths
 * from the eyes to the chin.
 */
const LONG = { front: { beside: 1.6, below: 1.6 }, back: { beside: 1.7, below: 2.4 } }
/** How much of its lean a head loses; hair that hangs down would stand out sideways. */
const UPRIGHT = { short: 0.6, long: 0.2 }

/** Somebody's own head on a whole new body in new clothes, cut out: nothing of the old ones is left to be seen. */
export async function dressOne(photo: Photo, face: Face, wear: Garment, size = 1.05): Promise<Photo> {
  const isLong = FALLING.includes(guessHair(findHair(photo, face), face))
  const upright = isLong ? UPRIGHT.long : UPRIGHT.short
  const [{ face: own, ...front }, back] = await Promise.all([
    cutPiece(photo, face, size, { upright, ...(isLong ? LONG.front : {}) }),
    isLong ? cutPiece(photo, face, size, { upright, ...LONG.back }) : undefined,
  ])
  return joinBody({ front, back, skin: readCheeks(photo, face), face: own }, wear)
}

/** A head in the size of the garment, at its place above it. */
async function cutPiece(
  photo: Photo,
  face: Face,
  size: number,
  cut: Parameters<typeof trimHead>[3],
): Promise<Piece & { face: Face }> {
  const small = await trimHead(photo, face, SIDE, cut)
  const [own] = small.seen.faces
  const { sheet, box } = await cutWithHair(small, own, false)
  const { chin, length } = measureFace(own)
  const middle = neckOf(own)
  const scale = (SCALE * size) / length
  const [width, height] = [sheet.width, sheet.height].map(side => Math.round(side * scale))
  const move = ([x, y]: Point): Point => [
    NECK[0] + (x - middle) * scale,
    NECK[1] + (size - 1) * LOWER + (y - chin[1]) * scale,
  ]
  const [left, top] = move([box.x, box.y]).map(Math.round)
  const [x, y] = move([own.box.x, own.box.y])
  const place = { x, y, width: own.box.width * scale, height: own.box.height * scale }
  return {
    input: await sharp(sheet.file).resize(width, height).png({ compressionLevel: 1 }).toBuffer(),
    left,
    top,
    face: { ...own, points: own.points.map(move), box: place },
  }
}
