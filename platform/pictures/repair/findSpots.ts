import { averagePlane } from '../../sight/plane/blurPlane'
import type { Size } from '../../sight/plane/resizePlane'

/** How far from its middle a spot ends, in parts of the longer side. */
const SIZES = [0.0012, 0.0022, 0.0034, 0.005, 0.0072, 0.0098]
/** Beyond its soft edge the photo goes on. */
const EDGE = 2.6
/** How much lighter or darker than all around it a spot is, and how much of that the photo may vary there. */
const [LEAST, ROUGH] = [12, 0.76]
const PLACES = 16
/** An edge or a hair may touch a spot in so many of these places. */
const TOUCHED = 2
/** Where a spot has this share of its contrast left it ends. */
const REST = 0.22

/** The edge of a spot has something of it, too. */
const AROUND = [
  [0, 0],
  [3, 0],
  [-3, 0],
  [0, 3],
  [0, -3],
  [2, 2],
  [2, -2],
  [-2, 2],
  [-2, -2],
]

/** In beards and leaves, which are this rough in parts of its contrast, a spot of so many pixels is one of many. */
const [TEXTURE, TINY] = [0.3, 4]
/** Nothing but bare paper is as light (0 to 255): it may lie on an edge. */
const PAPER = 232

type Ring = Int32Array

/** Finds small round spots, light or dark, that have nothing to do with what is around them; `own` are places that have some. */
export function findSpots(light: Float32Array, { width, height }: Size, own: Uint8Array): number[] {
  const side = Math.max(width, height)
  const found = new Uint8Array(light.length)
  const soft = averagePlane(light, width, 4)
  const rough = averagePlane(
    light.map((value, pixel) => Math.abs(value - soft[pixel])),
    width,
    Math.round(side / 60),
  )
  for (const size of SIZES) {
    const radius = size * side
    const [inner, outer] = [drawRing(radius * 0.55, width, 8), drawRing(radius + EDGE, width, PLACES)]
    const margin = Math.ceil(radius + EDGE + 1)
    const around = averagePlane(light, width, margin)
    for (let y = margin; y < height - margin; y++)
      for (let x = margin; x < width - margin; x++) {
        const pixel = y * width + x
        if (own[pixel] || found[pixel] || Math.abs(light[pixel] - around[pixel]) < LEAST / 2) continue
        const contrast = measureSpot(light, pixel, inner, outer)
        if (contrast && (radius > TINY || rough[pixel] < Math.abs(contrast) * TEXTURE))
          markSpot(found, light, { x, y, width, reach: margin, contrast })
      }
  }
  return Array.from(found.keys()).filter(pixel => found[pixel])
}

function drawRing(radius: number, width: number, places: number): Ring {
  return Int32Array.from({ length: places }, (_, place) => {
    const turn = (place / places) * Math.PI * 2
    return Math.round(Math.sin(turn) * radius) * width + Math.round(Math.cos(turn) * radius)
  })
}

/** By how much a spot is lighter (or, below 0, darker) than the photo around it; 0 where there is none. */
function measureSpot(light: Float32Array, pixel: number, inner: Ring, outer: Ring): number {
  let [lighter, darker] = [0, 0]
  for (let place = 0; place < PLACES; place += 4) {
    const difference = light[pixel] - light[pixel + outer[place]]
    if (difference >= LEAST) lighter++
    else if (difference <= -LEAST) darker++
  }
  if (lighter < 3 && darker < 3) return 0
  let [low, high] = [light[pixel], light[pixel]]
  for (const step of inner) {
    const value = light[pixel + step]
    if (value < low) low = value
    if (value > high) high = value
  }
  const around = Float32Array.from(outer, step => light[pixel + step]).sort()
  const [least, most] = [around[TOUCHED], around[PLACES - 1 - TOUCHED]]
  const contrast = low > most ? low - most : high < least ? high - least : 0
  const isSpot =
    Math.abs(contrast) >= LEAST &&
    (most - least < Math.abs(contrast) * ROUGH || low > PAPER) &&
    high - low < Math.abs(contrast) * ROUGH
  return isSpot ? contrast : 0
}

type Spot = { x: number; y: number; width: number; reach: number; contrast: number }

/** Marks a spot as far as it differs from the photo, with its edge. */
function markSpot(found: Uint8Array, light: Float32Array, { x, y, width, reach, contrast }: Spot) {
  const middle = light[y * width + x]
  const around = middle - contrast
  for (let row = -reach; row <= reach; row++)
    for (let column = -reach; column <= reach; column++) {
      if (row * row + column * column > reach * reach) continue
      const pixel = (y + row) * width + x + column
      if ((light[pixel] - around) / contrast < REST) continue
      for (const step of AROUND.map(([column, row]) => row * width + column)) found[pixel + step] = 1
    }
}
