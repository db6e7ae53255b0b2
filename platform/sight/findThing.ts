/*
 * Parts an animal or a thing from its surroundings by colour and gives back a soft mask of the
 * photo's size, or undefined where nothing stands out. The work is done on a copy 180 pixels long.
 * Land against a sky is tried first and ends the search when found. Otherwise the cost of getting
 * in from the edges, the place in the photo and the caller's guess make a first mask, which three
 * rounds of colour grouping correct. What passes the last checks is fitted to the full photo.
 */
import { type Raster, readRaster, toSharp } from '../pictures/kit/Raster'
import { type Colour, collectGroups, distance, nearest, toColour } from './colourGroups'
import { fillHoles, keepMain } from './pieces'
import { blurPlane } from './plane/blurPlane'
import { guidePlane } from './plane/guidePlane'
import { resizePlane } from './plane/resizePlane'
import { rise } from './plane/rise'

const LONG_SIDE = 180
const ROUNDS = 3

/** An animal or a thing that stands out from what lies along the edges of a photo; nothing where everything does. */
export async function findThing(photo: Raster, guess: Float32Array): Promise<Float32Array | undefined> {
  const scale = LONG_SIDE / Math.max(photo.width, photo.height)
  const size = {
    width: Math.max(8, Math.round(photo.width * scale)),
    height: Math.max(8, Math.round(photo.height * scale)),
  }
  const { width, height } = size
  const small = await readRaster(
    toSharp(photo)
      .resize({ ...size, fit: 'fill' })
      .blur(0.8),
  )
  const colours = Array.from({ length: size.width * size.height }, (_, pixel) =>
    toColour(small.data, pixel * 3),
  )
  const open = findLand(colours, size.width)
  if (open) return refine(photo, small, open)
  const barrier = findBarriers(
    colours,
    size.width,
    ({ x, y }) => !x || !y || x === width - 1 || y === height - 1,
  )
  // The guess is read with the photo's width and height, so it must have one value for each photo
  // pixel.
  const seen = resizePlane(guess, photo, size)
  let mask: Float32Array = barrier.map((value, pixel) => {
    const [x, y] = [(pixel % width) / width - 0.5, Math.floor(pixel / width) / height - 0.5]
    const middle = rise(0.62, 0.2, Math.hypot(x, y * 0.9))
    return Math.min(1, value * (0.45 + 0.75 * middle) + seen[pixel] * 0.55)
  })
  for (let round = 0; round < ROUNDS; round++) {
    const cut = split(mask)
    // The lower edge does not count: a thing that stands on it would lend its colours to the rest.
    const isEdge = (pixel: number) => {
      const [x, y] = [pixel % width, Math.floor(pixel / width)]
      return x < 3 || y < 3 || x > width - 4
    }
    // Pixels close to the cut teach neither side. With a cut of 0.5, those above 0.62 go to the
    // thing and those below 0.42 to the rest, which also takes pixels up to 0.7 near the other
    // three edges.
    const thing = collectGroups(
      colours.filter((_, pixel) => mask[pixel] > cut + 0.12),
      7,
    )
    const rest = collectGroups(
      colours.filter((_, pixel) => mask[pixel] < cut - 0.08 || (isEdge(pixel) && mask[pixel] < cut + 0.2)),
      9,
    )
    if (!thing.length || !rest.length) return undefined
    // Where both sides are equally far in colour, the mask of the round before decides.
    const likely = colours.map((colour, pixel) => {
      const own = nearest(colour, thing)
      const other = nearest(colour, rest)
      return 0.55 * rise(-14, 14, other - own) + 0.45 * rise(cut - 0.28, cut + 0.28, mask[pixel])
    })
    mask = blurPlane(Float32Array.from(likely), width, 1)
  }
  const main = keepMain(mask, width)
  if (!main || !isThing(main, width)) return undefined
  return refine(photo, small, fillHoles(main, width))
}

/** Lets a small mask follow the edges of the photo. */
function refine(photo: Raster, small: Raster, mask: Float32Array): Float32Array {
  // Says the mask around each pixel as a weighted sum of red, green and blue plus a rest. These
  // planes can be enlarged without harm, because the full photo's own colours then put the edge in
  // its place.
  const guidance = guidePlane(small, mask, 3, 1e-3)
  const [red, green, blue, rest] = guidance.map(plane => resizePlane(plane, small, photo))
  return rest.map((value, pixel) => {
    const at = pixel * 3
    const light =
      red[pixel] * photo.data[at] + green[pixel] * photo.data[at + 1] + blue[pixel] * photo.data[at + 2]
    return rise(0.25, 0.75, light / 255 + value)
  })
}

