/*
 * Gives a raster the look of a dot print, an airbrushed poster, neon tubes or an old screen. Each
 * treatment reads pixels of three bytes and fills a new array of the same size, so places read
 * later still hold their source values. The dot print and the poster compare every pixel with
 * inks, while the neon look first finds edges, colours them, and then blurs that layer twice to
 * add its glow to the dimmed picture. Dot cells, blurs and squares follow the shorter side of the
 * picture, so the look holds at different sizes.
 */
import { channelsOf, lightnessOf, strengthOf } from '../kit/colours'
import { blurRaster, clamp, findEdges, noiseOf, type Raster } from '../kit/Raster'
import type { Treat } from './Treat'

/** A dot in the cell that a turned screen has at this place, 0 to 1 from its rim to its middle. */
function screen(x: number, y: number, angle: number, cell: number): number {
  // 6.283 is about one full turn, so the pattern repeats once per cell along both turned axes. The
  // cosines add up to between -2 and 2, which the return squeezes into 0 to 1.
  const u = ((x * Math.cos(angle) + y * Math.sin(angle)) / cell) * 6.283
  const v = ((y * Math.cos(angle) - x * Math.sin(angle)) / cell) * 6.283
  return 0.5 + (Math.cos(u) + Math.cos(v)) / 4
}

/** The strongest warm and cool colour of a palette, and its darkest. */
export function chooseInks(palette: string[]): [warm: string, cool: string, dark: string] {
  const bySaturation = palette.toSorted((a, b) => strengthOf(b) - strengthOf(a))
  // Warm means more red than blue, so a grey counts as cool. Where the palette lacks one kind, or
  // is empty, a fixed ink steps in.
  const isWarm = (colour: string) => channelsOf(colour)[0] > channelsOf(colour)[2]
  const dark = palette.toSorted((a, b) => lightnessOf(a) - lightnessOf(b))[0]
  return [
    bySaturation.find(isWarm) ?? '#ff5a4e',
    bySaturation.find(colour => !isWarm(colour)) ?? '#1d6fa5',
    dark && lightnessOf(dark) < 70 ? dark : '#1b1a33',
  ]
}

/** Two inks and a dark one, each as dots on its own screen, and none printed exactly over the others. */
export const printDots: Treat = async (raster, { palette }) => {
  const { width, height, data: source } = raster
  const [warm, cool] = chooseInks(palette).map(channelsOf)
  // A shorter side of 1200 pixels gives cells of 8 pixels and a slip of 3; below 480 the cell
  // stays at 3.2.
  const cell = Math.max(3.2, Math.min(width, height) / 150)
  const slip = Math.round(cell * 0.35)
  const tooth = noiseOf(1)
  const data = new Uint8Array(source.length)
  for (let y = 0, at = 0; y < height; y++) {
    for (let x = 0; x < width; x++, at += 3) {
      // The cool ink reads from further up and left, so it appears shifted down and right. Holding
      // both places at 0 or more keeps the first rows and columns inside the array.
      const beside = (Math.max(0, y - slip) * width + Math.max(0, x - slip)) * 3
      const warmNeed = 1 - ((source[at + 1] as number) * 0.6 + (source[at + 2] as number) * 0.4) / 255
      const coolNeed = 1 - ((source[beside] as number) * 0.72 + (source[beside + 1] as number) * 0.28) / 255
      const worn = 0.94 - Math.max(0, tooth(x, y) - 0.8) * 0.3
      const first = cover(warmNeed * 1.12, screen(x, y, 0.26, cell)) * worn
      const second = cover(coolNeed * 1.1, screen(x, y, 1.3, cell)) * worn
      const light = ((source[at] as number) + (source[at + 1] as number) + (source[at + 2] as number)) / 765
      const third = cover((0.46 - light) * 2, screen(x, y, 0.8, cell)) * worn
      for (let channel = 0; channel < 3; channel++) {
        const paper = [253, 247, 232][channel] as number
        // Inks filter the paper's light, so their shares are multiplied: a channel that is 255 in
        // the ink takes nothing away.
        const one = 1 - first * (1 - (warm[channel] as number) / 255)
        const two = 1 - second * (1 - (cool[channel] as number) / 255)
        const dark = 1 - third * ([0.86, 0.82, 0.66][channel] as number)
        data[at + channel] = clamp(paper * one * two * dark)
      }
    }
  }
  return { data, width, height }
}

/**
 * Ink begins where need and dot add up to 0.9 and is full at 1.1; the ramp between softens the
 * rim. A need of 0.5 thus prints half at a dot value of 0.5 and nothing at 0.4.
 */
const cover = (need: number, dot: number) => Math.min(1, Math.max(0, (need - 1 + dot) * 5 + 0.5))

