/*
 * Gives a pale photo new colours, or only freshens one that still has its own. The tints are three
 * planes of offsets from grey, worked out at the size of the opened photo by laying soft masks
 * over each other: ground, sky, clothes, then heads. A later layer covers an earlier one, so their
 * order matters. The planes are then fitted to the edges in the light, stretched to the size of
 * the output and added to its grey values.
 */
import sharp from 'sharp'
import type { Raster } from '../pictures/kit/Raster'
import { toSharp } from '../pictures/kit/Raster'
import { fillShape, traceFace } from './fillShape'
import { middleOf } from './middleOf'
import { openPhoto } from './openPhoto'
import { type ColourPlanes, readLight, splitColours } from './plane/colourPlanes'
import { guidePlane } from './plane/guidePlane'
import { type Size, stretchRows } from './plane/resizePlane'
import { rise } from './plane/rise'
import type { Face, Photo, Point } from './Seen'

/** How far red, green and blue lie from grey. */
type Tint = [red: number, green: number, blue: number]

/**
 * Parts of the full range, added to grey. Skin at full share on a grey of 127.5 gives about 162,
 * 125 and 105.
 */
const GROUND: Tint = [0.035, 0.02, -0.045]
const SKY: Tint = [-0.07, -0.005, 0.085]
const SKIN: Tint = [0.135, -0.008, -0.09]
const CHEEKS: Tint = [0.19, -0.035, -0.08]
const LIPS: Tint = [0.24, -0.075, -0.055]
const HAIR: Tint = [0.075, 0.015, -0.07]
const TEETH: Tint = [0.02, 0, -0.02]
const GREY: Tint = [0, 0, 0]
const CLOTHES: Tint[] = [
  [-0.045, -0.008, 0.07],
  [0.1, -0.035, -0.02],
  [-0.03, 0.03, -0.035],
  [0.035, -0.025, 0.05],
]

const MAX_SIDE = 4096
/** Less colour than this, on average, is the tone of old paper. */
const PALE = 0.06
const JPEG = { quality: 92 }

/** Colours an old photo as a hand would. Light and dark stay as they are, so dark skin stays dark. */
export async function colourise(file: Uint8Array): Promise<Uint8Array> {
  const photo = await openPhoto(file)
  // Nothing is decoded here until one of the two branches below asks for a buffer.
  const whole = sharp(file)
    .rotate()
    .flatten({ background: '#fff' })
    .resize({ width: MAX_SIDE, height: MAX_SIDE, fit: 'inside', withoutEnlargement: true })
  // Faded colours come back by themselves once light and dark are apart again.
  if (measureColour(photo.raster) > PALE) {
    return whole.normalise({ lower: 1, upper: 99 }).modulate({ saturation: 1.35 }).jpeg(JPEG).toBuffer()
  }
  const { data, info } = await whole.greyscale().normalise().raw().toBuffer({ resolveWithObject: true })
  // Raw data may hold several channels for a pixel. The first is enough, and layTints needs the
  // light of a pixel at the pixel's own index.
  const grey = data.filter((_, at) => at % info.channels === 0)
  return toSharp(layTints(photo, grey, info))
    .jpeg(JPEG)
    .toBuffer()
}

/** Gives a photo in black and white its colours, in the size in which it is painted. */
export function colourPhoto(photo: Photo): Raster {
  // layTints takes light from 0 to 255, as it comes from a file.
  const light = readLight(splitColours(photo.raster)).map(value => value * 255)
  return layTints(photo, light, photo.raster)
}

