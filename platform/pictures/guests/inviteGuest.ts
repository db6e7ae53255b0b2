import sharp from 'sharp'
import { middleOf } from '../../sight/middleOf'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Box, Face, Photo, Point, Seen } from '../../sight/Seen'
import { channelsOf } from '../kit/colours'
import type { Sheet } from '../kit/Pen'
import type { Raster } from '../kit/Raster'
import { extendPhoto } from './extendPhoto'
import type { CutOut, Guest, Head } from './Guest'

const MOST_HEADS = 6
/** A mask of less is dust, one of more has no outline. */
const LEAST_SHARE = 0.025
const PNG = { compressionLevel: 1 }

/**
 * Cuts out everything of a photo that scenes may want to show. People whom the photo cuts off go on beyond its edges,
 * unless they are wanted exactly as they are.
 */
export async function inviteGuest(given: Photo, { isExact = false } = {}): Promise<Guest> {
  const everything = { x: 0, y: 0, width: given.raster.width, height: given.raster.height }
  const isClose = isCloseUp(given.seen)
  const { real, ...photo } =
    given.seen.faces.length && !isExact && !isClose ? extendPhoto(given) : { ...given, real: everything }
  const { raster, seen } = photo
  const clean = cleanRim(raster, seen.figure)
  const plain = Float32Array.from({ length: everything.width * everything.height }, () => 1)
  const [whole, figure, heads] = await Promise.all([
    cutSheet(given.raster, plain, given.seen.fine, everything),
    cutFigure(clean, photo),
    Promise.all(seen.faces.slice(0, MOST_HEADS).map(face => cutHead(clean, photo, face))),
  ])
  return { photo, real, whole, isBlank: isBlank(given.raster), isClose, figure, heads }
}

const NECK = 0.75

function isCloseUp({ height, faces }: Seen): boolean {
  if (faces.length !== 1) return false
  const { eyes, chin } = measureFace(faces[0])
  return height - chin[1] < (chin[1] - eyes[1]) * NECK
}

const LEAST_CONTRAST = 12

function isBlank({ data }: Raster): boolean {
  let [low, high] = [255, 0]
  for (let at = 1; at < data.length; at += 3 * 61) {
    low = Math.min(low, data[at])
    high = Math.max(high, data[at])
  }
  return high - low < LEAST_CONTRAST
}

/** A face so close that it fills the photo has no outline: it gets a round one. */
function roundOff({ width, height, figure, faces }: Seen): Float32Array {
  const isFilled = (x: number, y: number) =>
    figure[Math.round(y * (height - 1)) * width + Math.round(x * (width - 1))] > 0.5
  const sides = [
    isFilled(0, 0.3),
    isFilled(0, 0.6),
    isFilled(1, 0.3),
    isFilled(1, 0.6),
    isFilled(0.4, 0),
    isFilled(0.6, 0),
  ]
  if (faces.length || sides.filter(Boolean).length < 4) return figure
  return figure.map((value, pixel) => {
    const [x, y] = [((pixel % width) / width) * 2 - 1, (Math.floor(pixel / width) / height) * 2 - 1]
    return value * rise(1, 0.95, Math.hypot(x, y))
  })
}

/** The box around everything that a mask shows, with some air but never beyond its edges. */
function findBounds(mask: Float32Array, width: number, air = 0): Box {
  const height = mask.length / width
  let [left, right, top, bottom] = [width, 0, height, 0]
  for (let y = 0, pixel = 0; y < height; y++) {
    for (let x = 0; x < width; x++, pixel++) {
      if (mask[pixel] < 0.5) continue
      left = Math.min(left, x)
      right = Math.max(right, x)
      top = Math.min(top, y)
      bottom = y
    }
  }
  const [x, y] = [Math.max(0, left - air), Math.max(0, top - air)]
  return { x, y, width: Math.min(width, right + air + 1) - x, height: Math.min(height, bottom + air + 1) - y }
}

async function cutFigure(raster: Raster, { seen }: Photo): Promise<CutOut | undefined> {
  const { width, height } = seen
  const figure = roundOff(seen)
  const share = figure.reduce((sum, value) => sum + (value < 0.5 ? 0 : 1), 0)
  if (share < width * height * LEAST_SHARE) return undefined
  const box = findBounds(figure, width)
  const [right, bottom] = [box.x + box.width, box.y + box.height]
  const [slackX, slackY] = [width * 0.012, height * 0.012]
  const ends = {
    left: box.x < slackX,
    right: right > width - slackX,
    top: box.y < slackY,
    bottom: bottom > height - slackY,
  }
  const [sheet, rim] = await Promise.all([
    cutSheet(raster, figure, seen.fine, box),
    cutRim(figure, width, box),
  ])
  return { sheet, rim, box, ends }
}