/** Airbrush on a few printed colours: tones dissolve into grains. */
export const printPoster: Treat = async (raster, { palette }) => {
  const { width, height, data: source } = raster
  const inks = [...palette, '#16142a', '#fff6e3'].map(channelsOf)
  const grains = noiseOf(0)
  const data = new Uint8Array(source.length)
  for (let y = 0, at = 0; y < height; y++) {
    for (let x = 0; x < width; x++, at += 3) {
      // The grain sways the choice of ink but is not added to the result, so neighbours of equal
      // tone can take different inks.
      const grain = grains(x, y) * 20
      const [red, green, blue] = [source[at] as number, source[at + 1] as number, source[at + 2] as number]
      let [nearest, least] = [inks[0] as number[], Number.POSITIVE_INFINITY]
      for (const ink of inks) {
        const [r, g, b] = [red + grain - ink[0], green + grain - ink[1], blue + grain - ink[2]]
        const distance = r * r * 0.8 + g * g * 1.4 + b * b * 0.6
        if (distance < least) [nearest, least] = [ink, distance]
      }
      data[at] = red + ((nearest[0] as number) - red) * 0.55
      data[at + 1] = green + ((nearest[1] as number) - green) * 0.55
      data[at + 2] = blue + ((nearest[2] as number) - blue) * 0.55
    }
  }
  return { data, width, height }
}

/** Outlines as glowing tubes in a dark room. */
export const lightNeon: Treat = async (raster, { palette, isBold }) => {
  const { width, height, data: source } = raster
  const unit = Math.min(width, height) / 1000
  const tubes = palette.filter(colour => strengthOf(colour) > 100 && lightnessOf(colour) > 80).map(channelsOf)
  const colours =
    tubes.length > 1
      ? tubes
      : [
          [255, 46, 136],
          [34, 209, 238],
          [255, 225, 77],
        ]
  const edges = findEdges(await blurRaster(raster, 1.2 * unit + 0.3), Math.max(2, Math.round(2.4 * unit)))
  const light = new Uint8Array(source.length)
  const zone = noiseOf(60)
  for (let y = 0, pixel = 0; y < height; y++) {
    for (let x = 0; x < width; x++, pixel++) {
      // Edges up to 34 stay black and those from 94 shine fully; 64 gives 0.5.
      const strength = Math.min(1, Math.max(0, ((edges[pixel] as number) - 34) / 60))
      if (!strength) continue
      const place = (zone(x, y) + 1) * 0.5 * colours.length
      const colour = colours[Math.max(0, Math.min(colours.length - 1, Math.floor(place)))] as number[]
      for (let channel = 0; channel < 3; channel++)
        light[pixel * 3 + channel] = (colour[channel] as number) * strength
    }
  }
  const tubesOnly: Raster = { data: light, width, height }
  const [near, far] = await Promise.all([
    blurRaster(tubesOnly, 7 * unit + 0.3),
    blurRaster(tubesOnly, 34 * unit + 0.3),
  ])
  const data = new Uint8Array(source.length)
  // A night street glows by itself already.
  const power = isDark(source) && !isBold ? 0.22 : 1
  for (let at = 0; at < data.length; at++) {
    const dimmed = (source[at] as number) * 0.34 * ([0.72, 0.62, 1.1][at % 3] as number)
    // At full power this second part vanishes. At 0.22 it keeps about 0.94 of the source, so a
    // dark picture stays nearly as it was.
    const room = dimmed * power + (source[at] as number) * (1 - power) * 1.2
    const glow = (near.data[at] as number) * 0.85 + (far.data[at] as number) * 1.5
    data[at] = clamp(room + (glow + (light[at] as number) * 0.72) * power)
  }
  return { data, width, height }
}

function isDark(data: Uint8Array): boolean {
  let sum = 0
  // 997 is no multiple of 3, so the samples move through red, green and blue in turn.
  for (let at = 0; at < data.length; at += 997) sum += data[at] as number
  return (sum * 997) / data.length < 78
}

/** Square stitches of light, as on old screens. */
export const setPixels: Treat = async raster => {
  const { width, height, data: source } = raster
  const side = Math.round(Math.min(width, height) / 72)
  const data = new Uint8Array(source.length)
  for (let y = 0, at = 0; y < height; y++) {
    for (let x = 0; x < width; x++, at += 3) {
      // Takes the middle of the square: with a side of 15, x = 20 reads column 22. The limit
      // matters where the last square is cut off by the edge.
      const column = Math.min(width - 1, Math.floor(x / side) * side + (side >> 1))
      const row = Math.min(height - 1, Math.floor(y / side) * side + (side >> 1))
      const from = (row * width + column) * 3
      for (let channel = 0; channel < 3; channel++)
        data[at + channel] = Math.min(255, Math.round((source[from + channel] as number) / 36) * 36)
    }
  }
  return { data, width, height }
}
