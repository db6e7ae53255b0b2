import sharp from 'sharp'
import { cutWithHair } from '../../clips/dolls/cutWithHair'
import { trimHead } from '../../clips/dolls/trimHead'
import { judgeFineness } from '../../sight/judgeFineness'
import type { Face, Photo, Point } from '../../sight/Seen'
import { findHair } from '../guests/findHair'
import { FALLING, guessHair } from '../guests/guessHair'
import { measureFace, middleOfHead } from '../guests/measureFace'
import { readCheeks } from '../guests/readFace'
import type { Garment } from './Garment'
import { SEWN } from './openGarment'
import { CHIN, SCALE, sewAlone } from './sewAlone'

/** The side of the square in which a head is cut out. */
const SIDE = 800
/** Room above a garment for a head with a hat. */
const AIR = 420
const SIZE = { width: SEWN.width, height: SEWN.height + AIR }
/** How much lower a head sits that is twice as large. */
const LOWER = 54
/**
 * How far long hair stands out beside the eyes and hangs down below them, before the clothes and behind them, in lengths
 * from the eyes to the chin.
 */
const LONG = { front: { beside: 1.6, below: 1.6 }, back: { beside: 1.7, below: 2.4 } }
/** How much of its lean a head loses; hair that hangs down would stand out sideways. */
const UPRIGHT = { short: 0.6, long: 0.2 }
/** How far the neck of a turned head lies from below the chin towards the middle of the head. */
const TURN = 0.7
/** Between hair and neck there is more hair, in the shade. */
const INNER = { narrow: 0.8, light: 0.55 }
/** A head throws its shadow onto collar and neck. */
const SHADE = { colour: '#1d0f1c', lower: 18, soft: 15, dark: 0.34 }

type Piece = { input: Buffer; left: number; top: number }

/** Somebody's own head on a whole new body in new clothes, cut out: nothing of the old ones is left to be seen. */
export async function dressOne(photo: Photo, face: Face, wear: Garment, size = 1.05): Promise<Photo> {
  const isLong = FALLING.includes(guessHair(findHair(photo, face), face))
  const upright = isLong ? UPRIGHT.long : UPRIGHT.short
  const [cloth, front, back] = await Promise.all([
    sewAlone(wear, readCheeks(photo, face)),
    cutPiece(photo, face, size, { upright, ...(isLong ? LONG.front : {}) }),
    isLong && cutPiece(photo, face, size, { upright, ...LONG.back }),
  ])
  const body = await lay(...(back ? [await darken(back), back] : []), { input: cloth, left: 0, top: AIR })
  const shaded = await sharp(body)
    .composite([{ input: await castShade(front), blend: 'atop' }, front])
    .raw()
    .toBuffer()
  const { width, height } = SIZE
  const figure = new Float32Array(width * height)
  const data = new Uint8Array(width * height * 3)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    for (let channel = 0; channel < 3; channel++) data[pixel * 3 + channel] = shaded[pixel * 4 + channel]
    figure[pixel] = shaded[pixel * 4 + 3] / 255
  }
  const seen = { width, height, figure, faces: [front.face], isCut: true }
  return { raster: { data, width, height }, seen: { ...seen, fine: judgeFineness(seen) } }
}

/** A head in the size of the garment, at its place above it. */
async function cutPiece(photo: Photo, face: Face, size: number, cut: Parameters<typeof trimHead>[3]) {
  const small = await trimHead(photo, face, SIDE, cut)
  const [own] = small.seen.faces
  const { sheet, box } = await cutWithHair(small, own, false)
  const { chin, length } = measureFace(own)
  // Whoever looks aside has their chin beside their neck.
  const middle = chin[0] + (middleOfHead(own) - chin[0]) * TURN
  const scale = (SCALE * size) / length
  const [width, height] = [sheet.width, sheet.height].map(side => Math.round(side * scale))
  const move = ([x, y]: Point): Point => [
    CHIN[0] + (x - middle) * scale,
    AIR + CHIN[1] + (size - 1) * LOWER + (y - chin[1]) * scale,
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

async function darken({ input, left, top }: Piece): Promise<Piece> {
  const { width, height } = await sharp(input).metadata()
  const narrow = Math.round(width * INNER.narrow)
  return {
    input: await sharp(input)
      .resize(narrow, height, { fit: 'fill' })
      .modulate({ brightness: INNER.light })
      .png({ compressionLevel: 1 })
      .toBuffer(),
    left: Math.round(CHIN[0] + (left - CHIN[0]) * INNER.narrow),
    top,
  }
}

async function castShade({ input, left, top }: Piece): Promise<Buffer> {
  const { width, height } = await sharp(input).metadata()
  const alpha = await sharp(input).extractChannel(3).linear(SHADE.dark, 0).toBuffer()
  const dark = sharp({ create: { width, height, channels: 3, background: SHADE.colour } }).joinChannel(alpha)
  const laid = await lay({ input: await dark.png().toBuffer(), left, top: top + SHADE.lower })
  return sharp(laid).blur(SHADE.soft).png({ compressionLevel: 1 }).toBuffer()
}

function lay(...pieces: Piece[]): Promise<Buffer> {
  return sharp({ create: { ...SIZE, channels: 4, background: `${SHADE.colour}00` } })
    .composite(pieces)
    .png({ compressionLevel: 1 })
    .toBuffer()
}
