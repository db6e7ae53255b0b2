import { type Raster, readRaster, toSharp } from '../pictures/kit/Raster'
import { judgeFineness } from './judgeFineness'
import { resizePlane } from './plane/resizePlane'
import type { Box, Face, Photo } from './Seen'

/** Cuts a part out of a photo in another size, with what is seen there. The part may reach beyond the photo. */
export async function cropPhoto(
  { raster, seen }: Photo,
  part: Box,
  width: number,
  height: number,
): Promise<Photo> {
  const [x, y] = [Math.round(part.x), Math.round(part.y)]
  const box = {
    x,
    y,
    width: Math.max(1, Math.round(part.width)),
    height: Math.max(1, Math.round(part.height)),
  }
  const cut = cutRaster(raster, box)
  const figure = resizePlane(cutPlane(seen.figure, seen, box), box, { width, height })
  const [across, down] = [width / box.width, height / box.height]
  const faces = seen.faces.flatMap((face): Face[] => {
    const left = (face.box.x - x) * across
    const top = (face.box.y - y) * down
    const moved = { x: left, y: top, width: face.box.width * across, height: face.box.height * down }
    if (left > width || top > height || left + moved.width < 0 || top + moved.height < 0) return []
    return [
      { ...face, box: moved, points: face.points.map(([px, py]) => [(px - x) * across, (py - y) * down]) },
    ]
  })
  const plain = { width, height, figure, faces }
  return {
    raster: await readRaster(toSharp(cut).resize(width, height, { fit: 'fill' })),
    seen: { ...plain, fine: judgeFineness(plain) },
  }
}

function cutRaster({ data, width, height }: Raster, box: Box): Raster {
  const result = new Uint8Array(box.width * box.height * 3).fill(255)
  eachRow({ width, height }, box, (from, to, length) => {
    result.set(data.subarray(from * 3, (from + length) * 3), to * 3)
  })
  return { data: result, width: box.width, height: box.height }
}

function cutPlane(plane: Float32Array, size: { width: number; height: number }, box: Box): Float32Array {
  const result = new Float32Array(box.width * box.height)
  eachRow(size, box, (from, to, length) => result.set(plane.subarray(from, from + length), to))
  return result
}

/** The stretches of pixels that lie in the box and in the picture. */
function eachRow(
  { width, height }: { width: number; height: number },
  box: Box,
  copy: (from: number, to: number, length: number) => void,
) {
  const left = Math.max(0, box.x)
  const length = Math.min(width, box.x + box.width) - left
  if (length <= 0) return
  for (let y = Math.max(0, box.y); y < Math.min(height, box.y + box.height); y++)
    copy(y * width + left, (y - box.y) * box.width + left - box.x, length)
}
