/*
 * Four treatments that redraw a picture as a drawing, each writing to an array of its own. Pencil
 * and ink work out every pixel from the lightness of a shaken copy, the strength of its edges and
 * noise. The even outline darkens only the edge pixels of an unshaken copy, and crayon lays long
 * strokes, then short ones, on a blank sheet.
 */
import { channelsOf } from '../kit/colours'
import { blurRaster, clamp, findEdges, noiseOf, wobble } from '../kit/Raster'
import { findFlow, paintStrokes } from './strokes'
import type { Treat } from './Treat'

/**
 * Takes the index of a pixel's red byte, so callers pass the pixel number times 3. The result runs
 * from 0 for black to 1 for white.
 */
const lightAt = (data: Uint8Array, at: number) =>
  ((data[at] as number) * 0.3 + (data[at + 1] as number) * 0.59 + (data[at + 2] as number) * 0.11) / 255

/** Graphite: hatching that gets denser and turns as it gets darker, and clear outlines. */
export const drawPencil: Treat = async (raster, { random }) => {
  const source = wobble(raster, 1.8, 10)
  const { width, height } = source
  const edges = findEdges(source, 1)
  const [hand, tooth] = [noiseOf(9), noiseOf(1)]
  const data = new Uint8Array(source.data.length)
  // Distances are in thousandths of the shorter side, so hatching and the unfinished corner keep
  // their proportions at any picture size.
  const unit = Math.min(width, height) / 1000
  const hatch = (position: number, spacing: number) =>
    0.5 + 0.5 * Math.cos((position / (spacing * unit)) * 6.283)
  const corner = random() < 0.5 ? 0 : width
  for (let y = 0, pixel = 0; y < height; y++) {
    for (let x = 0; x < width; x++, pixel++) {
      const at = pixel * 3
      // The lighter half of the tones is left to the paper.
      const dark = Math.max(0, 1 - lightAt(source.data, at) - 0.3) * 1.3
      const stray = hand(x, y) * 5 * unit
      // One corner of the sheet stays unfinished.
      const done = Math.min(
        1,
        Math.max(0, (Math.hypot(x - corner, y - height) / unit - 250 - hand(y, x) * 60) / 190),
      )
      // The first layer starts at a darkness of about 0.11, the second, which leans the other way,
      // only at 0.5. Black has a darkness of 0.91, which gives them strengths of about 1.2 and 0.7
      // before the hatching.
      const first = Math.max(0, dark * 1.5 - 0.16) * hatch(x * 0.8 + y * 0.6 + stray, 8.5)
      const second = Math.max(0, dark * 1.7 - 0.85) * hatch(x * 0.5 - y * 0.85 + stray, 7.5)
      const grain = 0.86 + 0.2 * tooth(x, y)
      const outline = Math.min(1, (edges[pixel] as number) / 62) * 0.85
      // Only the shading is multiplied by `done`; outlines are added after it, so they run on into
      // the unfinished corner.
      const ink = Math.min(
        0.93,
        (Math.max(0, dark - 0.1) * 0.38 + (first + second) * 0.5) * done * grain + outline * grain,
      )
      for (let channel = 0; channel < 3; channel++) {
        const tint = (source.data[at + channel] as number) * 0.26 + 186 + ([4, 0, -10][channel] as number)
        const paper = [246, 241, 230][channel] as number
        // Where `done` is 0 this is bare paper; where it is 1 it lies three quarters of the way to
        // a pale tint of the source colour.
        const washed = paper + (tint - paper) * 0.75 * done
        data[at + channel] = clamp(washed + (44 + channel * 4 - washed) * ink)
      }
    }
  }
  return { data, width, height }
}

