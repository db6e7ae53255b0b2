import { blurPlane } from '../../sight/plane/blurPlane'
import type { Raster } from '../kit/Raster'

/** How much neighbours in a sky differ at most, and how much of the height has to be solid below it. */
const [CALM, SOLID] = [7, 0.02]
/** Which part of the change lies in one place: the haze above a horizon has no edge. */
const SHARP = 0.4

/** Horizons change so little, in parts of the width, within so much of it. */
const LEVEL = { reach: 0.12, change: 0.035 }

/** In which row the sky ends in each column; 0 where there is none, such as under a tree that the photo cuts off. */
export function findSkyline({ data, width, height }: Raster): Float32Array {
  const reach = Math.max(1, Math.round(height / 400))
  const light = Float32Array.from({ length: width * height }, (_, pixel) => {
    const at = pixel * 3
    return data[at] * 0.4 + data[at + 1] * 0.4 + data[at + 2] * 0.2
  })
  const soft = blurPlane(light, width, reach)
  const sky = new Uint8Array(width * height)
  const open = Array.from({ length: width }, (_, x) => x)
  for (const pixel of open) sky[pixel] = 1
  while (open.length) {
    const pixel = open.pop() as number
    const x = pixel % width
    const near = [pixel + width, pixel - width, x ? pixel - 1 : -1, x < width - 1 ? pixel + 1 : -1]
    for (const next of near) {
      if (next < 0 || next >= sky.length || sky[next]) continue
      const [back, on] = [next - reach * 2 * width, next + reach * 2 * width]
      const steep = Math.abs((soft[on] ?? soft[next]) - (soft[back] ?? soft[next]))
      const aside = Math.abs((soft[next + reach * 2] ?? 0) - (soft[next - reach * 2] ?? 0))
      if (Math.max(steep, aside) > CALM + soft[next] * 0.05) continue
      sky[next] = 1
      open.push(next)
    }
  }
  const deep = Math.round(height * SOLID)
  const skyline = Float32Array.from({ length: width }, (_, x) => {
    // Wires and birds are no roofs.
    for (let y = reach * 2; y < height - deep; y++) {
      if (sky[y * width + x]) continue
      let solid = 0
      for (let below = 0; below < deep; below++) solid += 1 - sky[(y + below) * width + x]
      if (solid < deep * 0.8) continue
      const column = Array.from({ length: 12 }, (_, step) => soft[(y + (step - 4) * reach) * width + x])
      const steps = column.slice(2).map((value, step) => Math.abs(value - column[step]))
      const whole = Math.max(...column) - Math.min(...column)
      return y > deep && Math.max(...steps) > whole * SHARP ? y + reach : 0
    }
    return 0
  })
  return skyline.map((top, x) => (isFar(skyline, x) ? 0 : top))
}

/** Whether a skyline hardly changes its height far around a column: so do only coasts and the sea. */
function isFar(skyline: Float32Array, x: number): boolean {
  const reach = Math.round(skyline.length * LEVEL.reach)
  const near = skyline.subarray(Math.max(0, x - reach), x + reach).filter(Boolean)
  let [top, foot] = [Number.POSITIVE_INFINITY, 0]
  for (const row of near) [top, foot] = [Math.min(top, row), Math.max(foot, row)]
  return foot - top < skyline.length * LEVEL.change
}
