import sharp from 'sharp'
import { findHair } from '../../pictures/guests/findHair'
import { measureTurn } from '../../pictures/guests/measureFace'
import { lightnessOf } from '../../pictures/kit/colours'
import type { Raster } from '../../pictures/kit/Raster'
import { toSharp } from '../../pictures/kit/Raster'
import { fillShape, traceFace } from '../fillShape'
import { findMain, type Main } from '../findMain'
import { middleOf } from '../middleOf'
import { openPhoto } from '../openPhoto'
import { type ColourPlanes, readLight, splitColours } from '../plane/colourPlanes'
import { guidePlane } from '../plane/guidePlane'
import { resizePlane, type Size, stretchRows } from '../plane/resizePlane'
import { rise } from '../plane/rise'
import type { Face, Photo, Point } from '../Seen'
import { regainSleeves } from './regainParts'
import { GREY, type Shades, SKY, type Tint } from './tints'
import { tintThings } from './tintThings'

/** What lies behind: olive in the shade, sage in the light. */
const BEHIND: Shades = [
  [0.005, 0.035, -0.06],
  [-0.04, 0.024, -0.012],
]
const SKIN: Tint = [0.175, -0.006, -0.125]
const CHEEKS: Tint = [0.23, -0.035, -0.11]
const LIPS: Tint = [0.24, -0.065, -0.085]
const HAIR: Tint = [0.1, 0.02, -0.1]
const TEETH: Tint = [0.02, 0, -0.02]
/** Close to skin: a hand that nobody recognises may well be taken for a sleeve. */
const CLOTHES: Tint = [0.125, -0.015, -0.085]
/** What is too dark for a hand: navy, petrol, bottle green and aubergine. */
const DARK_CLOTHES: Tint[] = [
  [-0.045, -0.005, 0.065],
  [-0.055, 0.01, 0.045],
  [-0.04, 0.03, -0.015],
  [0.035, -0.025, 0.05],
]
const MOSTLY = 0.6

const MAX_SIDE = 4096
/** Less colour than this, on average, is the tone of old paper. */
const PALE = 0.06
const JPEG = { quality: 92 }

/** Colours an old photo as a hand would. Light and dark stay as they are, so dark skin stays dark. */
export async function colourise(file: Uint8Array): Promise<Uint8Array> {
  const photo = await openPhoto(file)
  const whole = sharp(file)
    .rotate()
    .flatten({ background: '#fff' })
    .resize({ width: MAX_SIDE, height: MAX_SIDE, fit: 'inside', withoutEnlargement: true })
  // Faded colours come back by themselves once light and dark are apart again.
  if (measureColour(photo.raster) > PALE) {
    return whole.normalise({ lower: 1, upper: 99 }).modulate({ saturation: 1.35 }).jpeg(JPEG).toBuffer()
  }
  const { data, info } = await whole.greyscale().normalise().raw().toBuffer({ resolveWithObject: true })
  const grey = data.filter((_, at) => at % info.channels === 0)
  return toSharp(layTints(await findMain(photo), grey, info))
    .jpeg(JPEG)
    .toBuffer()
}

/** Gives a photo in black and white its colours, in the size in which it is painted. */
export async function colourPhoto(photo: Photo): Promise<Raster> {
  const light = readLight(splitColours(photo.raster)).map(value => value * 255)
  return layTints(await findMain(photo), light, photo.raster)
}

function layTints(photo: Main, light: ArrayLike<number>, { width, height }: Size): Raster {
  const tints = chooseTints(photo)
  const readRow = stretchRows(photo.raster, { width, height })
  const rows = tints.map(() => new Float32Array(width))
  const data = new Uint8ClampedArray(width * height * 3)
  for (let y = 0, pixel = 0; y < height; y++) {
    for (const [index, tint] of tints.entries()) readRow(tint, y, rows[index])
    for (let x = 0; x < width; x++, pixel++) {
      const own = light[pixel] / 255
      // Black and white take no colour.
      const strength = Math.sqrt(Math.max(0, 4 * own * (1 - own))) * 255
      for (let channel = 0; channel < 3; channel++)
        data[pixel * 3 + channel] = own * 255 + rows[channel][x] * strength
    }
  }
  return { data: new Uint8Array(data.buffer), width, height }
}