/** Wet ink: a few tones that run into each other, on warm paper. */
export const drawInk: Treat = async (raster, { palette }) => {
  const rough = wobble(wobble(raster, 7, 16), 2.4, 3)
  const soft = await blurRaster(rough, Math.min(raster.width, raster.height) / 260)
  const { width, height } = raster
  const edges = findEdges(rough, 1)
  const [pool, tooth] = [noiseOf(26), noiseOf(2)]
  // In a colour written as #rrggbb in lower case, this finds a red of at least b0 with a green
  // below 70. The first match in the palette wins.
  const seal = channelsOf(palette.find(colour => /^#?[b-f].{1}[0-6]/.test(colour)) ?? '#b5402f')
  const sealSide = Math.round(Math.min(width, height) * 0.062)
  const sealY = Math.round(height * 0.8)
  // Adds up the lightness of every second pixel in every second row of a candidate square. A
  // higher sum means less drawing, so the descending sort below puts the emptier place first; on a
  // tie the left one stays.
  const emptinessAt = (left: number) => {
    let sum = 0
    for (let y = sealY; y < sealY + sealSide; y += 2)
      for (let x = left; x < left + sealSide; x += 2) sum += lightAt(soft.data, (y * width + x) * 3)
    return sum
  }
  // Where less is drawn.
  const [sealX] = [0.1, 0.84]
    .map(share => Math.round(width * share))
    .toSorted((a, b) => emptinessAt(b) - emptinessAt(a))
  const data = new Uint8Array(raster.data.length)
  for (let y = 0, pixel = 0; y < height; y++) {
    for (let x = 0; x < width; x++, pixel++) {
      const at = pixel * 3
      const dark = 1 - lightAt(soft.data, at)
      // Light tones vanish: most of the sheet is left empty.
      const wash = Math.max(0, dark - 0.34 + pool(x, y) * 0.07) ** 1.35 * 1.4
      // Edges up to 24 draw nothing. The cap of 0.6 below is reached at 96, since (96 - 24) / 120
      // is 0.6.
      const line = Math.max(0, (edges[pixel] as number) - 24) / 120
      const dry = 1 - Math.max(0, tooth(x, y) * 0.6 - 0.2)
      const ink = Math.min(0.96, wash + Math.min(0.6, line) * dry)
      const inSeal = x > sealX && y > sealY && x < sealX + sealSide && y < sealY + sealSide * 1.15
      // Position within the seal, from 0 to 1 both ways, so the carved bars scale with its size.
      const [u, v] = [(x - sealX) / sealSide, (y - sealY) / (sealSide * 1.15)]
      const isCarved =
        inSeal &&
        ((Math.abs(u - 0.5) < 0.07 && v > 0.15 && v < 0.85) ||
          (Math.abs(v - 0.5) < 0.06 && u > 0.2 && u < 0.8) ||
          (Math.abs(v - 0.18) < 0.05 && u > 0.25 && u < 0.75))
      for (let channel = 0; channel < 3; channel++) {
        const paper = ([244, 239, 226][channel] as number) + tooth(x >> 1, y) * 3
        const hue = (soft.data[at + channel] as number) * 0.16
        const value = paper + (26 + channel * 3 + hue - paper) * ink
        // Carved bars, and specks where the noise reaches 0.9, let the drawing underneath show
        // through the seal.
        data[at + channel] = clamp(
          inSeal && !isCarved && tooth(x, y) < 0.9 ? (seal[channel] as number) : value,
        )
      }
    }
  }
  return { data, width, height }
}

/** Even outlines around flat colour. */
export const drawLine: Treat = async raster => {
  const { width, height } = raster
  // One pixel of reach for each 420 of the shorter side, but at least 1: a side of 1260 gives 3.
  const reach = Math.max(1, Math.round(Math.min(width, height) / 420))
  const edges = findEdges(raster, reach)
  const data = Uint8Array.from(raster.data)
  for (let pixel = 0; pixel < edges.length; pixel++) {
    // Edge strength 26 gives no line, 41 half a line and 56 or more a full one.
    const line = Math.min(1, Math.max(0, ((edges[pixel] as number) - 26) / 30))
    if (!line) continue
    const at = pixel * 3
    // The two weights add up to 1, so the mix stays between 0 and 255 and needs no clamp.
    data[at] = (data[at] as number) * (1 - line) + 30 * line
    data[at + 1] = (data[at + 1] as number) * (1 - line) + 26 * line
    data[at + 2] = (data[at + 2] as number) * (1 - line) + 48 * line
  }
  return { data, width, height }
}

/** Wax crayon, as children use it. */
export const drawCrayon: Treat = async (raster, { random }) => {
  const source = wobble(raster, 5, 12)
  const data = new Uint8Array(raster.data.length).fill(248)
  const canvas = { ...raster, data }
  const flow = findFlow(await blurRaster(raster, 6))
  const wax = { hairs: 0.5, variety: 0.2, stray: 0.3, opacity: 0.72 }
  paintStrokes(source, canvas, flow, { ...wax, length: 90, width: 7, gap: 10, direction: -0.8 }, random)
  paintStrokes(source, canvas, flow, { ...wax, length: 26, width: 5, gap: 5, tolerance: 90 }, random)
  return canvas
}
