import sharp from 'sharp'
import { fillShape, traceFace } from '../../sight/fillShape'
import { middleOf } from '../../sight/middleOf'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo, Point } from '../../sight/Seen'
import { findHair } from '../heads/findHair'
import { guessHair, SHORT } from '../heads/guessHair'
import { measureFace } from '../heads/measureFace'
import { hasBeard, readSkin } from '../heads/readFace'
import { type Colour, channelsOf, darken, mix } from '../kit/colours'
import { Pen, type Sheet } from '../kit/Pen'
import { renderSheet } from '../kit/renderSheet'
import { drawArms, drawBody, TOY } from '../people/dolls'
import { cutSheet } from './cutSheet'
import { findClothes } from './findClothes'
import { cutShirt, readCloth } from './ownClothes'
import { sewFelt } from './sewFelt'
import { shrinkBody, TOY_PIXELS } from './shrinkBody'
import { turnPhoto } from './turnPhoto'

const SIDE = TOY_PIXELS
/** How far above a chin shoulders may be, and how far beside it locks begin, in lengths from there to the eyes. */
const [NECK, BESIDE] = [0.42, 0.6]
/** Where long hair is beside a cheek. */
const CHEEK = 1
/** Hair that neither hangs down nor falls into the face. */
const WHOLE = { x: 0, y: 0, width: SIDE, height: SIDE }
/** So many degrees are charming. */
const LEANING = 9
/** How round a jaw is: 1 is an ellipse, less is fuller. */
const FULL = 0.82
/** Where a toy sits in its square: shoulders reach up behind the chin. */
export const SEAT = { x: SIDE / 2, y: SIDE * TOY.seat, scale: (SIDE / TOY.side) * 1.12 }

/** Somebody in wool, with button eyes: their own head, hair, hat and clothes, on a body half as large as it was. */
export async function sewToy(given: Photo, own: Face): Promise<Sheet> {
  const upright = holdUpright(given, own)
  const photo = shrinkBody(upright, upright.seen.faces[0])
  const { raster, seen } = photo
  const [face] = seen.faces
  const hair = findHair(photo, face)
  const shape = seen.figure
  const wool = sewFelt({ raster, seen: { ...seen, faces: [] } }).raster
  const cover = (plane: Float32Array, colour: Colour) => {
    const channels = channelsOf(colour)
    for (let pixel = 0; pixel < plane.length; pixel++) {
      shape[pixel] = Math.max(shape[pixel], plane[pixel])
      for (let channel = 0; channel < 3; channel++)
        wool.data[pixel * 3 + channel] += (channels[channel] - wool.data[pixel * 3 + channel]) * plane[pixel]
    }
  }
  const isShort = SHORT.includes(guessHair(hair, face))
  // Toys have no necks: the body begins where the head ends, and only hair hangs down over that.
  const { chin, length } = measureFace(face)
  const hangs = [-1, 1].map(side => {
    const [x, y] = [chin[0] + side * length * CHEEK, chin[1] - length * 0.6].map(Math.round)
    return shape[y * SIDE + x] > 0.5
  })
  for (let pixel = 0; pixel < shape.length; pixel++) {
    const [x, y] = [pixel % SIDE, Math.floor(pixel / SIDE)]
    if (y < chin[1] - length * NECK) continue
    const isLock =
      hangs[x < chin[0] ? 0 : 1] &&
      Math.abs(x - chin[0]) > length * BESIDE &&
      hair.at(...hair.place(x, y)) > 0.5
    if (!isLock) shape[pixel] = 0
  }
  const [narrow, round] = [traceFace(face.points, 0), roundJaw(face)].map(line => fillShape(line, WHOLE))
  const jaw = narrow.map((value, pixel) => Math.max(value, round[pixel]))
  const inside = fillShape(traceFace(face.points, 0.42), WHOLE).map((value, pixel) =>
    Math.max(jaw[pixel], Math.min(value, shape[pixel])),
  )
  const fill = (isIn: (across: number, down: number) => boolean) =>
    inside.map((value, pixel) =>
      value > 0.5 && isIn(...hair.place(pixel % SIDE, Math.floor(pixel / SIDE))) ? 1 : 0,
    )
  const skin = readSkin(given, own)
  cover(
    soften(fill((across, down) => down > (isShort ? -0.38 : -0.12) || hair.at(across, down) < 0.62)),
    skin,
  )
  const isBearded = hasBeard(given, own)
  if (isBearded) {
    const beard = fill((across, down) => down > 0.46 - 0.5 * Math.max(0, Math.abs(across) - 0.3))
    cover(soften(beard), readBeard(photo, beard))
  }
  const clothes = findClothes(given)
  const cloth = readCloth(given, own, clothes, skin)
  const print = await cutShirt(given, own, clothes)
  const sheet = await cutSheet(wool, shape, shape, WHOLE)
  const pen = new Pen(7, SIDE, SIDE, 'round')
  pen.place(SEAT, () => drawBody(pen, { cloth, skin, print }))
  pen.picture({ ...sheet, fine: undefined }, WHOLE)
  pen.place(SEAT, () => drawArms(pen, { cloth, skin }))
  drawFeatures(pen, face, skin, isBearded)
  return finishToy(pen)
}

/** Toys hold their heads up, however somebody leans in the photo. */
function holdUpright({ raster, seen }: Photo, own: Face): Photo {
  const photo = { raster, seen: { ...seen, faces: [own, ...seen.faces.filter(face => face !== own)] } }
  const [left, right] = [own.points.slice(36, 42), own.points.slice(42, 48)].map(middleOf)
  const lean = (Math.atan2(right[1] - left[1], right[0] - left[0]) * 180) / Math.PI
  return Math.abs(lean) > LEANING ? turnPhoto(photo, lean - Math.sign(lean) * LEANING) : photo
}

