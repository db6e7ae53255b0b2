/*
 * Cuts pixels, figure and faces by one rounded box and scales them alike, so that they still fit
 * each other in the new size. Fineness is judged afresh from the result.
 */
import { readRaster, toSharp } from '../pictures/kit/Raster'
import { cutPlane, cutRaster } from './cutRaster'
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
  // Whole numbers, because the box becomes array offsets, and at least 1, because the scales below
  // divide by its sides.
  const box = {
    x,
    y,
    width: Math.max(1, Math.round(part.width)),
    height: Math.max(1, Math.round(part.height)),
  }
  const cut = cutRaster(raster, box)
  const figure = resizePlane(cutPlane(seen.figure, seen, box), box, { width, height })
  const [across, down] = [width / box.width, height / box.height]
  // A face at 150 in a part that starts at 100 and doubles in size moves to 100. One that is
  // partly outside stays, with points that may lie beyond the edges.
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
