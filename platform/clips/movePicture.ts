import sharp, { type Sharp } from 'sharp'
import { measureFace, middleOfHead } from '../pictures/heads/measureFace'
import { Pen } from '../pictures/kit/Pen'
import { toSharp } from '../pictures/kit/Raster'
import { readPrompt } from '../pictures/words/reading/readPrompt'
import { cropPhoto } from '../sight/cropPhoto'
import { findMain } from '../sight/findMain'
import { openNet } from '../sight/openNet'
import type { Size } from '../sight/plane/resizePlane'
import type { Box, Photo, Point } from '../sight/Seen'
import { findThings } from '../sight/things/findThings'
import { isRoom } from '../sight/things/isRoom'
import { bringToLife, STILL_CAMERA, WATER } from './bringToLife'
import { findCamera } from './camera'
import { followView } from './liftPerson'
import { openWater } from './openWater'
import { findPassing, leaveOutLamps, leaveOutWeather, type Pass, steamFrom } from './passing'
import type { Stage } from './shoot'

const SHORT_SIDE = 720
const LONG_SIDE = 960
/** Things that pass are drawn on a sheet of this size. */
const SHORT_UNITS = 300
const FAST = { compressionLevel: 1 }

/** A picture that moves: people in it come to life, and what the words name passes by. They may be of any language. */
export async function movePicture(photo: Photo, words: string, seconds: number): Promise<Stage> {
  const { english, act = '', weather = '' } = readPrompt(words)
  const wish = [words.toLowerCase(), english, act, weather].join(' ')
  const { width, height } = chooseSize(photo.raster)
  const camera = findCamera(wish)
  const [wide, tall] = [width, height].map(side => Math.round(side * camera.nearest))
  const main = await findLiving(photo)
  const part = frame(photo, wide, tall)
  const framed = await cropPhoto(main, /\bwinks?\b/.test(wish) ? comeNear(part, photo) : part, wide, tall)
  const isView = WATER.test(wish) && !framed.seen.figure.some(value => value > 0.5)
  const still = isView ? { ...framed, raster: openWater(framed.raster) } : framed
  const move = bringToLife(still, wish, seconds)
  const heads = findHeads(framed)
  const isSomebodyNear = framed.seen.figure.some(value => value > 0.5)
  const passing = [
    ...(await choosePassing(photo, wish, isSomebodyNear)),
    ...(isSomebodyNear || !/soft wind/.test(wish)
      ? []
      : await findSteam(photo, part, STILL_CAMERA.test(wish))),
  ]
  const people = passing.length && photo.seen.faces.length ? await cutPeople(framed) : undefined
  const unit = Math.min(width, height) / SHORT_UNITS
  const draw: Stage['draw'] = async time => {
    const moved = move(time)
    const { near: wanted, x, y } = camera.look(time)
    const near = Math.min(wanted, Math.max(1, roomFor(heads, framed.seen)))
    const [across, down] = [Math.round(wide / near), Math.round(tall / near)]
    const shown = {
      left: Math.round(keepIn(lookTo(heads.x, x, wide, across), across, heads.x)),
      top: Math.round(keepIn((tall - down) * y, down, heads.y)),
      width: across,
      height: down,
    }
    const show = (layer: Sharp) => layer.extract(shown).resize(width, height, { fit: 'fill' })
    const picture = show(toSharp(moved))
    if (!passing.length) return picture
    // Chance begins anew with every moment, so that each thing keeps its place and size.
    const pen = new Pen(7, width / unit, height / unit, 'round')
    for (const pass of passing) pass(pen, time, seconds)
    const layer = pen.svg('all', width, height)
    if (!people) return picture.composite([{ input: layer }])
    const hidden = await show(sharp(people)).png(FAST).toBuffer()
    const behind = sharp(layer).composite([{ input: hidden, blend: 'dest-out' }])
    return picture.composite([{ input: await behind.png(FAST).toBuffer() }])
  }
  return { width, height, draw }
}

/** How light a photo is by day, on average. */
const BY_DAY = 84

/** No weather gets into a room, and no lamp is seen in the sun. */
async function choosePassing({ raster, seen }: Photo, wish: string, isSomebodyNear: boolean) {
  const find = (words: string) => findPassing(words, isSomebodyNear || seen.faces.length > 0)
  if (!find(wish).length) return []
  if (isRoom(await findThings(raster, openNet('things').weights))) return find(leaveOutWeather(wish))
  const light = raster.data.reduce((sum, value) => sum + value, 0) / raster.data.length
  return find(light > BY_DAY ? leaveOutLamps(wish) : wish)
}

/** The net for things knows cups by this number; how sure it must be, and how wide one is at least, in parts of the film. */
const CUP = { kind: 41, sure: 0.33, wide: 0.12 }
/** Where coffee is in a cup, from its upper edge down: whoever takes a photo of one close by looks into it. */
const COFFEE = { far: 0.14, near: 0.62 }
/** From so wide on, in parts of the film, a cup is near. */
const NEAR_CUP = 0.3