/** Houses and hills stand on the lower edge, from side to side: then everything but the sky belongs to them. */
function findLand(colours: Colour[], width: number): Float32Array | undefined {
  const height = colours.length / width
  const top = colours.slice(0, width * 2)
  const sky = collectGroups(top, 3).toSorted(
    (a, b) =>
      top.filter(colour => distance(colour, b) < 30).length -
      top.filter(colour => distance(colour, a) < 30).length,
  )[0]
  // Dark and not blue: a wall, or trees.
  if (sky[0] < LEAST_SKY_LIGHT && sky[2] > BLUE) return undefined
  // A start has y 0, so x alone finds its colour. Top pixels unlike the sky are no starts, or a
  // tower that reaches the upper edge would cost nothing.
  const barrier = findBarriers(colours, width, ({ x, y }) => !y && distance(colours[x], sky) < 45)
  const land = fillHoles(
    barrier.map(value => (value > SKY ? 1 : 0)),
    width,
  )
  const count = (from: number, to: number) =>
    land.subarray(from, to).reduce((sum, value) => sum + value, 0) / (to - from)
  const isOpen = count(0, width * 2) < 0.6 && count(0, land.length) > 0.2 && count(0, land.length) < 0.85
  return isOpen && count((height - 3) * width, land.length) > STANDING ? keepMain(land, width) : undefined
}

const SKY = 0.34
/** How much of the lower edge belongs to houses and hills. */
const STANDING = 0.6
const LEAST_SKY_LIGHT = 75
const BLUE = -22

/** How much the colours must change on the calmest way in from the edge, 0 to 1. */
function findBarriers(
  colours: Colour[],
  width: number,
  isStart: (place: { x: number; y: number }) => boolean,
): Float32Array {
  const result = new Float32Array(colours.length)
  for (let channel = 0; channel < 3; channel++) {
    const value = Float32Array.from(colours, colour => colour[channel])
    const [high, low, cost] = [value.slice(), value.slice(), new Float32Array(value.length).fill(1e4)]
    for (let pixel = 0; pixel < value.length; pixel++) {
      if (isStart({ x: pixel % width, y: Math.floor(pixel / width) })) cost[pixel] = 0
    }
    const visit = (pixel: number, from: number) => {
      // A way costs the range of its values, not the sum of its steps: 50, 60, 40 costs 20. That
      // is why the highest and lowest value have to travel along with the cost.
      const [most, least] = [Math.max(high[from], value[pixel]), Math.min(low[from], value[pixel])]
      if (most - least >= cost[pixel]) return
      cost[pixel] = most - least
      high[pixel] = most
      low[pixel] = least
    }
    // Even passes carry costs right and down, odd ones left and up, so a way that turns back needs
    // several.
    for (let pass = 0; pass < 4; pass++)
      for (let step = 0; step < value.length; step++) {
        const pixel = pass % 2 ? value.length - 1 - step : step
        const x = pixel % width
        if (pass % 2) {
          if (x < width - 1) visit(pixel, pixel + 1)
          if (pixel + width < value.length) visit(pixel, pixel + width)
        } else {
          if (x > 0) visit(pixel, pixel - 1)
          if (pixel >= width) visit(pixel, pixel - width)
        }
      }
    for (let pixel = 0; pixel < value.length; pixel++) result[pixel] += cost[pixel]
  }
  // The topmost 1.5% is capped, so a few glaring pixels do not press the others down. The floor of
  // 30 keeps an even photo faint: where the largest cost is 12, it becomes 0.4, not 1.
  const most = result.toSorted()[Math.floor(result.length * 0.985)]
  return result.map(value => Math.min(1, value / Math.max(30, most)))
}

/** The value that parts a plane best into two groups. */
function split(plane: Float32Array): number {
  const counts = new Float64Array(64)
  for (const value of plane) counts[Math.min(63, Math.floor(value * 64))]++
  const total = plane.length
  const all = counts.reduce((sum, count, index) => sum + count * index, 0)
  let [below, sum, best, cut] = [0, 0, 0, 32]
  for (let index = 0; index < 63; index++) {
    below += counts[index]
    sum += counts[index] * index
    if (!below || below === total) continue
    const gap = sum / below - (all - sum) / (total - below)
    // The sizes of both groups count as much as the gap between their means, so a few stray pixels
    // hardly win as a group. If one bin holds everything, the cut stays at 0.5.
    const worth = below * (total - below) * gap * gap
    if (worth > best) [best, cut] = [worth, index + 1]
  }
  return cut / 64
}

/** Things are neither dust nor the whole view, and few of them leave the photo on several sides. */
function isThing(mask: Float32Array, width: number): boolean {
  // In a mask of 180 by 120, more than 648 pixels must be set, but at most 183 of the 832 in the
  // two outer columns on each side and the two top rows. The lower edge is free.
  let [area, edge, around] = [0, 0, 0]
  for (let pixel = 0; pixel < mask.length; pixel++) {
    if (mask[pixel] > 0.5) area++
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    if (x > 1 && x < width - 2 && y > 1) continue
    around++
    if (mask[pixel] > 0.5) edge++
  }
  const share = area / mask.length
  return share > 0.03 && share < 0.8 && edge / around < 0.22
}
