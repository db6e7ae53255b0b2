import sharp, { type Sharp } from 'sharp'
import { cutSheet } from '../../pictures/guests/cutSheet'
import { extendPhoto } from '../../pictures/guests/extendPhoto'
import { lightNaturally } from '../../pictures/guests/lightNaturally'
import { layHats, wearHatsInFrame } from '../../pictures/hats/wearHats'
import { Pen } from '../../pictures/kit/Pen'
import { type Raster, readRaster, toSharp } from '../../pictures/kit/Raster'
import { cropPhoto } from '../../sight/cropPhoto'
import { matteEdges } from '../../sight/matteEdges'
import { peelWall } from '../../sight/peelWall'
import { rise } from '../../sight/plane/rise'
import type { Box, Photo } from '../../sight/Seen'
import { breathe } from '../breathe'
import { liftPerson, moveLayers, type Pose } from '../liftPerson'
import { isBlinking } from '../motion'
import { type Expression, moveFace } from '../moveFace'
import type { Stage } from '../shoot'
import { framePortrait } from './framePortrait'

export const SIZE = { width: 600, height: 800 }
/** About as long these films are. */
const SECONDS = 5

/** What is drawn at a moment, as large as the film. */
type Draw = (time: number) => Buffer | Promise<Buffer>

export type Portrait = {
  /** From the eyes to the chin, and where the eyes are, in parts of the height, if the place needs more room than usual. */
  frame?: { face: number; eyes: number }
  /** New clothes for whom they suit. Anybody else comes closer. */
  dress?: (photo: Photo) => Photo | Promise<Photo> | undefined
  /** What they wear on their heads, in words. */
  hat?: string
  /** The light on somebody. */
  light: (photo: Photo) => Raster
  /** What stays the same far behind them. */
  place?: (back: Raster) => Promise<Raster>
  /** What stays on their hair and shoulders. */
  cover?: (photo: Photo) => Promise<Raster>
  behind: (photo: Photo) => Draw
  before?: (photo: Photo) => Draw
  /** Light on them that changes. */
  shine?: (photo: Photo) => (front: Raster, time: number) => Raster
  /** Whether the place makes them smile. */
  smiles?: boolean
  /** How they walk, if they do. */
  move?: (time: number) => Pose
}

/** How much of a smile there is, from one picture to the next. */
const SMILES = [0, 0.2, 0.4, 0.6, 0.8, 1]
/** How much of the upper half people may take before nothing else is seen. */
const FULL = 0.5

/** Whether people hide the place behind them. */
function isFull({ figure, width, height }: Photo['seen'], part: Box): boolean {
  const steps = Array.from({ length: 20 }, (_, step) => (step + 0.5) / 20)
  const hidden = steps.flatMap(down =>
    steps.filter(across => {
      const [x, y] = [part.x + across * part.width, part.y + (down * part.height) / 2].map(Math.round)
      return x >= 0 && x < width && y >= 0 && y < height && figure[y * width + x] > 0.5
    }),
  )
  return hidden.length > steps.length ** 2 * FULL
}

/** Somebody who stands still, close to the lens, in another place; nothing where they would hide what happens there. */
export async function filmPortrait(given: Photo, portrait: Portrait): Promise<Stage | undefined> {
  const { frame, dress, light: relight, place, cover, smiles, behind, before, shine, move } = portrait
  const bright = lightNaturally(given)
  const dressed = await dress?.(bright)
  // Whoever keeps their own clothes keeps their hair as well: what sits on no collar sits on no head.
  const hat = dress && !dressed ? undefined : portrait.hat
  const cut = matteEdges(peelWall(dressed ?? given))
  const photo = hat ? await wearHatsInFrame(cut, hat) : extendPhoto(cut)
  const part = framePortrait(photo, { hasHat: Boolean(hat), isClose: Boolean(dress && !dressed), frame })
  if (frame && isFull(photo.seen, part)) return undefined
  const framed = await cropPhoto(photo, part, SIZE.width, SIZE.height)
  const lit = { ...framed, raster: relight(framed) }
  const shown = photo.hats ? await layOn(lit, photo, part) : lit
  const layers = liftPerson(shown)
  const ground = place && toSharp(await place(layers.back))
  const shape = shown.seen.figure
  const open = cover ? await cover(shown) : shown.raster
  const express = (expression: Expression) =>
    framed.seen.faces.reduce((raster, face) => moveFace(raster, face, expression), open)
  const looks = smiles ? SMILES.map(smile => (smile ? express({ smile }) : open)) : [open]
  const blinks = [express({ blink: 1 }), ...(smiles ? [express({ blink: 1, smile: 1 })] : [])]
  const stir = breathe(shown, SECONDS)
  const outline = toRaster(shape)
  const drawPlace = behind(shown)
  const light = shine?.(shown)
  const fall = before?.(shown)
  const draw = async (time: number): Promise<Sharp> => {
    const far = await drawPlace(time)
    const back = await readRaster(
      ground ? ground.clone().composite([{ input: far }]) : sharp(far).resize(SIZE.width, SIZE.height),
    )
    const moved = stir(outline, time)
    const face = isBlinking(time) ? pickLook(blinks, time) : pickLook(looks, time)
    const front = stir(light ? light(face, time) : face, time)
    const cover = Float32Array.from(shape, (_, pixel) => moved.data[pixel * 3] / 255)
    const picture = toSharp(moveLayers({ front, back, cover, isEmpty: false }, time, move?.(time)))
    return fall ? picture.composite([{ input: await fall(time) }]) : picture
  }
  return { ...SIZE, draw }
}

/** A smile comes, stays for a while, and goes. */
const pickLook = (looks: Raster[], time: number): Raster =>
  looks[Math.round(rise(0.22, 0.34, time) * rise(0.98, 0.86, time) * (looks.length - 1))]

/** An outline moves with what is in it. */
function toRaster(shape: Float32Array): Raster {
  const data = new Uint8Array(shape.length * 3)
  for (const [pixel, value] of shape.entries()) data.fill(value * 255, pixel * 3, pixel * 3 + 3)
  return { ...SIZE, data }
}

/** The hats of a photo, on whoever is in the part of it that the film shows. */
async function layOn(
  framed: Photo,
  photo: Photo,
  part: { x: number; y: number; width: number },
): Promise<Photo> {
  const { width, height } = SIZE
  const scale = width / part.width
  const place = { x: -part.x * scale, y: -part.y * scale, scale }
  const pen = new Pen(1, width, height)
  const { raster, seen } = framed
  const box = { x: 0, y: 0, width, height }
  layHats(pen, photo, place, 'behind')
  pen.picture({ ...(await cutSheet(raster, seen.figure, seen.fine, box)), fine: undefined }, box)
  layHats(pen, photo, place, 'front')
  const data = await sharp(pen.svg('all', width, height))
    .ensureAlpha()
    .raw()
    .toBuffer()
  const colours = new Uint8Array(width * height * 3)
  const figure = new Float32Array(width * height)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    figure[pixel] = data[pixel * 4 + 3] / 255
    colours.set(data.subarray(pixel * 4, pixel * 4 + 3), pixel * 3)
  }
  return { raster: { ...raster, data: colours }, seen: { ...seen, figure } }
}