/** Over a cup that one sees well there is steam. */
async function findSteam({ raster }: Photo, part: Box, isStill: boolean): Promise<Pass[]> {
  const things = await findThings(raster, openNet('things').weights)
  const cups = things.filter(
    ({ kind, score, width }) => kind === CUP.kind && score > CUP.sure && width > part.width * CUP.wide,
  )
  const cup = cups.toSorted((a, b) => b.score - a.score).at(0)
  if (!cup) return []
  const wide = cup.width / part.width
  const down = wide > NEAR_CUP ? COFFEE.near : COFFEE.far
  const place: Point = [
    (cup.x + cup.width / 2 - part.x) / part.width,
    (cup.y + cup.height * down - part.y) / part.height,
  ]
  return [steamFrom(time => (isStill ? place : followView(place, time)), wide)]
}

/** Their shape: whatever falls, falls behind them. */
function cutPeople({ seen: { figure, width, height } }: Photo): Promise<Buffer> {
  const data = new Uint8Array(figure.length * 4)
  for (const [pixel, value] of figure.entries()) data[pixel * 4 + 3] = value * 255
  return sharp(data, { raw: { width, height, channels: 4 } })
    .png(FAST)
    .toBuffer()
}

/** A part that shows no more than this of the whole is a close one. */
const CLOSE = 0.72

/** From where to where something reaches. */
type Span = [from: number, to: number]

/** Where all heads are, with their hair: the camera never cuts them off. */
function findHeads({ seen: { faces, width, height } }: Photo): { x: Span; y: Span } {
  const measured = faces.map(measureFace)
  const span = (side: 0 | 1, before: number, after: number, end: number): Span => [
    Math.max(0, Math.min(...measured.map(({ eyes, length }) => eyes[side] - length * before))),
    Math.min(end, Math.max(...measured.map(({ eyes, length }) => eyes[side] + length * after))),
  ]
  return { x: span(0, 1.2, 1.2, width), y: span(1, 1.7, 1.5, height) }
}

/** How near the camera may come until it cuts off heads. */
const roomFor = ({ x, y }: Record<'x' | 'y', Span>, { width, height }: Size) =>
  x[0] > x[1] ? Number.POSITIVE_INFINITY : Math.min(width / (x[1] - x[0]), height / (y[1] - y[0]))

/** Where a part of such a length begins; one that shows little of the whole has the heads in its middle. */
function lookTo([from, to]: Span, place: number, whole: number, length: number): number {
  const room = whole - length
  if (from > to || length > whole * CLOSE) return room * place
  return Math.min(room, Math.max(0, (from + to - length) / 2))
}

/** Moves a part of such a length as little as it takes for the span to lie in it, or its upper end if that is longer. */
const keepIn = (start: number, length: number, [from, to]: Span) =>
  from > to ? start : Math.min(from, Math.max(start, to - length))

/** How tall somebody must be for that, in parts of the photo. */
const LEAST_TALL = 0.36

/** Only people and animals move by themselves. */
async function findLiving(photo: Photo): Promise<Photo> {
  const main = await findMain(photo)
  const { seen, raster } = main
  const { thing } = main
  // Of somebody far away in a landscape one sees no breath, only the rock below them.
  const isNear = thing && thing.height > photo.raster.height * LEAST_TALL
  if (seen.faces.length || (isNear && (thing.isAnimal || thing.isPerson))) return main
  return { raster, seen: { ...seen, figure: new Float32Array(seen.figure.length) } }
}

/** Films have even sides. */
function chooseSize({ width, height }: Size): Size {
  const scale = Math.min(SHORT_SIDE / Math.min(width, height), LONG_SIDE / Math.max(width, height))
  const even = (side: number) => Math.max(2, Math.round((side * scale) / 2) * 2)
  return { width: even(width), height: even(height) }
}

/** How much of a film's height a face takes from the eyes to the chin if one is to see what it does; smaller photos would be a blur. */
const [NEAR_FACE, LEAST_WIDE] = [0.28, 460]

/** The part of a film around one face, large enough for a wink. */
function comeNear(part: Box, { seen: { faces } }: Photo): Box {
  if (faces.length !== 1) return part
  const { eyes, length } = measureFace(faces[0])
  const share = Math.min(1, Math.max(length / NEAR_FACE / part.height, LEAST_WIDE / part.width))
  const [width, height] = [part.width * share, part.height * share]
  const within = (start: number, from: number, room: number) => Math.min(from + room, Math.max(from, start))
  return {
    x: within(middleOfHead(faces[0]) - width / 2, part.x, part.width - width),
    y: within(eyes[1] - height * 0.44, part.y, part.height - height),
    width,
    height,
  }
}

/** The part of a photo that fills the film, around the faces if it has any. */
function frame({ raster, seen }: Photo, across: number, down: number) {
  const scale = Math.min(raster.width / across, raster.height / down)
  const [width, height] = [across * scale, down * scale]
  const [face] = seen.faces
  const middle = face ? face.box.x + face.box.width / 2 : raster.width / 2
  const centre = face ? face.box.y + face.box.height * 0.7 : raster.height / 2
  const within = (value: number, room: number) => Math.min(Math.max(0, value), room)
  const [x, y] = [
    within(middle - width / 2, raster.width - width),
    within(centre - height / 2, raster.height - height),
  ]
  return { x, y, width, height }
}
