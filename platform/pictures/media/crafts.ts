/*
 * Two treatments that rebuild a picture as handmade material: both shake the outlines first and
 * finish with `emboss`, which gives the result relief. One covers a copy of the picture with
 * strokes, long fibres before short ones; the other computes each pixel from a softened copy and
 * smooth noise.
 */
import { blurRaster, clamp, emboss, noiseOf, type Raster, wobble } from '../kit/Raster'
import { findFlow, paintStrokes } from './strokes'
import type { Treat } from './Treat'

/** Wool: thousands of short fibres, and soft outlines. */
export const feltWool: Treat = async (raster, { random }) => {
  const source = wobble(raster, Math.min(raster.width, raster.height) / 200, 2)
  const canvas = { ...raster, data: Uint8Array.from(source.data) }
  const flow = findFlow(await blurRaster(raster, 10))
  const wool = { opacity: 0.62, hairs: 0, variety: 0.34, stray: 2.6 }
  paintStrokes(source, canvas, flow, { ...wool, length: 30, width: 2.4, gap: 5.2 }, random)
  paintStrokes(source, canvas, flow, { ...wool, length: 17, width: 1.3, gap: 3.4 }, random)
  return emboss(canvas, 0.35)
}

/** Modelling clay: thumb prints, and a light that rounds every edge. */
export const modelClay: Treat = async raster => {
  const soft = await blurRaster(wobble(raster, 3, 18), 1.1)
  const [dent, print] = [noiseOf(20), noiseOf(5)]
  const { width, height } = raster
  const data = new Uint8Array(raster.data.length)
  const bumps: Raster = { data, width, height }
  for (let y = 0, at = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const lines = Math.sin((x * 0.5 + y * 0.86 + dent(x, y) * 34) * 0.55) * Math.max(0, dent(y, x))
      // The difference in noise between two nearby points acts as the tilt of the surface: a rise
      // towards the lower right brightens, a fall darkens. A slope of 0.1 adds 5.2 to all three
      // channels.
      const slope = dent(x + 5, y + 5) - dent(x, y) + (print(x + 2, y + 2) - print(x, y)) * 0.32
      const light = slope * 52 + lines * 3.4
      for (let channel = 0; channel < 3; channel++, at++) data[at] = clamp((soft.data[at] as number) + light)
    }
  }
  return emboss(bumps, 0.3)
}