function layTints(photo: Photo, light: ArrayLike<number>, { width, height }: Size): Raster {
  const tints = chooseTints(photo)
  // The tints are stretched one row at a time into buffers that are used again, so they never
  // exist in full at the size of the output.
  const readRow = stretchRows(photo.raster, { width, height })
  const rows = tints.map(() => new Float32Array(width))
  // Clamped, because a tint may push a channel below 0 or above 255, where plain bytes would wrap
  // round.
  const data = new Uint8ClampedArray(width * height * 3)
  for (let y = 0, pixel = 0; y < height; y++) {
    for (const [index, tint] of tints.entries()) readRow(tint, y, rows[index])
    for (let x = 0; x < width; x++, pixel++) {
      // A light of 0.5 takes a tint in full, 0.9 takes 0.6 of it, and 0 and 1 take none.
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
  // Red and blue are measured against green, so pure grey counts as nothing. Both loops must take
  // the same step: the count from this one divides the sum of the other.
  for (let at = 0; at < data.length; at += 3 * 31, count++) {
    for (let channel = 0; channel < 3; channel++) means[channel] += data[at + channel] - data[at + 1]
  }
  const [red, , blue] = means.map(value => value / count)
  // What all places have in common is the paper.
  for (let at = 0; at < data.length; at += 3 * 31) {
    // If red lies 20 above green and blue 30 below it everywhere, both terms are 0 and the photo
    // counts as pale.
    sum += Math.abs(data[at] - data[at + 1] - red) + Math.abs(data[at + 2] - data[at + 1] - blue)
  }
  return sum / count / 255
}

/** Where which colour belongs, softly bounded by the edges of the photo. */
function chooseTints({ raster, seen }: Photo): ColourPlanes {
  const { width, height, figure, faces } = seen
  const light = readLight(splitColours(raster))
  const tints = [0, 1, 2].map(() => new Float32Array(light.length)) as ColourPlanes
  // Moves the tint that is there a share of the way to the new one: 1 replaces it, 0.5 keeps half
  // of it.
  const lay = (mask: Float32Array, tint: Tint, strength: number) => {
    for (let pixel = 0; pixel < mask.length; pixel++) {
      const share = mask[pixel] * strength
      if (share < 0.01) continue
      for (let channel = 0; channel < 3; channel++)
        tints[channel][pixel] += (tint[channel] - tints[channel][pixel]) * share
    }
  }
  lay(new Float32Array(light.length).fill(1), GROUND, 0.5)
  // Sky is what is light and high up: dividing by width and height tells how far down the photo a
  // pixel lies, from 0 to 1.
  const sky = light.map((value, pixel) => rise(0.55, 0.85, value) * rise(0.6, 0.1, pixel / width / height))
  lay(sky, SKY, 0.8)
  const [first = GREY] = CLOTHES
  if (!faces.length) lay(figure, first, 0.5)
  // The fifth person gets the first colour again. Heads come after all clothes, so that skin and
  // hair cover cloth.
  for (const index of faces.keys()) lay(ownFigure(seen, index), CLOTHES[index % CLOTHES.length], 0.9)
  for (const face of faces) paintHead(face, { light, figure, width, height, lay })
  const grey = {
    width,
    height,
    data: Uint8Array.from({ length: light.length * 3 }, (_, at) => light[(at / 3) | 0] * 255),
  }
  const radius = Math.max(2, Math.round(width / 130))
  return tints.map(tint => {
    // The guide has three equal channels, so the three factors can be summed and multiplied by the
    // one light. Tints thereby follow its edges instead of the rough masks.
    const [red, green, blue, rest] = guidePlane(grey, tint, radius, 1e-3)
    return rest.map((value, pixel) => value + (red[pixel] + green[pixel] + blue[pixel]) * light[pixel])
  }) as ColourPlanes
}

/** Everybody's clothes reach halfway to the next person. */
function ownFigure({ width, figure, faces }: Photo['seen'], index: number): Float32Array {
  const middles = faces.map(({ box }) => box.x + box.width / 2)
  return figure.map((value, pixel) => {
    const x = pixel % width
    // With middles at 100 and 300, column 199 is the first person's. Column 200 is as near to both
    // and stays with both, so the clothes laid later prevail there.
    const own = Math.abs(x - middles[index])
    return middles.some(other => Math.abs(x - other) < own) ? 0 : value
  })
}

type Canvas = {
  light: Float32Array
  figure: Float32Array
  width: number
  height: number
  lay: (mask: Float32Array, tint: Tint, strength: number) => void
}

function paintHead({ points, box }: Face, { light, figure, width, height, lay }: Canvas) {
  const size = { width, height }
  // The width of the face, between the two ends of the jaw line. Distances and softness below are
  // measured in it, so that they suit near and distant faces.
  const side = Math.hypot(points[16][0] - points[0][0], points[16][1] - points[0][1])
  const face = fillShape(traceFace(points), size, side / 50)
  // Sorting a Float32Array goes by number, so the middle entry is the median, which eyes and
  // highlights hardly move. A face too small for samples falls back to 0.6.
  const tones = light.filter((_, pixel) => pixel % 5 === 0 && face[pixel] > 0.9).sort()
  const skinLight = tones[tones.length >> 1] ?? 0.6
  const [x0, y0] = [box.x + box.width / 2, box.y + box.height / 2]
  // Gives a rule its place in face widths from the middle of the box, with y growing downwards,
  // and keeps the result within the figure.
  const around = (rate: (x: number, y: number, pixel: number) => number) =>
    figure.map((value, pixel) => {
      if (!value) return 0
      const x = pixel % width
      return value * rate((x - x0) / side, ((pixel - x) / width - y0) / side, pixel)
    })
  // Forehead, ears and neck have no points. What is near a face and not dark enough for hair is taken for skin.
  const bare = around((x, y, pixel) => {
    const head = rise(1.15, 0.95, Math.hypot(x / 0.75, y / 1.05))
    const neck = rise(0.5, 0.35, Math.abs(x)) * rise(1.25, 0.95, y) * rise(0.3, 0.5, y)
    const alike = rise(0.3, 0.14, Math.abs(light[pixel] - skinLight))
    // Reaches wider than the neck, to shoulders and arms, and so asks for a closer match in light
    // and counts for less.
    const further =
      rise(2.1, 1.2, Math.hypot(x / 1.1, (y - 0.5) / 1.15)) *
      rise(0.2, 0.1, Math.abs(light[pixel] - skinLight))
    return Math.max(head, neck * alike, further * 0.7)
  })
  lay(bare, SKIN, 0.95)
  // Hair is judged beside the skin: at a skin light of 0.6 it begins below 0.57 and is full from
  // 0.36 down.
  const hair = around((x, y, pixel) => {
    const isNear = rise(1.25, 1, Math.hypot(x / 0.95, (y + 0.05) / 1.1))
    return isNear * (1 - face[pixel]) * rise(skinLight * 0.95, skinLight * 0.6, light[pixel])
  })
  lay(hair, HAIR, 0.95)
  // Laid after the hair and at full strength, so that nothing of the hair's soft edge stays on the
  // face.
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
  lay(fillShape(part(48, 60), size, side / 60), LIPS, 0.85)
  // Has to follow the lips, whose shape includes the open mouth.
  lay(fillShape(part(60, 68), size, 1), TEETH, 0.9)
  for (const start of [36, 42]) lay(fillShape(part(start, start + 6), size, 1), GREY, 0.75)
}
