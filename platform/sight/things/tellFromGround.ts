import { type Raster, readRaster, toSharp } from '../../pictures/kit/Raster'
import type { Tensor } from '../nets/Tensor'
import { openNet } from '../openNet'
import type { Size } from '../plane/resizePlane'
import { rise } from '../plane/rise'
import type { Box } from '../Seen'
import { findBarriers } from './findBarriers'
import { feelSurfaces, join, stretch, toSquare } from './thingsNet'

const SIDE = 640
const CELL = 8
/** So much of the ground around a frame is looked at, too. */
const AROUND = 0.25
/** Of the part: with less ground than this there is nothing to compare with. */
const LEAST_GROUND = 0.08
/** The first answer tells better than the frame what to compare. */
const ROUNDS = 2

/**
 * How surely each place in a frame belongs to what stands there. The net for things feels fur and grass apart without
 * any colours: what it feels in the frame is compared with what it feels around it.
 */
export async function tellFromGround(
  photo: Raster,
  frame: Box,
  size: Size,
): Promise<Float32Array | undefined> {
  const part = surround(frame, photo)
  const small = await readRaster(
    toSharp(photo)
      .extract({ left: part.x, top: part.y, width: part.width, height: part.height })
      .resize(SIDE, SIDE, { fit: 'fill' }),
  )
  const { fine, middle } = feelSurfaces(toSquare(small, SIDE), openNet('things').weights)
  const side = SIDE / CELL
  const hopes = guessCells(part, frame, side)
  const ground = Array.from(hopes.keys()).filter(cell => !hopes[cell])
  if (ground.length < LEAST_GROUND * hopes.length) return undefined
  const felt = level(join(fine, stretch(middle, fine)))
  let clear = hopes
  for (let round = 0; round < ROUNDS; round++) {
    const likeness = compare(
      felt,
      clear.map((value, cell) => (hopes[cell] ? value : 0)),
    )
    const usual = takeRank(
      Float32Array.from(ground, cell => likeness[cell]),
      0.5,
    )
    const most = takeRank(
      likeness.filter((_, cell) => hopes[cell] > 0),
      0.9,
    )
    clear = likeness.map(value => rise(usual, most, value))
  }
  // Where a body is as smooth as the ground, it lies behind its own edge.
  const behind = findBarriers(
    Array.from(clear, value => [value * 255, 0, 0]),
    side,
    ({ x, y }) => !hopes[y * side + x],
  )
  const shares = clear.map((value, cell) => Math.max(value, 0.85 * rise(0.08, 0.4, behind[cell])))
  return placeIn(shares, side, part, photo, size)
}

/** The same for the whole photo, in another size. */
function placeIn(shares: Float32Array, side: number, part: Box, photo: Size, size: Size): Float32Array {
  const whole = new Float32Array(size.width * size.height)
  for (let pixel = 0; pixel < whole.length; pixel++) {
    const x = (((pixel % size.width) + 0.5) / size.width) * photo.width - part.x
    const y = ((Math.floor(pixel / size.width) + 0.5) / size.height) * photo.height - part.y
    if (x < 0 || y < 0 || x >= part.width || y >= part.height) continue
    whole[pixel] = shares[Math.floor((y / part.height) * side) * side + Math.floor((x / part.width) * side)]
  }
  return whole
}

function surround({ x, y, width, height }: Box, photo: Raster): Box {
  const [left, top] = [Math.max(0, x - width * AROUND), Math.max(0, y - height * AROUND)].map(Math.floor)
  const right = Math.min(photo.width, Math.ceil(x + width * (1 + AROUND)))
  const bottom = Math.min(photo.height, Math.ceil(y + height * (1 + AROUND)))
  return { x: left, y: top, width: right - left, height: bottom - top }
}

/** The middle of a frame belongs to the thing rather than its corners; 0 is for the ground around it. */
function guessCells(part: Box, frame: Box, side: number): Float32Array {
  return new Float32Array(side * side).map((_, cell) => {
    const x = part.x + (((cell % side) + 0.5) / side) * part.width
    const y = part.y + ((Math.floor(cell / side) + 0.5) / side) * part.height
    const across = Math.abs(((x - frame.x) / frame.width) * 2 - 1)
    const down = Math.abs(((y - frame.y) / frame.height) * 2 - 1)
    if (Math.max(across, down) > 1.04) return 0
    return Math.max(0.1, 0.85 - 0.45 * Math.max(across, down) ** 2 - 0.2 * across * down)
  })
}

const takeRank = (values: Float32Array, rank: number) =>
  values.toSorted()[Math.floor(values.length * rank)] ?? 0

/** Brings all that the net feels to the same measure. */
function level({ data, channels, ...size }: Tensor): Tensor {
  const result = new Float32Array(data.length)
  const count = data.length / channels
  for (let channel = 0; channel < channels; channel++) {
    let [sum, square] = [0, 0]
    for (let at = channel; at < data.length; at += channels) {
      sum += data[at]
      square += data[at] ** 2
    }
    const mean = sum / count
    const spread = Math.sqrt(Math.max(0, square / count - mean * mean)) + 1e-4
    for (let at = channel; at < data.length; at += channels)
      result[at] = Math.min(3, Math.max(-3, (data[at] - mean) / spread))
  }
  return { data: result, channels, ...size }
}

/** Weighs what the net feels by how well it goes with what is hoped for, and says how much of that each cell has. */
function compare({ data, channels }: Tensor, hopes: Float32Array): Float32Array {
  const mean = hopes.reduce((sum, value) => sum + value, 0) / hopes.length
  const weights = new Float64Array(channels)
  for (let cell = 0, at = 0; cell < hopes.length; cell++)
    for (let channel = 0; channel < channels; channel++, at++)
      weights[channel] += data[at] * (hopes[cell] - mean)
  return hopes.map((_, cell) => {
    let sum = 0
    for (let channel = 0, at = cell * channels; channel < channels; channel++, at++)
      sum += data[at] * weights[channel]
    return sum
  })
}
