import sharp from 'sharp'
import { judgeFineness } from '../../sight/judgeFineness'
import type { Face, Photo, Point } from '../../sight/Seen'
import { measureTurn } from '../heads/measureFace'
import { fitNeck, type Piece } from './fitNeck'
import type { Garment } from './Garment'
import { SEWN } from './openGarment'
import { CHIN, sewAlone } from './sewAlone'

type Head = {
  front: Piece
  /** Hair that hangs down behind the shoulders. */
  back?: Piece[]
  /** Of neck and arms. */
  skin: number[]
  face?: Face
}

/** Room above a garment for a head with a hat. */
const AIR = 420
const SIZE = { width: SEWN.width, height: SEWN.height + AIR }
/** A head throws its shadow onto its neck, and a faint one onto the collar. */
const SHADES = {
  neck: { lower: 30, soft: 17, dark: 0.36 },
  collar: { lower: 12, soft: 13, dark: 0.12, colour: [43, 19, 11] },
}
/** So far forward the jaw of somebody who looks aside throws it: below the ear there is light. */
const THROWN = 110
/** How light skin is where hardly any light falls on it, and how warm. */
const DARK = [0.52, 0.4, 0.36]
/** No collar stands around the neck of who wears these. */
const OPEN = ['dress', 'knit', 'tee']
const PNG = { compressionLevel: 1 }

/** Where the chin of a head lies that a garment fits. */
export const NECK: Point = [CHIN[0], CHIN[1] + AIR]

/** A head on a whole new body in new clothes, cut out. */
export async function joinBody({ front, back = [], skin, face }: Head, wear: Garment): Promise<Photo> {
  const turn = face ? measureTurn(face) : 0
  const { cloth, body } = await sewAlone(wear, skin, turn)
  const bare = face
    ? fitNeck(body, { head: front, face, hasCollar: !OPEN.includes(wear.outfit), size: SIZE, top: AIR })
    : lay({ input: body, left: 0, top: AIR })
  const dark = skin.map((value, channel) => value * DARK[channel])
  const [neck, collar] = await Promise.all([
    shadeBelow(front, await bare, { ...SHADES.neck, aside: turn * THROWN, colour: dark }),
    shadeBelow(front, await lay({ input: cloth, left: 0, top: AIR }), SHADES.collar),
  ])
  const whole = await sharp(await lay(...back, neck, collar, front))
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

type Shade = { lower: number; aside?: number; soft: number; dark: number; colour: number[] }

/** Something below a head, with its shadow. */
async function shadeBelow(
  { input, left, top }: Piece,
  below: Buffer,
  { lower, aside = 0, soft, dark, colour: [r, g, b] }: Shade,
): Promise<Piece> {
  const { width, height } = await sharp(input).metadata()
  const alpha = await sharp(input).extractChannel(3).linear(dark, 0).toBuffer()
  const plain = sharp({ create: { width, height, channels: 3, background: { r, g, b } } })
  const shadow = await plain.joinChannel(alpha).png(PNG).toBuffer()
  const laid = await lay({ input: shadow, left: Math.round(left + aside), top: top + lower })
  const blurred = await sharp(laid).blur(soft).png(PNG).toBuffer()
  const shaded = sharp(below).composite([{ input: blurred, blend: 'atop' }])
  return { input: await shaded.png(PNG).toBuffer(), left: 0, top: 0 }
}

function lay(...pieces: Piece[]): Promise<Buffer> {
  return sharp({ create: { ...SIZE, channels: 4, background: '#0000' } })
    .composite(pieces)
    .png(PNG)
    .toBuffer()
}