/** The chins of toys are full and round, also where a face is narrow. */
function roundJaw({ points }: Face): Point[] {
  const [left, right, chin] = [points[0], points[16], points[8]]
  const middle = middleOf([left, right])
  return Array.from({ length: 33 }, (_, index) => {
    const angle = (index / 32) * Math.PI
    const [across, down] = [Math.cos(angle), Math.sin(angle)].map(
      value => Math.sign(value) * Math.abs(value) ** FULL,
    )
    const at = (axis: 0 | 1) =>
      middle[axis] + ((right[axis] - left[axis]) / 2) * across + (chin[axis] - middle[axis]) * down
    return [at(0), at(1)]
  })
}

/** Wool and what is sewn onto it. */
export async function finishToy(pen: Pen): Promise<Sheet> {
  const sewn = await sharp(pen.svg('labels', pen.width, pen.height))
    .png({ compressionLevel: 1 })
    .toBuffer()
  return trimTop({ ...(await renderSheet(pen)), sewn })
}

/** What is empty above a head makes no toy smaller. */
export async function trimTop({ file, fine, sewn, width, height }: Sheet): Promise<Sheet> {
  const { data } = await sharp(file).extractChannel(3).raw().toBuffer({ resolveWithObject: true })
  const top = Math.max(0, Math.floor(data.findIndex(value => value > 128) / width) - 8)
  const part = { left: 0, top, width, height: height - top }
  const trim = (sheet: Buffer) => sharp(sheet).extract(part).png({ compressionLevel: 1 }).toBuffer()
  return {
    file: await trim(file),
    ...(fine ? { fine: await trim(fine) } : {}),
    ...(sewn ? { sewn: await trim(sewn) } : {}),
    width,
    height: part.height,
  }
}

const soften = (plane: Float32Array) => blurPlane(plane, SIDE, 9).map(value => rise(0.35, 0.65, value))

/** The darker half of what grows there. */
function readBeard({ raster }: Photo, beard: Float32Array): Colour {
  const colours: number[][] = []
  for (let pixel = 0; pixel < beard.length; pixel += 7)
    if (beard[pixel]) colours.push(Array.from(raster.data.subarray(pixel * 3, pixel * 3 + 3)))
  const dark = colours
    .toSorted((a, b) => a[0] + a[1] + a[2] - b[0] - b[1] - b[2])
    .slice(0, colours.length >> 1)
  const [red, green, blue] = [0, 1, 2].map(
    channel => dark.reduce((sum, own) => sum + own[channel], 0) / dark.length,
  )
  return `#${[red, green, blue].map(value => Math.round(value).toString(16).padStart(2, '0')).join('')}`
}

/** Few features, so that each survives in wool: buttons, cheeks and a stitched smile. */
function drawFeatures(pen: Pen, face: Face, skin: Colour, isBearded: boolean) {
  const { points, hasGlasses } = face
  const { length, lean } = measureFace(face)
  const thread = mix(skin, '#4a1420', 0.72)
  const size = length * 0.13
  const jaw = [points[0], points[16]].map(([x]) => x)
  // Buttons are larger than eyes: they stay away from the edge.
  const hold = ([x, y]: Point): Point => [
    Math.max(Math.min(...jaw) + size * 1.6, Math.min(Math.max(...jaw) - size * 1.6, x)),
    y,
  ]
  const eyes = [points.slice(36, 42), points.slice(42, 48)].map(middleOf).map(hold)
  for (const [index, [x, y]] of eyes.entries())
    pen.place({ x, y, scale: size, turn: lean }, () => {
      const side = index ? 1 : -1
      const blush = pen.radial([
        ['#ff6a62', 0.5],
        ['#ff6a62', 0.25],
        ['#ff6a62', 0],
      ])
      pen.circle(side * 0.5, 2.4, 1.2, blush)
      pen.line('M-1 -1.9q1 -0.7 2 0', thread, 0.36)
      pen.label(() => sewBead(pen))
      if (hasGlasses)
        pen.label(() => pen.line('M-1.6 0a1.6 1.6 0 1 0 3.2 0a1.6 1.6 0 1 0 -3.2 0', '#3a2a2c', 0.24))
    })
  const [noseX, noseY] = hold(points[30])
  pen.ellipse(noseX, noseY, size * 0.42, size * 0.34, darken(mix(skin, '#c0504a', 0.4), 0.08))
  const [x, y] = hold(middleOf([points[48], points[54]]))
  pen.place({ x, y, scale: size, turn: lean }, () =>
    pen.label(() => pen.line('M-1.2 -0.3q1.2 1.3 2.4 0', isBearded ? '#e2a08e' : thread, 0.26)),
  )
}

/** A black button of glass, as large as 1, that sinks into the wool a little. */
export function sewBead(pen: Pen) {
  pen.withoutLight(() => {
    pen.circle(
      0.06,
      0.16,
      1.16,
      pen.radial([
        ['#1a0f1c', 0.5],
        ['#1a0f1c', 0.42],
        ['#1a0f1c', 0],
      ]),
    )
    pen.circle(0, 0, 0.94, pen.radial(['#4b3f5c', '#1c1524', '#0d0911'], 0.36, 0.3, 0.8))
    pen.ellipse(-0.32, -0.38, 0.25, 0.19, '#ffffff', { transform: 'rotate(-36 -0.32 -0.38)' })
    pen.circle(0.36, 0.42, 0.1, '#ffffff', { opacity: 0.55 })
  })
}