const RIM = 0.014
const RIM_SCALE = 2

/** The shape of a mask, grown by a steady border; at half the size, which nobody sees in plain white. */
async function cutRim(mask: Float32Array, width: number, part: Box): Promise<Sheet> {
  const height = mask.length / width
  const radius = Math.round(Math.max(part.width, part.height) * RIM)
  const grown = blurPlane(mask, width, radius)
  const [left, top] = [Math.floor(part.x), Math.floor(part.y)]
  const across = Math.max(1, Math.floor((Math.min(width, Math.ceil(part.x + part.width)) - left) / RIM_SCALE))
  const down = Math.max(1, Math.floor((Math.min(height, Math.ceil(part.y + part.height)) - top) / RIM_SCALE))
  const data = new Uint8Array(across * down * 2).fill(255)
  for (let y = 0, to = 0; y < down; y++) {
    for (let x = 0; x < across; x++, to++)
      data[to * 2 + 1] = rise(0.04, 0.14, grown[(top + y * RIM_SCALE) * width + left + x * RIM_SCALE]) * 255
  }
  const raw = { width: across, height: down, channels: 2 } as const
  return { file: await sharp(data, { raw }).png(PNG).toBuffer(), width: across, height: down }
}

export async function cutSheet(
  { data, width, height }: Raster,
  mask: Float32Array,
  fineness: Float32Array,
  part: Box,
): Promise<Sheet> {
  const [left, top] = [Math.max(0, Math.floor(part.x)), Math.max(0, Math.floor(part.y))]
  const across = Math.max(1, Math.min(width, Math.ceil(part.x + part.width)) - left)
  const down = Math.max(1, Math.min(height, Math.ceil(part.y + part.height)) - top)
  const colours = new Uint8Array(across * down * 4)
  const fine = new Uint8Array(across * down * 2)
  for (let y = 0, to = 0; y < down; y++) {
    for (let x = 0; x < across; x++, to++) {
      const from = (top + y) * width + left + x
      colours[to * 4] = data[from * 3]
      colours[to * 4 + 1] = data[from * 3 + 1]
      colours[to * 4 + 2] = data[from * 3 + 2]
      const cover = Math.round(mask[from] * 255)
      colours[to * 4 + 3] = cover
      fine[to * 2] = fineness[from] * 255
      fine[to * 2 + 1] = cover
    }
  }
  const raw = { width: across, height: down }
  const [file, grey] = await Promise.all([
    sharp(colours, { raw: { ...raw, channels: 4 } })
      .png(PNG)
      .toBuffer(),
    sharp(fine, { raw: { ...raw, channels: 2 } })
      .png(PNG)
      .toBuffer(),
  ])
  return { file, fine: grey, ...raw }
}

/** Along its outline a figure carries the colours of what was behind it. Those further in take their place. */
function cleanRim({ data, width, height }: Raster, figure: Float32Array): Raster {
  const radius = Math.max(2, Math.round(Math.max(width, height) / 200))
  const solid = figure.map(value => rise(0.9, 1, value))
  const weights = blurPlane(solid, width, radius)
  const result = Uint8Array.from(data)
  for (let channel = 0; channel < 3; channel++) {
    const inner = blurPlane(
      solid.map((value, pixel) => value * data[pixel * 3 + channel]),
      width,
      radius,
    )
    for (let pixel = 0; pixel < figure.length; pixel++) {
      const share = 1 - solid[pixel]
      if (share <= 0 || figure[pixel] <= 0 || weights[pixel] < 0.01) continue
      const at = pixel * 3 + channel
      result[at] = data[at] * (1 - share) + (inner[pixel] / weights[pixel]) * share
    }
  }
  return { data: result, width, height }
}

const CELL = 3

/** Leaves of a mask only the piece in which the place lies. */
function keepPiece(mask: Float32Array, width: number, [x, y]: Point) {
  const [columns, rows] = [Math.ceil(width / CELL), Math.ceil(mask.length / width / CELL)]
  const isKept = new Uint8Array(columns * rows)
  const isFilled = (cell: number) => {
    const from = Math.floor(cell / columns) * CELL * width + Math.min(width - 1, (cell % columns) * CELL)
    return mask[from] > 0.3
  }
  const start = Math.round(y / CELL) * columns + Math.round(x / CELL)
  const queue = [start]
  isKept[start] = 1
  for (let cell = queue.pop(); cell !== undefined; cell = queue.pop()) {
    const column = cell % columns
    const near = [cell - columns, cell + columns]
    if (column > 0) near.push(cell - 1)
    if (column < columns - 1) near.push(cell + 1)
    for (const next of near) {
      if (next < 0 || next >= isKept.length || isKept[next] || !isFilled(next)) continue
      isKept[next] = 1
      queue.push(next)
    }
  }
  // One cell more, so that soft edges stay.
  const isNear = (column: number, row: number) =>
    [0, -1, 1, -columns, columns].some(step => isKept[row * columns + column + step])
  for (let pixel = 0; pixel < mask.length; pixel++) {
    if (!mask[pixel]) continue
    const column = pixel % width
    if (!isNear(Math.floor(column / CELL), Math.floor((pixel - column) / width / CELL))) mask[pixel] = 0
  }
}