function measureColour({ data }: Raster): number {
  let [sum, count] = [0, 0]
  const means = [0, 0, 0]
  for (let at = 0; at < data.length; at += 3 * 31, count++) {
    for (let channel = 0; channel < 3; channel++) means[channel] += data[at + channel] - data[at + 1]
  }
  const [red, , blue] = means.map(value => value / count)
  // What all places have in common is the paper.
  for (let at = 0; at < data.length; at += 3 * 31) {
    sum += Math.abs(data[at] - data[at + 1] - red) + Math.abs(data[at + 2] - data[at + 1] - blue)
  }
  return sum / count / 255
}

/** Where which colour belongs, softly bounded by the edges of the photo. */
function chooseTints({ raster, seen, thing, isOpen }: Main): ColourPlanes {
  const { width, height, faces } = seen
  // On a plain wall the least doubt would be seen.
  const clear = seen.figure.map(value => rise(0.15, 0.85, value))
  const light = readLight(splitColours(raster))
  const figure = faces.length ? regainSleeves(clear, light, width) : clear
  const tints = [0, 1, 2].map(() => new Float32Array(light.length)) as ColourPlanes
  const lay = (mask: Float32Array, tint: Tint, strength: number) => {
    for (let pixel = 0; pixel < mask.length; pixel++) {
      const share = mask[pixel] * strength
      if (share < 0.01) continue
      for (let channel = 0; channel < 3; channel++)
        tints[channel][pixel] += (tint[channel] - tints[channel][pixel]) * share
    }
  }
  const shade = (mask: Float32Array, [dark, bright]: Shades) => {
    lay(mask, dark, 1)
    const lit = mask.map((value, pixel) => value * rise(0.2, 0.7, light[pixel]))
    lay(lit, bright, 1)
  }
  shade(new Float32Array(light.length).fill(1), BEHIND)
  const sky = light.map((value, pixel) => rise(0.55, 0.85, value) * rise(0.6, 0.1, pixel / width / height))
  lay(sky, SKY, 0.8)
  if (!faces.length) tintThings({ light, figure, width, lay, shade }, { thing, isOpen })
  // White shirts stay white. What is much lighter than somebody's skin can't be their hand.
  const palest = Math.max(0, ...faces.map(({ skin }) => lightnessOf(skin) / 255))
  const [white, dye] = [Math.min(0.95, palest + 0.4), Math.min(0.75, palest + 0.2)]
  const dyed = { ...seen, figure: figure.map((value, pixel) => value * rise(white, dye, light[pixel])) }
  const grey = {
    width,
    height,
    data: new Uint8Array(light.length * 3).map((_, at) => light[(at / 3) | 0] * 255),
  }
  const locks = faces.map(face =>
    findLocks({ raster: grey, seen }, face).map((value, pixel) => value * figure[pixel]),
  )
  // Arms and light jackets have one calm colour, and so has whoever has a face that was not found.
  if (faces.length) lay(dyed.figure, CLOTHES, 0.9)
  for (const [index, face] of faces.entries()) {
    const own = ownFigure(dyed, index).map((value, pixel) => value * rise(0.5, 0.1, locks[index][pixel]))
    lay(findDark(own, light, face, width), DARK_CLOTHES[index % DARK_CLOTHES.length], 0.95)
  }
  for (const lock of locks) lay(lock, HAIR, 0.95)
  for (const face of faces) paintHead(face, { light, figure, width, height, lay })
  const radius = Math.max(2, Math.round(width / 130))
  return tints.map(tint => {
    const [red, green, blue, rest] = guidePlane(grey, tint, radius, 1e-3)
    return rest.map((value, pixel) => value + (red[pixel] + green[pixel] + blue[pixel]) * light[pixel])
  }) as ColourPlanes
}

/** Of clothes that are all much darker than the face, what can't be a hand: it may be blue. */
function findDark(
  own: Float32Array,
  light: Float32Array,
  { skin, points }: Face,
  width: number,
): Float32Array {
  const most = (lightnessOf(skin) / 255) * 0.62
  const chest = own.subarray(Math.round(points[8][1] + (points[8][1] - points[27][1]) * 0.8) * width)
  const start = own.length - chest.length
  let [dark, all] = [0, 0]
  for (let pixel = 0; pixel < chest.length; pixel += 7) {
    if (chest[pixel] < 0.7) continue
    all++
    if (light[start + pixel] < most) dark++
  }
  if (dark < all * MOSTLY) return new Float32Array(own.length)
  return own.map((value, pixel) => value * rise(most * 1.25, most, light[pixel]))
}

