import type { Raster } from '../pictures/kit/Raster'
import type { Size } from './plane/resizePlane'
import type { Box } from './Seen'

/** A part of a picture; what lies beyond its edges is white. */
export function cutRaster({ data, width, height }: Raster, box: Box): Raster {
  const result = new Uint8Array(box.width * box.height * 3).fill(255)
  eachRow({ width, height }, box, (from, to, length) => {
    result.set(data.subarray(from * 3, (from + length) * 3), to * 3)
  })
  return { data: result, width: box.width, height: box.height }
}

export function cutPlane(plane: Float32Array, size: Size, box: Box): Float32Array {
  const result = new Float32Array(box.width * box.height)
  eachRow(size, box, (from, to, length) => result.set(plane.subarray(from, from + length), to))
  return result
}

/** The stretches of pixels that lie in the box and in the picture. */
function eachRow(
  { width, height }: Size,
  box: Box,
  copy: (from: number, to: number, length: number) => void,
) {
  const left = Math.max(0, box.x)
  const length = Math.min(width, box.x + box.width) - left
  if (length <= 0) return
  for (let y = Math.max(0, box.y); y < Math.min(height, box.y + box.height); y++)
    copy(y * width + left, (y - box.y) * box.width + left - box.x, length)
}

/** Puts a part that was cut out back in its place. */
export function pasteRaster(whole: Raster, part: Raster, { x, y }: Pick<Box, 'x' | 'y'>): Raster {
  const data = Uint8Array.from(whole.data)
  eachRow(whole, { x, y, width: part.width, height: part.height }, (to, from, length) => {
    data.set(part.data.subarray(from * 3, (from + length) * 3), to * 3)
  })
  return { ...whole, data }
}
