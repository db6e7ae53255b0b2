import type { Face, Photo, Point } from '../../sight/Seen'
import { measureFace } from './measureFace'

/** How far inside and outside a jaw its tones are compared, and how thick its line is, in lengths from the eyes to the chin. */
const [BESIDE, LINE] = [0.12, 0.035]
/** How little neck and cheek differ where the border between them vanishes, and how much as far as a line runs on, 0 to 255. */
const [ALIKE, RELATED] = [30, 70]
/** How many points in a row a line needs: a short one would be a scar. */
const LEAST = 4

/** Outlines of the lines along a jaw without which it would run into a neck of the same colour. */
export function traceJaw({ raster, seen }: Photo, face: Face): Point[][] {
  const { length } = measureFace(face)
  const [noseX, noseY] = face.points[30]
  const jaw = face.points.slice(2, 15)
  const move = ([x, y]: Point, far: number): Point => {
    const away = Math.hypot(x - noseX, y - noseY)
    return [x + ((x - noseX) / away) * far * length, y + ((y - noseY) / away) * far * length]
  }
  const read = (place: Point) => {
    const [x, y] = place.map(Math.round)
    const pixel = y * seen.width + x
    const isInside = x >= 0 && y >= 0 && x < seen.width && y < seen.height
    return isInside && seen.figure[pixel] > 0.9 ? raster.data.subarray(pixel * 3, pixel * 3 + 3) : undefined
  }
  const differences = jaw.map(point => {
    const [inner, outer] = [read(move(point, -BESIDE)), read(move(point, BESIDE))]
    if (!inner || !outer) return Number.POSITIVE_INFINITY
    return Math.max(...Array.from(inner, (value, channel) => Math.abs(value - outer[channel])))
  })
  const lines: Point[][] = []
  for (let start = 0; start < jaw.length; start++) {
    let end = start
    while (differences[end] < RELATED) end++
    const run = jaw.slice(start, end)
    const thick = (index: number) => LINE * Math.sin((Math.PI * (index + 0.3)) / (run.length - 0.4))
    if (run.length >= LEAST && differences.slice(start, end).some(value => value < ALIKE))
      lines.push([...run, ...run.map((point, index) => move(point, thick(index))).toReversed()])
    start = end
  }
  return lines
}
