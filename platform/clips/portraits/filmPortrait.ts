import sharp, { type Sharp } from 'sharp'
import { standsOut } from '../../pictures/guests/canDress'
import { closeCrooks } from '../../pictures/guests/closeCrooks'
import { cutSheet } from '../../pictures/guests/cutSheet'
import { extendPhoto } from '../../pictures/guests/extendPhoto'
import { boundFigure } from '../../pictures/guests/inviteGuest'
import { lightNaturally } from '../../pictures/guests/lightNaturally'
import { wearsHat } from '../../pictures/hats/findCap'
import { layHats, readyForHats, wearHatsInFrame } from '../../pictures/hats/wearHats'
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
import { clearHaze } from './clearHaze'
import { framePortrait } from './framePortrait'
import { lowerHat } from './lowerHat'
import { sinkIntoShade } from './sinkIntoShade'

export const SIZE = { width: 600, height: 800 }
/** About as long these films are. */
const SECONDS = 5

/** What is drawn at a moment, as large as the film. */
type Draw = (time: number) => Buffer | Promise<Buffer>

export type Portrait = {
  /** From the eyes to the chin, and where the eyes are, in parts of the height, if the place needs more room than usual. */
  frame?: { face: number; eyes: number }
  /** New clothes for whom they suit. Anybody else comes closer. */
  dress?: (photo: Photo) => Photo | undefined | Promise<Photo | undefined>
  /** What they wear on their heads, in words; and whether it is set on them before our eyes. */
  hat?: string
  isCrowned?: boolean
  /** The light on somebody. */
  light: (photo: Photo) => Raster | Promise<Raster>
  /** How dark it is close to the ground. */
  shade?: readonly [red: number, green: number, blue: number]
  /** What stays the same far behind them. */
  place?: (back: Raster) => Promise<Raster>
  /** What stays on their hair and shoulders. */
  cover?: (photo: Photo) => Promise<Raster>
  behind?: (photo: Photo) => Draw
  /** What hangs down over them and moves with them. */
  wear?: (photo: Photo) => Draw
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

/** Somebody who stands still, close to the lens, in another place. */
export async function filmPortrait(given: Photo, portrait: Portrait): Promise<Stage> {
  const {
    isCrowned,
    frame,
    dress,
    light: relight,
    shade,
    place,
    cover,
    smiles,
    behind,
    wear,
    before,
    shine,
    move,
  } = portrait
  const dressed = await dress?.(lightNaturally(given))
  // Whoever keeps their own clothes keeps their hair as well: what sits on no collar sits on no head.
  const hat = dress && !dressed ? undefined : portrait.hat
  const cut = closeCrooks(matteEdges(peelWall(dressed ?? given)))
  const isClose = Boolean(dress && !dressed)
  const photo = hat ? await wearHatsInFrame(cut, hat) : extendPhoto(cut)
  const part = framePortrait(photo, { hasHat: Boolean(hat), isClose, frame })
  const cropped = await cropPhoto(photo, part, SIZE.width, SIZE.height)
  const framed = { ...cropped, raster: clearHaze(cropped) }
  const relit = await relight(framed)
  const lit = { ...framed, raster: shade ? sinkIntoShade(relit, given, shade) : relit }
  const shown = photo.hats ? await layOn(lit, photo, part) : lit
  const crown = isCrowned ? await crownBefore(cut, { lit, photo, part, relight }) : undefined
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
  const drawPlace = behind?.(shown)
  const drawWorn = wear?.(shown)
  const light = shine?.(shown)
  const fall = before?.(shown)
  const still = ground ? await readRaster(ground) : layers.back
  const draw = async (time: number): Promise<Sharp> => {
    // Lids are drawn: so close one would see that.
    const face = isBlinking(time) && !isClose ? pickLook(blinks, time) : pickLook(looks, time)
    const own = crown?.({ raster: face, figure: shape }, time) ?? { raster: face, figure: shape }
    const bare = {
      front: light ? light(own.raster, time) : own.raster,
      outline: own.figure === shape ? outline : toRaster(own.figure),
    }
    const worn = drawWorn ? await coverWith(bare, await drawWorn(time)) : bare
    const [front, moved] = [stir(worn.front, time), stir(worn.outline, time)]
    const cover = Float32Array.from(shape, (_, pixel) => moved.data[pixel * 3] / 255)
    const back = drawPlace ? await drawBack(ground, await drawPlace(time)) : still
    const picture = toSharp(moveLayers({ front, back, cover, isEmpty: false }, time, move?.(time)))
    return fall ? picture.composite([{ input: await fall(time) }]) : picture
  }
  return { ...SIZE, draw }
}

type Crowning = { lit: Photo; photo: Photo; part: Box; relight: Portrait['light'] }

/** Their hat comes down on them, unless there is another one, and light flashes on it. */
async function crownBefore(cut: Photo, { lit, photo, part, relight }: Crowning) {
  const crowning = { photo, place: toPlace(part) }
  // Wide brims stand out as raised arms do, and a head that its photo cuts off above is better covered.
  const isWhole = cut.seen.faces.length > 0 && !standsOut(cut) && !boundFigure(cut.seen)?.ends.top
  if (wearsHat(cut) || !isWhole) return lowerHat(undefined, lit, crowning)
  const cropped = await cropPhoto(readyForHats(cut), part, SIZE.width, SIZE.height)
  const framed = { ...cropped, raster: clearHaze(cropped) }
  return lowerHat({ ...framed, raster: await relight(framed) }, lit, crowning)
}

const drawBack = (ground: Sharp | undefined, far: Buffer) =>
  readRaster(ground ? ground.clone().composite([{ input: far }]) : sharp(far).resize(SIZE.width, SIZE.height))

/** Somebody and their outline, with what hangs before both. */
async function coverWith({ front, outline }: Record<'front' | 'outline', Raster>, worn: Buffer) {
  const layer = await sharp(worn).ensureAlpha().raw().toBuffer()
  const [colours, shape] = [Uint8Array.from(front.data), Uint8Array.from(outline.data)]
  for (let pixel = 0, at = 0; at < colours.length; pixel++, at += 3) {
    const share = layer[pixel * 4 + 3] / 255
    if (!share) continue
    const own = (outline.data[at] / 255) * (1 - share)
    for (let channel = at; channel < at + 3; channel++) {
      const value = layer[pixel * 4 + channel - at]
      colours[channel] = (front.data[channel] * own + value * share) / (own + share)
      shape[channel] = (own + share) * 255
    }
  }
  return { front: { ...front, data: colours }, outline: { ...outline, data: shape } }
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
async function layOn(framed: Photo, photo: Photo, part: Box): Promise<Photo> {
  const { width, height } = SIZE
  const place = toPlace(part)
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

/** Where a photo lies in the film that shows this part of it. */
function toPlace(part: Box) {
  const scale = SIZE.width / part.width
  return { x: -part.x * scale, y: -part.y * scale, scale }
}
