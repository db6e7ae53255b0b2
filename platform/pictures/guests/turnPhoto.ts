/*
 * Goes through the pixels of the result and looks up where each came from, so that no holes
 * appear, while the points of faces are moved the opposite way, from old to new. The size stays,
 * and what turns beyond the edge is lost. It needs at least one face, and a figure as large as the
 * raster.
 */
import { judgeFineness } from '../../sight/judgeFineness'
import type { Photo, Point } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'

/** Turns a photo around the eyes of the first face, against the clock, in degrees. */
export function turnPhoto({ raster, seen }: Photo, degrees: number): Photo {
  const { width, height } = raster
  const [middleX, middleY] = measureFace(seen.faces[0]).eyes
  const [cos, sin] = [Math.cos((degrees * Math.PI) / 180), Math.sin((degrees * Math.PI) / 180)]
  const data = new Uint8Array(raster.data.length)
  const figure = new Float32Array(seen.figure.length)
  for (let y = 0, to = 0; y < height; y++)
    for (let x = 0; x < width; x++, to++) {
      const [across, down] = [x - middleX, y - middleY]
      const fromX = middleX + across * cos - down * sin
      const fromY = middleY + across * sin + down * cos
      // Blending also reads the neighbours to the right and below, so the last column and row are
      // left out. Skipped pixels stay black and outside the figure.
      const isInside = fromX >= 0 && fromY >= 0 && fromX < width - 1 && fromY < height - 1
      if (!isInside) continue
      const at = (fromY | 0) * width + (fromX | 0)
      const [right, below] = [fromX % 1, fromY % 1]
      const read = (plane: ArrayLike<number>, step = 1, channel = 0) => {
        const [first, second] = [at * step + channel, (at + width) * step + channel]
        const upper = plane[first] + (plane[first + step] - plane[first]) * right
        return upper + (plane[second] + (plane[second + step] - plane[second]) * right - upper) * below
      }
      figure[to] = read(seen.figure)
      for (let channel = 0; channel < 3; channel++) data[to * 3 + channel] = read(raster.data, 3, channel)
    }
  // The inverse of the lookup above: at 90 degrees a point 10 to the right of the eyes lands 10
  // above them.
  const move = ([x, y]: Point): Point => {
    const [across, down] = [x - middleX, y - middleY]
    return [middleX + across * cos + down * sin, middleY + down * cos - across * sin]
  }
  const faces = seen.faces.map(face => {
    // Only the middle of the box turns; its sides stay upright and keep their lengths.
    const { x, y, width: wide, height: tall } = face.box
    const [left, top] = move([x + wide / 2, y + tall / 2])
    return {
      ...face,
      box: { ...face.box, x: left - wide / 2, y: top - tall / 2 },
      points: face.points.map(move),
    }
  })
  const plain = { width, height, figure, faces }
  return { raster: { ...raster, data }, seen: { ...plain, fine: judgeFineness(plain) } }
}
