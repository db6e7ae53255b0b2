import { createGrain } from './createGrain'

type Strokes = {
  /** In radians, as seen on the sheet. */
  angle: number
  /** How long and how wide they are, in pixels. */
  length: number
  thickness: number
  seed: number
}

/** Unevenness between 0 and 1 that is drawn out in one direction, as by a hand that goes to and fro. */
export function slantGrain(
  width: number,
  height: number,
  { angle, length, thickness, seed }: Strokes,
): Float32Array {
  const reach = Math.hypot(width, height)
  const [columns, rows] = [Math.ceil(reach / length) + 3, Math.ceil(reach / thickness) + 3]
  const grain = createGrain(columns, rows, 1, seed)
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
  const result = new Float32Array(width * height)
  for (let y = 0, pixel = 0; y < height; y++) {
    for (let x = 0; x < width; x++, pixel++) {
      const [across, down] = [x - width / 2, y - height / 2]
      const u = (across * cos + down * sin) / length + columns / 2
      const v = (down * cos - across * sin) / thickness + rows / 2
      const [column, row] = [Math.floor(u), Math.floor(v)]
      const [right, below] = [u - column, v - row]
      const at = row * columns + column
      const upper = grain[at] + (grain[at + 1] - grain[at]) * right
      const lower = grain[at + columns] + (grain[at + columns + 1] - grain[at + columns]) * right
      result[pixel] = upper + (lower - upper) * below
    }
  }
  return result
}
