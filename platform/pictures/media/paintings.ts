/*
 * Five treatments that paint a picture. Four of them lay strokes with `paintStrokes` in passes
 * from long and wide to short and narrow, so that detail lands on top of the broad colour; the
 * passes share one `random`, so their order affects the result. Watercolour uses no strokes and
 * mixes paint and paper pixel by pixel.
 */
import { blurRaster, clamp, emboss, mapPixels, noiseOf, wobble } from '../kit/Raster'
import { findFlow, paintStrokes } from './strokes'
import type { Treat } from './Treat'

const TONED_PAPER = [232, 214, 196]
const PAPER = [250, 246, 237] as const

export const paintOil: Treat = async (raster, { random }) => {
  const source = await blurRaster(raster, 1.2)
  const flow = findFlow(await blurRaster(raster, 6))
  const canvas = { ...raster, data: Uint8Array.from(source.data) }
  const common = { hairs: 0.2, variety: 0.16, opacity: 0.9 }
  paintStrokes(source, canvas, flow, { ...common, length: 74, width: 26, gap: 15 }, random)
  paintStrokes(source, canvas, flow, { ...common, length: 40, width: 11, gap: 8, tolerance: 34 }, random)
  // The last pass takes its colours from the untouched raster, not the blurred source, which
  // brings back crisp detail.
  paintStrokes(
    raster,
    canvas,
    flow,
    { ...common, length: 15, width: 4.5, gap: 3.6, tolerance: 46, hairs: 0.12 },
    random,
  )
  return emboss(canvas, 0.5)
}

export const paintGouache: Treat = async (raster, { random }) => {
  const shaky = wobble(raster, 1.6, 6)
  const flow = findFlow(await blurRaster(raster, 5))
  const canvas = { ...raster, data: Uint8Array.from(shaky.data) }
  const brush = { length: 90, width: 15, gap: 15, opacity: 0.5, hairs: 0.14, variety: 0.09 }
  paintStrokes(shaky, canvas, flow, brush, random)
  paintStrokes(
    shaky,
    canvas,
    flow,
    { ...brush, length: 14, width: 4, gap: 3.5, opacity: 0.85, tolerance: 40 },
    random,
  )
  return canvas
}

export const paintPastel: Treat = async (raster, { random }) => {
  const source = wobble(raster, 3, 4)
  const flow = findFlow(await blurRaster(raster, 8))
  const canvas = { ...raster, data: Uint8Array.from(source.data) }
  const chalk = { opacity: 0.55, hairs: 0.34, variety: 0.2, stray: 0.5 }
  paintStrokes(source, canvas, flow, { ...chalk, length: 60, width: 15, gap: 13 }, random)
  paintStrokes(source, canvas, flow, { ...chalk, length: 24, width: 5, gap: 6, tolerance: 30 }, random)
  const [fine, coarse] = [noiseOf(1), noiseOf(0)]
  // Chalk skips the valleys of the paper.
  return mapPixels(canvas, (value, channel, x, y) => {
    // Noise below the threshold leaves the chalk whole. If both fields are 1 the sum is 0.6, which
    // the cap cuts to 0.5, so at least half of the chalk colour remains.
    const bare = Math.max(0, fine(x, y) * 0.62 + coarse(x, y) * 0.3 - 0.32)
    return value + ((TONED_PAPER[channel] as number) - value) * Math.min(0.5, bare)
  })
}

export const paintMarker: Treat = async (raster, { random }) => {
  const source = wobble(await blurRaster(raster, 1), 4, 12)
  // Marker strokes don't follow the shapes: the flow is constant, and all passes share the one
  // `direction` drawn below.
  const flow = () => 0
  // Starts from a blank, nearly white sheet instead of a copy of the picture, so gaps between
  // strokes stay paper.
  const canvas = { ...raster, data: new Uint8Array(raster.data.length).fill(250) }
  const direction = -0.9 + random() * 0.4
  const felt = { opacity: 0.62, hairs: 0.05, variety: 0.12, stray: 0.07, direction }
  paintStrokes(source, canvas, flow, { ...felt, length: 150, width: 24, gap: 24 }, random)
  paintStrokes(source, canvas, flow, { ...felt, length: 56, width: 15, gap: 12, tolerance: 44 }, random)
  paintStrokes(
    source,
    canvas,
    flow,
    { ...felt, length: 16, width: 5, gap: 4, tolerance: 56, opacity: 0.9 },
    random,
  )
  return canvas
}

/** Pigment gathers at edges and in the dips of the paper; the rim of the sheet stays white. */
export const paintWatercolour: Treat = async (raster, { random }) => {
  const wet = wobble(wobble(raster, 6, 22), 2.2, 4)
  const spread = await blurRaster(wet, Math.min(raster.width, raster.height) / 110)
  const { width, height } = raster
  const unit = Math.min(width, height)
  const [pool, bloom, tooth] = [noiseOf(40), noiseOf(14), noiseOf(1)]
  // Moves the noise for pools and rim by a whole number of pixels, so that sheets differ with
  // `random`.
  const shift = (random() * 400) | 0
  const data = new Uint8Array(raster.data.length)
  for (let y = 0, at = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const rim = Math.min(x, y, width - 1 - x, height - 1 - y) / unit
      // With the noise at 0, paint starts 3.5% of the shorter side from the border and covers
      // fully about 1.7% further in. On a side of 1000 that is 35 pixels of white, then a ramp of
      // 17.
      const edge = rim - 0.035 - 0.022 * bloom(x + shift, y) - 0.012 * tooth(x >> 1, y >> 1)
      const cover = edge <= 0 ? 0 : Math.min(1, edge * 60)
      // Just inside the rim the wash dries darker.
      const dried = edge > 0 && edge < 0.012 ? 0.9 : 1
      const density = 0.86 + 0.2 * pool(x + shift, y) + 0.07 * bloom(x, y + shift) + 0.05 * tooth(x, y)
      for (let channel = 0; channel < 3; channel++, at++) {
        const value = wet.data[at] as number
        // Negative where a pixel is darker than its surroundings, which deepens it further. A red
        // of 100 among 140 gives -22; at a density of 0.86 it dries to about 102 instead of 121.
        // The limits let edges darken more than they lighten.
        const gathered = Math.max(-26, Math.min(10, (value - (spread.data[at] as number)) * 0.55))
        const paper = PAPER[channel] as number
        const painted = (paper - (paper - value - gathered) * density) * dried
        data[at] = clamp(paper + (painted - paper) * cover)
      }
    }
  }
  return { data, width, height }
}
