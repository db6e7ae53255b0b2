import { averagePlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Raster } from '../kit/Raster'
import { findGround } from './findGround'

/** How far around a mark its traces lie, in pixels. */
const AROUND = 9
/** Fainter than this (0 to 255) is a trace, stronger than that is something that the photo shows. */
const FAINT = [5, 11]
/** On a white wall scratches are hardly lighter than it is, until it gets its white back. */
const PAPER = [196, 216]

/** Smooths what is left around marks that were mended (1 in `mask`): rings, and edges of paper that was folded. */
export async function smoothTraces(raster: Raster, light: Float32Array, mask: Uint8Array): Promise<Raster> {
  const ground = await findGround(light, raster)
  const near = averagePlane(Float32Array.from(mask), raster.width, AROUND)
  const data = Uint8Array.from(raster.data)
  for (let pixel = 0; pixel < mask.length; pixel++) {
    const trace = light[pixel] - ground[pixel]
    const bright = trace > 0 ? rise(PAPER[0], PAPER[1], ground[pixel]) : 0
    if (near[pixel] < 0.01 && !bright) continue
    const change =
      trace * Math.max(bright, rise(0, 0.12, near[pixel]) * rise(FAINT[1], FAINT[0], Math.abs(trace)))
    for (let at = pixel * 3; at < pixel * 3 + 3; at++)
      data[at] = Math.min(255, Math.max(0, data[at] - change))
  }
  return { ...raster, data }
}