/** Where eyes and chin are. Marks that don't fit together are replaced by the usual places in the face's box. */
export function measureFace({ box, points }: Face): { eyes: Point; chin: Point; lean: number } {
  const [left, right] = [middleOf(points.slice(36, 42)), middleOf(points.slice(42, 48))]
  const eyes = middleOf([left, right])
  const chin = points[8]
  const lean = (Math.atan2(right[1] - left[1], right[0] - left[0]) * 180) / Math.PI
  const length = Math.hypot(chin[0] - eyes[0], chin[1] - eyes[1]) / box.height
  if (length > 0.42 && length < 0.95 && Math.abs(lean) < 40) return { eyes, chin, lean }
  const middle = box.x + box.width / 2
  return { eyes: [middle, box.y + box.height * 0.34], chin: [middle, box.y + box.height * 0.98], lean: 0 }
}

/** Head, hair and neck. What lies below the chin belongs to it as far as it looks like hair or skin. */
async function cutHead(raster: Raster, { seen }: Photo, face: Face): Promise<Head> {
  const { width, height, figure, fine } = seen
  const { eyes, chin, lean } = measureFace(face)
  const [downX, downY] = [chin[0] - eyes[0], chin[1] - eyes[1]]
  const length = Math.hypot(downX, downY)
  const [ux, uy] = [downX / length, downY / length]
  const box = {
    x: Math.max(0, chin[0] - length * 2.1),
    y: Math.max(0, eyes[1] - length * 2.1),
    width: length * 4.2,
    height: length * 4.4,
  }
  const [hair, skin, clothes] = [face.hair, face.skin, face.clothes].map(channelsOf)
  const distance = (at: number, colour: number[]) =>
    Math.abs(raster.data[at] - colour[0]) +
    Math.abs(raster.data[at + 1] - colour[1]) +
    Math.abs(raster.data[at + 2] - colour[2])
  const mask = new Float32Array(width * height)
  const loose = new Float32Array(width * height)
  const eachPixel = (visit: (pixel: number, below: number, beside: number) => void) => {
    for (let y = Math.floor(box.y); y < Math.min(height, box.y + box.height); y++) {
      for (let x = Math.floor(box.x); x < Math.min(width, box.x + box.width); x++) {
        const pixel = y * width + x
        if (!figure[pixel]) continue
        const [dx, dy] = [(x - chin[0]) / length, (y - chin[1]) / length]
        visit(pixel, dx * ux + dy * uy, Math.abs(dx * uy - dy * ux))
      }
    }
  }
  eachPixel((pixel, below, beside) => {
    const clothing = distance(pixel * 3, clothes)
    const isNeck = beside < 0.72 && distance(pixel * 3, skin) < Math.min(110, clothing * 0.9)
    const isLock = beside > 0.4 && distance(pixel * 3, hair) < Math.min(70, clothing * 0.6)
    loose[pixel] = isNeck ? rise(0.75, 0.5, below) : isLock ? rise(1.7, 1.1, below) : 0
  })
  // Single threads of a collar look like hair. What belongs to a head hangs together.
  const firm = blurPlane(loose, width, Math.max(1, Math.round(length / 12)))
  eachPixel((pixel, below, beside) => {
    // The jaw rises towards the ears.
    const head = rise(0.02, -0.04, below + beside * beside * 0.42)
    mask[pixel] = figure[pixel] * Math.max(head, rise(0.5, 0.68, firm[pixel])) * rise(2.1, 1.8, beside)
  })
  const soft = blurPlane(mask, width, Math.max(1, Math.round(length / 60)))
  for (let pixel = 0; pixel < soft.length; pixel++) soft[pixel] = Math.min(soft[pixel], figure[pixel])
  keepPiece(soft, width, [(eyes[0] + chin[0]) / 2, (eyes[1] + chin[1]) / 2])
  const part = findBounds(soft, width, Math.round(length / 8))
  const [sheet, rim] = await Promise.all([cutSheet(raster, soft, fine, part), cutRim(soft, width, part)])
  const [left, top] = [part.x, part.y]
  return {
    sheet,
    rim,
    eyes: [eyes[0] - left, eyes[1] - top],
    chin: [chin[0] - left, chin[1] - top],
    lean,
    face,
  }
}
