import { type Raster, readRaster, toSharp } from '../pictures/kit/Raster'
import type { Tensor } from './nets/Tensor'
import { followEdges } from './plane/followEdges'
import { resizePlane, type Size } from './plane/resizePlane'
import { rise } from './plane/rise'
import { toShares } from './plane/toShares'
import type { Box } from './Seen'

/** The side of the square in which the net looks at a picture. */
const SIDE = 256
export const SQUARE: Size = { width: SIDE, height: SIDE }
const MARGIN = 20
/** People who fill more of the picture than this are seen no better from closer by. */
const CLOSE = 0.6
const MOST_CLOSER_LOOKS = 8

type Net = (picture: Tensor) => Tensor

/**
 * How much each pixel belongs to people, 0 to 1. The net is made for one person at a time: `parts` are what it looks at
 * first, then it goes to every face that it has missed.
 */
export async function findPeople(photo: Raster, net: Net, parts: Box[], faces: Box[]): Promise<Float32Array> {
  const half = { width: Math.max(1, photo.width >> 1), height: Math.max(1, photo.height >> 1) }
  const mask = new Float32Array(half.width * half.height)
  for (const part of parts) {
    const first = await (faces.length ? look(photo, part, net) : lookTwice(photo, part, net))
    merge(mask, half, first, part, (here, found) => Math.max(here, found))
    const extent = findExtent(first)
    if (!extent || extent.width * extent.height > SIDE * SIDE * CLOSE) continue
    const closer = placeIn(part, extent)
    merge(mask, half, await look(photo, closer, net), closer, (here, found) => (here + 2 * found) / 3)
  }
  const missed = faces.filter(face => measureCover(mask, half, face) < 0.8)
  for (const face of missed.slice(0, MOST_CLOSER_LOOKS)) {
    const person = clip(
      {
        x: face.x - face.width * 1.7,
        y: face.y - face.height * 0.9,
        width: face.width * 4.4,
        height: face.height * 5.4,
      },
      photo,
    )
    merge(mask, half, await look(photo, person, net), person, (here, found, across) => {
      // Whoever stands beside is cut off by the edge of this look.
      return Math.max(here, found * rise(1, 0.7, Math.abs(across)))
    })
  }
  // In a group the net sees whole people by half: there it is only asked what else stands beside a head.
  const looks = faces.length > 1 ? HEADS.slice(1) : HEADS
  for (const head of faces.slice(0, MOST_CLOSER_LOOKS))
    for (const reach of looks) await lookAtHead(photo, net, { mask, half, head, reach, faces })
  return sharpenMask(photo, mask, half)
}

/** How far the looks at a head reach, first with its shoulders, in heights of the face. */
const HEADS = [
  { side: 1.9, above: 1, below: 1.4 },
  // So close, water may look like somebody again: this look only takes away.
  { side: 1.25, above: 0.8, below: 0.7, most: 0 },
]
/** A head that is as close anyway needs no look of its own, in parts of the photo. */
const MOST_OF_HEAD = 0.72

type HeadLook = {
  mask: Float32Array
  half: Size
  head: Box
  reach: (typeof HEADS)[number]
  /** Others with their hair and bodies stay as they are. */
  faces: Box[]
}

/** Water and passers-by beside somebody's head look like a part of it only from far away. */
async function lookAtHead(photo: Raster, net: Net, { mask, half, head, reach, faces }: HeadLook) {
  const { side, above, below, most = 1 } = reach
  const tall = head.height
  const part = clip(
    {
      x: head.x + head.width / 2 - side * tall,
      y: head.y - above * tall,
      width: side * 2 * tall,
      height: (above + 1 + below) * tall,
    },
    photo,
  )
  if (part.width * part.height > photo.width * photo.height * MOST_OF_HEAD) return
  const [right, bottom] = [part.x + part.width, part.y + part.height]
  const ends = [part.x === 0, right >= photo.width - 2, part.y === 0, bottom >= photo.height - 2]
  const others = faces.filter(face => face !== head)
  const isOfOthers = (x: number, y: number) =>
    others.length > 0 &&
    (y > head.y + tall * 0.8 ||
      others.some(
        face => Math.abs(x - face.x - face.width / 2) < face.height * 1.1 && y > face.y - face.height * 0.7,
      ))
  merge(mask, half, await look(photo, part, net), part, (here, found, across, down) => {
    if (isOfOthers(part.x + ((across + 1) / 2) * part.width, part.y + ((down + 1) / 2) * part.height))
      return here
    // At its own edges a look knows less than one from further away.
    const sides = [-across, across, -down, down].map((place, side) => (ends[side] ? 1 : rise(1, 0.6, place)))
    return here + Math.min(most, found - here) * sides.reduce((share, side) => share * side)
  })
}

