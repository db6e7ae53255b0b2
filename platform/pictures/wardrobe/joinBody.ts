import sharp from 'sharp'
import { judgeFineness } from '../../sight/judgeFineness'
import type { Face, Photo, Point } from '../../sight/Seen'
import type { Garment } from './Garment'
import { SEWN } from './openGarment'
import { CHIN, sewAlone } from './sewAlone'

/** A head as a PNG with holes, and where it lies above a garment. */
export type Piece = { input: Buffer; left: number; top: number }
type Head = {
  front: Piece
  /** Hair that hangs down behind the shoulders. */
  back?: Piece
  /** Their own neck, as far as it is known. */
  throat?: Piece
  /** Of neck and arms. */
  skin: number[]
  face?: Face
}

/** Room above a garment for a head with a hat. */
const AIR = 420
const SIZE = { width: SEWN.width, height: SEWN.height + AIR }
/** A head throws its shadow onto collar and neck. */
const SHADE = { colour: '#2b130b', lower: 12, soft: 13, dark: 0.15 }
const PNG = { compressionLevel: 1 }

/** Where the chin of a head lies that a garment fits. */
export const NECK: Point = [CHIN[0], CHIN[1] + AIR]

/** A head on a whole new body in new clothes, cut out. */
export async function joinBody({ front, back, throat, skin, face }: Head, wear: Garment): Promise<Photo> {
  const { cloth, body } = await sewAlone(wear, skin)
  const bare = await lay({ input: body, left: 0, top: AIR })
  // Their own neck must not reach beyond the one that is there already.
  const neck = throat
    ? await sharp(bare)
        .composite([{ input: await lay(throat), blend: 'atop' }])
        .png(PNG)
        .toBuffer()
    : bare
  const shaded = await sharp(neck)
    .composite([
      { input: cloth, left: 0, top: AIR },
      { input: await castShade(front), blend: 'atop' },
    ])
    .png(PNG)
    .toBuffer()
  const whole = await sharp(await lay(...(back ? [back] : []), { input: shaded, left: 0, top: 0 }, front))
    .raw()
    .toBuffer()
  const { width, height } = SIZE
  const figure = new Float32Array(width * height)
  const data = new Uint8Array(width * height * 3)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    for (let channel = 0; channel < 3; channel++) data[pixel * 3 + channel] = whole[pixel * 4 + channel]
    figure[pixel] = whole[pixel * 4 + 3] / 255
  }
  const seen = { width, height, figure, faces: face ? [face] : [], isCut: true }
  return { raster: { data, width, height }, seen: { ...seen, fine: judgeFineness(seen) } }
}

async function castShade({ input, left, top }: Piece): Promise<Buffer> {
  const { width, height } = await sharp(input).metadata()
  const alpha = await sharp(input).extractChannel(3).linear(SHADE.dark, 0).toBuffer()
  const dark = sharp({ create: { width, height, channels: 3, background: SHADE.colour } }).joinChannel(alpha)
  const laid = await lay({ input: await dark.png().toBuffer(), left, top: top + SHADE.lower })
  return sharp(laid).blur(SHADE.soft).png(PNG).toBuffer()
}

function lay(...pieces: Piece[]): Promise<Buffer> {
  return sharp({ create: { ...SIZE, channels: 4, background: `${SHADE.colour}00` } })
    .composite(pieces)
    .png(PNG)
    .toBuffer()
}
