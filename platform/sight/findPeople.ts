import { type Raster, readRaster, toSharp } from '../pictures/kit/Raster'
import type { Tensor } from './nets/Tensor'
import { guidePlane } from './plane/guidePlane'
import { resizePlane } from './plane/resizePlane'
import { rise } from './plane/rise'
import type { Box } from './Seen'

/** The side of the square in which the net looks at a picture. */
const SIDE = 256
const MARGIN = 20
/** People who fill more of the picture than this are seen no better from closer by. */
const CLOSE = 0.6

export type Net = (picture: Tensor) => Tensor

/** How much each pixel belongs to people, 0 to 1. */
export async function findPeople(photo: Raster, net: Net): Promise<Float32Array> {
  const { width, height } = photo
  const half = { width: Math.max(1, width >> 1), height: Math.max(1, height >> 1) }
  const square = { width: SIDE, height: SIDE }
  const first = await look(photo, { x: 0, y: 0, width, height }, net)
  const mask = resizePlane(first, square, half)
  const box = findExtent(first)
  if (box && box.width * box.height < SIDE * SIDE * CLOSE) {
    const closer = scaleBox(box, half.width / SIDE, half.height / SIDE)
    const second = await look(photo, scaleBox(closer, 2, 2), net)
    const detail = resizePlane(second, square, closer)
    for (let y = 0; y < closer.height; y++) {
      for (let x = 0; x < closer.width; x++) {
        const at = (closer.y + y) * half.width + closer.x + x
        mask[at] = (mask[at] + 2 * detail[y * closer.width + x]) / 3
      }
    }
  }
  return sharpenMask(photo, mask, half)
}

/** The net sees only a small square: the picture itself says where exactly the edges run. */
async function sharpenMask(photo: Raster, mask: Float32Array, half: { width: number; height: number }) {
  const small = await readRaster(toSharp(photo).resize({ ...half, fit: 'fill' }))
  const radius = Math.max(3, Math.round(Math.max(half.width, half.height) / 100))
  const guidance = guidePlane(small, mask, radius, 2e-4)
  const [red, green, blue, rest] = guidance.map(plane => resizePlane(plane, half, photo))
  const figure = new Float32Array(photo.width * photo.height)
  for (let pixel = 0, at = 0; pixel < figure.length; pixel++, at += 3) {
    const colour =
      red[pixel] * photo.data[at] + green[pixel] * photo.data[at + 1] + blue[pixel] * photo.data[at + 2]
    figure[pixel] = rise(0.25, 0.8, colour / 255 + rest[pixel])
  }
  return figure
}

async function look(photo: Raster, { x, y, width, height }: Box, net: Net): Promise<Float32Array> {
  const part = {
    left: x,
    top: y,
    width: Math.min(width, photo.width - x),
    height: Math.min(height, photo.height - y),
  }
  const square = toSharp(photo).extract(part).resize(SIDE, SIDE, { fit: 'fill' })
  const { data } = await readRaster(square)
  return net({ data: Float32Array.from(data, value => value / 255), height: SIDE, width: SIDE, channels: 3 })
    .data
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
  const [x, y] = [Math.max(0, left - MARGIN), Math.max(0, top - MARGIN)]
  return {
    x,
    y,
    width: Math.min(SIDE, right + MARGIN) - x,
    height: Math.min(SIDE, bottom + MARGIN) - y,
  }
}

function scaleBox({ x, y, width, height }: Box, across: number, down: number): Box {
  const [left, top] = [Math.floor(x * across), Math.floor(y * down)]
  return {
    x: left,
    y: top,
    width: Math.max(1, Math.floor((x + width) * across) - left),
    height: Math.max(1, Math.floor((y + height) * down) - top),
  }
}
