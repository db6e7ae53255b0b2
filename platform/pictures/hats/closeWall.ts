import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Raster } from '../kit/Raster'

/** How far colours come from, from far to near, in parts of what is given. */
const REACHES = [8, 4.5, 2.5, 1.4, 0.8, 0.35]
/** From so much of a wall around a place on its colours count there. */
const ENOUGH = 0.2
/** How far the colours of a rough wall are from soft ones, from too far to near enough: lamps and edges are no roughness. */
const ROUGH = [11, 9] as const

/**
 * The colours of a photo, where what stands before its wall is gone: shapes run into each other there, and the wall is as
 * rough as beside it. `free` marks where one sees it.
 */
export function closeWall({ data, width }: Raster, free: Float32Array, radius: number): Uint8ClampedArray {
  const result = new Uint8ClampedArray(data.length)
  const reaches = REACHES.map(part => Math.max(1, Math.round(radius * part)))
  const shares = reaches.map(reach => blurPlane(free, width, reach))
  const sources = findSources(free, width)
  const last = reaches.length - 1
  const [near, around] = [reaches[last], reaches[2]]
  const green = blurPlane(
    free.map((share, pixel) => share * data[pixel * 3 + 1]),
    width,
    near,
  )
  const marks = blurPlane(
    free.map((share, pixel) =>
      share < 1 ? 0 : (data[pixel * 3 + 1] - green[pixel] / shares[last][pixel]) ** 2,
    ),
    width,
    around,
  )
  for (let channel = 0; channel < 3; channel++) {
    const seen = free.map((share, pixel) => share * data[pixel * 3 + channel])
    const layers = reaches.map(reach => blurPlane(seen, width, reach))
    const read = (pixel: number) => {
      let colour = 0
      for (const [index, layer] of layers.entries()) {
        const share = shares[index][pixel]
        if (share < 1e-4) continue
        colour += (layer[pixel] / share - colour) * (index && colour ? rise(0, ENOUGH, share) : 1)
      }
      return colour
    }
    for (let pixel = 0; pixel < free.length; pixel++) {
      const at = pixel * 3 + channel
      if (free[pixel] === 1) {
        result[at] = data[at]
        continue
      }
      const source = sources[pixel]
      const rough = source < 0 ? 0 : data[source * 3 + channel] - layers[last][source] / shares[last][source]
      const made =
        read(pixel) + (rough && rough * rise(...ROUGH, Math.sqrt(marks[source] / shares[2][source])))
      result[at] = made + (data[at] - made) * free[pixel]
    }
  }
  return result
}

/** Where each hidden pixel has its roughness from: as far beyond the nearest free one in its row, if that is free, too. */
function findSources(free: Float32Array, width: number): Int32Array {
  const sources = new Int32Array(free.length).fill(-1)
  for (let start = 0; start < free.length; start += width) {
    let before = -1
    for (let x = 0; x < width; x++) {
      if (free[start + x] === 1) {
        before = x
        continue
      }
      let after = x
      while (after < width && free[start + after] < 1) after++
      for (; x < after; x++) {
        const isLeft = before >= 0 && (x - before < after - x || after === width)
        const from = 2 * (isLeft ? before : after) - x
        if (from >= 0 && from < width && free[start + from] === 1) sources[start + x] = start + from
      }
      x--
    }
  }
  return sources
}
