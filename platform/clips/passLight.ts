import type { Raster } from '../pictures/kit/Raster'
import { blurPlane } from '../sight/plane/blurPlane'
import { resizePlane, stretchRows } from '../sight/plane/resizePlane'
import { rise } from '../sight/plane/rise'
import type { Photo } from '../sight/Seen'
import { TURN } from './motion'

/** Light and mist change slowly: they are worked out for every so many pixels. */
const COARSE = 16
/** How much darker a place gets below a cloud, and how much mist comes over it. */
const [SHADE, MIST] = [0.2, 0.3]
/** How much neighbours differ where there is no mist, and how light it is at least. */
const [CLEAR, LIT] = [7, 70]
/** Below this part of the height it is too near. */
const GROUND = 0.8

/** Clouds pass before the sun, and mist drifts where there is some. All that is heavy stays where it is. */
export function passLight({ raster: photo, seen }: Photo): (picture: Raster, time: number) => Raster {
  const { data, width, height } = photo
  const grid = { width: Math.ceil(width / COARSE) + 1, height: Math.ceil(height / COARSE) + 1 }
  const light = Float32Array.from({ length: width * height }, (_, pixel) => data[pixel * 3 + 1])
  const rough = light.map((value, pixel) => Math.abs(value - light[Math.max(0, pixel - 3)]))
  const [means, edges, near] = [light, rough, seen.figure].map(plane => resizePlane(plane, photo, grid))
  const mists = blurPlane(
    edges.map((edge, node) => {
      const far = rise(GROUND, GROUND - 0.25, Math.floor(node / grid.width) / grid.height)
      return far * rise(CLEAR, 1, edge) * rise(LIT, LIT * 2, means[node]) * rise(0.3, 0, near[node])
    }),
    grid.width,
    2,
  )
  const glow = averageOf(data, light)
  const readRow = stretchRows(grid, photo)
  return (picture, time) => {
    const [shades, veils] = [new Float32Array(mists.length), new Float32Array(mists.length)]
    for (let node = 0; node < mists.length; node++) {
      const [x, y] = [(node % grid.width) / grid.width, Math.floor(node / grid.width) / grid.height]
      const cloud =
        Math.sin(x * 4.2 + y * 2.1 - time * TURN) + 0.5 * Math.sin(x * 2.3 - y * 5.4 - time * TURN + 2)
      const drift =
        Math.sin(x * 9 + Math.sin(y * 7) * 1.4 - time * TURN) +
        0.6 * Math.sin(x * 15 + y * 11 - time * TURN * 2)
      shades[node] = 1 - SHADE * rise(-0.4, 1.4, cloud)
      veils[node] = MIST * mists[node] * rise(-0.2, 1.5, drift)
    }
    const result = new Uint8Array(picture.data.length)
    const [shade, veil] = [new Float32Array(width), new Float32Array(width)]
    for (let y = 0, at = 0; y < height; y++) {
      readRow(shades, y, shade)
      readRow(veils, y, veil)
      for (let x = 0; x < width; x++)
        for (let channel = 0; channel < 3; channel++, at++) {
          const value = picture.data[at] * shade[x]
          result[at] = value + (glow[channel] - value) * veil[x]
        }
    }
    return { ...picture, data: result }
  }
}

/** The colour of what is lightest: mist has that of the sky. */
function averageOf(data: Uint8Array, light: Float32Array): number[] {
  const sums = [0, 0, 0, 1]
  for (let pixel = 0; pixel < light.length; pixel += 7) {
    const share = (light[pixel] / 255) ** 4
    for (let channel = 0; channel < 3; channel++) sums[channel] += data[pixel * 3 + channel] * share
    sums[3] += share
  }
  return sums.slice(0, 3).map(sum => sum / sums[3])
}