async function look(photo: Raster, part: Box, net: Net): Promise<Float32Array> {
  return net(await takePart(photo, part)).data
}

async function takePart(photo: Raster, { x, y, width, height }: Box): Promise<Tensor> {
  const part = toSharp(photo).extract({ left: x, top: y, width, height })
  const { data } = await readRaster(part.resize(SIDE, SIDE, { fit: 'fill' }))
  return { data: toShares(data), height: SIDE, width: SIDE, channels: 3 }
}

/** The least that two looks must have in common. Rocks and clouds look like somebody from one side only. */
const LEAST_AGREEMENT = 0.57

/** The net was not made for animals and things: only those that it sees in a mirror too are there. */
export async function lookTwice(photo: Raster, part: Box, net: Net): Promise<Float32Array> {
  const square = await takePart(photo, part)
  const first = net(square).data
  const second = mirror(net({ ...square, data: mirror(square.data, 3) }).data, 1)
  let [common, all] = [0, 0]
  for (let at = 0; at < first.length; at++) {
    common += Math.min(first[at], second[at])
    all += Math.max(first[at], second[at])
  }
  if (common < all * LEAST_AGREEMENT) return new Float32Array(first.length)
  return first.map((value, at) => (value + second[at]) / 2)
}

function mirror(square: Float32Array, channels: number): Float32Array {
  const row = SIDE * channels
  return square.map((_, at) => {
    const [start, channel] = [at - (at % row), at % channels]
    return square[start + row - channels - (at - start - channel) + channel]
  })
}

/** Lays what was seen in a part over the mask; `across` goes from -1 to 1 over the part. */
function merge(
  mask: Float32Array,
  half: Size,
  seen: Float32Array,
  part: Box,
  choose: (here: number, found: number, across: number, down: number) => number,
) {
  const [left, top] = [part.x >> 1, part.y >> 1]
  const width = Math.min(half.width - left, Math.max(1, part.width >> 1))
  const height = Math.min(half.height - top, Math.max(1, part.height >> 1))
  const detail = resizePlane(seen, SQUARE, { width, height })
  for (let y = 0, from = 0; y < height; y++) {
    for (let x = 0; x < width; x++, from++) {
      const at = (top + y) * half.width + left + x
      mask[at] = choose(mask[at], detail[from], (x / width) * 2 - 1, (y / height) * 2 - 1)
    }
  }
}

/** Where in the net's square anybody is, with some room around. */
function findExtent(mask: Float32Array): Box | undefined {
  let [left, right, top, bottom] = [SIDE, -1, SIDE, -1]
  mask.forEach((value, pixel) => {
    if (value < 0.4) return
    const [x, y] = [pixel % SIDE, Math.floor(pixel / SIDE)]
    left = Math.min(left, x)
    right = Math.max(right, x)
    top = Math.min(top, y)
    bottom = Math.max(bottom, y)
  })
  if (right < 0) return undefined
  const around = { x: left - MARGIN, y: top - MARGIN, width: right - left + 40, height: bottom - top + 40 }
  return clip(around, SQUARE)
}

/** From the net's square to the photo. */
function placeIn(part: Box, { x, y, width, height }: Box): Box {
  const [across, down] = [part.width / SIDE, part.height / SIDE]
  const placed = { x: x * across, y: y * down, width: width * across, height: height * down }
  const { x: left, y: top, ...size } = clip(placed, part)
  return { x: part.x + left, y: part.y + top, ...size }
}

function clip({ x, y, width, height }: Box, size: Size): Box {
  const [left, top] = [x, y].map((value, side) =>
    Math.min((side ? size.height : size.width) - 1, Math.max(0, Math.floor(value))),
  )
  return {
    x: left,
    y: top,
    width: Math.max(1, Math.min(size.width, Math.floor(x + width)) - left),
    height: Math.max(1, Math.min(size.height, Math.floor(y + height)) - top),
  }
}

function measureCover(mask: Float32Array, half: Size, face: Box): number {
  const { x, y, width, height } = clip(
    { x: face.x / 2, y: face.y / 2, width: face.width / 2, height: face.height / 2 },
    half,
  )
  let sum = 0
  for (let row = y; row < y + height; row++) {
    for (let column = x; column < x + width; column++) sum += mask[row * half.width + column]
  }
  return sum / (width * height)
}

/** The net sees only a small square: the picture itself says where exactly the edges run. */
async function sharpenMask(photo: Raster, mask: Float32Array, half: Size) {
  const small = await readRaster(toSharp(photo).resize({ ...half, fit: 'fill' }))
  const radius = Math.max(3, Math.round(Math.max(half.width, half.height) / 100))
  return followEdges(photo, small, mask, { radius, tolerance: 2e-4, full: 0.8 })
}