/** Everybody's clothes reach halfway to the next person, and up to the chin. */
function ownFigure({ width, figure, faces }: Photo['seen'], index: number): Float32Array {
  const { points, box } = faces[index]
  // Whoever stands further behind is smaller, and hidden by those in front.
  const measureAway = (x: number, other: Face['box']) => Math.abs(x - other.x - other.width / 2) / other.width
  return figure.map((value, pixel) => {
    const x = pixel % width
    const own = measureAway(x, box)
    if (!value || faces.some(other => measureAway(x, other.box) < own)) return 0
    return value * rise(-0.25, 0.05, ((pixel - x) / width - points[8][1]) / box.height)
  })
}

/** Hair that falls over the shoulders, looked for in steps of so many pixels. */
const STEP = 6

function findLocks(photo: Photo, face: Face): Float32Array {
  const { width, height } = photo.raster
  const hair = findHair(photo, face)
  const size = { width: Math.ceil(width / STEP), height: Math.ceil(height / STEP) }
  const coarse = new Float32Array(size.width * size.height).map((_, cell) =>
    hair.at(...hair.place((cell % size.width) * STEP, Math.floor(cell / size.width) * STEP)),
  )
  return resizePlane(coarse, size, photo.raster)
}

type Canvas = {
  light: Float32Array
  figure: Float32Array
  width: number
  height: number
  lay: (mask: Float32Array, tint: Tint, strength: number) => void
}

function paintHead(person: Face, { light, figure, width, height, lay }: Canvas) {
  const { points, box } = person
  const turn = measureTurn(person)
  const size = { width, height }
  const side = Math.hypot(points[16][0] - points[0][0], points[16][1] - points[0][1])
  // The far side of a profile is guessed, and may lie beside the nose.
  const trace = (outline: Point[], softness: number) =>
    fillShape(outline, size, softness).map((value, pixel) => value * figure[pixel])
  const face = trace(traceFace(points), side / 50)
  const tones = light.filter((_, pixel) => pixel % 5 === 0 && face[pixel] > 0.9).sort()
  const skinLight = tones[tones.length >> 1] ?? 0.6
  const [x0, y0] = [box.x + box.width / 2, box.y + box.height / 2]
  const around = (rate: (x: number, y: number, pixel: number) => number) =>
    figure.map((value, pixel) => {
      if (!value) return 0
      const x = pixel % width
      return value * rate((x - x0) / side, ((pixel - x) / width - y0) / side, pixel)
    })
  // Forehead, ears and neck have no points. What is near a face and not dark enough for hair is taken for skin.
  const bare = around((x, y, pixel) => {
    // Ears and neck of somebody who looks aside lie behind the face.
    const behind = x + turn * 0.4
    const head = rise(1.15, 0.95, Math.hypot((x + turn * 0.2) / 0.75, y / 1.05))
    const neck = rise(0.62, 0.45, Math.abs(behind)) * rise(1.25, 0.95, y) * rise(0, 0.3, y)
    const difference = Math.abs(light[pixel] - skinLight)
    // Arms are as light as the face, and seldom anything else is.
    const arms = rise(4, 2.6, Math.hypot(x, (y - 1) / 1.15)) * rise(0.19, 0.09, difference)
    return Math.max(head, neck * rise(0.42, 0.24, difference), arms * 0.85)
  })
  lay(bare, SKIN, 0.95)
  const hair = around((x, y, pixel) => {
    const isNear = rise(1.25, 1, Math.hypot(x / 0.95, (y + 0.05) / 1.1))
    return isNear * (1 - face[pixel]) * rise(skinLight * 0.95, skinLight * 0.6, light[pixel])
  })
  lay(hair, HAIR, 0.95)
  lay(face, SKIN, 1)
  for (const [jaw, nose, eye] of [
    [1, 31, 41],
    [15, 35, 46],
  ]) {
    const [x, y] = middleOf([points[jaw], points[nose], points[eye]])
    const cheek = around((px, py) =>
      rise(0.2, 0.02, Math.hypot(px - (x - x0) / side, py - (y - y0) / side - 0.05)),
    )
    lay(cheek, CHEEKS, 0.5)
  }
  const part = (from: number, to: number): Point[] => points.slice(from, to)
  lay(trace(part(48, 60), side / 60), LIPS, 0.85)
  lay(fillShape(part(60, 68), size, 1), TEETH, 0.9)
  for (const start of [36, 42]) lay(fillShape(part(start, start + 6), size, 1), GREY, 0.75)
}
