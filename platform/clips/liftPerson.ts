import type { Raster } from '../pictures/kit/Raster'
import { blurPlane } from '../sight/plane/blurPlane'
import { resizePlane, type Size, stretchRows } from '../sight/plane/resizePlane'
import { rise } from '../sight/plane/rise'
import type { Photo, Point } from '../sight/Seen'
import { sway } from './motion'

/** Somebody lifted off the ground behind them, which is whole again. */
type Layers = { front: Raster; back: Raster; cover: Float32Array; isEmpty: boolean }

/** The ground behind somebody is guessed in a picture so much smaller: it is out of focus anyway. */
const COARSE = 6
const REACHES = [2, 5, 14, 40]

export function liftPerson({ raster, seen }: Photo): Layers {
  const { data, width, height } = raster
  // Whoever is hard to tell from the ground keeps at least the whole face.
  const cover = seen.figure.map((value, pixel) =>
    Math.max(rise(0.12, 0.9, value), rise(0.3, 0.55, seen.fine[pixel])),
  )
  const small = { width: Math.ceil(width / COARSE), height: Math.ceil(height / COARSE) }
  const hidden = blurPlane(resizePlane(cover, raster, small), small.width, 1)
  const free = hidden.map(value => rise(0.12, 0.02, value))
  const filled = [0, 1, 2].map(channel => {
    const plane = cover.map((_, pixel) => data[pixel * 3 + channel])
    return fillGround(resizePlane(plane, raster, small), free, small)
  })
  const planes = [hidden.map(value => rise(0.02, 0.16, value)), ...filled]
  const rows = planes.map(() => new Float32Array(width))
  const readRow = stretchRows(small, raster)
  const back = { ...raster, data: Uint8Array.from(data) }
  for (let y = 0, pixel = 0; y < height; y++) {
    for (const [index, plane] of planes.entries()) readRow(plane, y, rows[index])
    const [shares, ...colours] = rows
    for (let x = 0; x < width; x++, pixel++) {
      if (!shares[x]) continue
      for (let channel = 0; channel < 3; channel++) {
        const own = data[pixel * 3 + channel]
        back.data[pixel * 3 + channel] = own + (colours[channel][x] - own) * shares[x]
      }
    }
  }
  return { front: raster, back, cover, isEmpty: !cover.some(value => value > 0.5) }
}

/** From near by where anything is, from further away where not. */
function fillGround(plane: Float32Array, free: Float32Array, { width }: Size): Float32Array {
  const known = plane.map((value, pixel) => value * free[pixel])
  const result = known.slice()
  const found = free.slice()
  for (const reach of REACHES) {
    const [weights, around] = [blurPlane(free, width, reach), blurPlane(known, width, reach)]
    for (let pixel = 0; pixel < result.length; pixel++) {
      const share = (1 - found[pixel]) * rise(0.004, 0.12, weights[pixel])
      if (!share) continue
      result[pixel] += (around[pixel] / weights[pixel]) * share
      found[pixel] += share
    }
  }
  return result.map((value, pixel) => (found[pixel] > 0.01 ? value / found[pixel] : plane[pixel]))
}

/** How far the ground and whoever stands before it move, in parts of the width; and how much closer they come. */
const GROUND = { shift: -0.018, from: 1.045, closer: 0.016 }
/** Where nobody stands in front. */
const VIEW = { shift: 0.016, from: 1.035, closer: 0.1 }
/** Large enough for no side of the photo to come into the picture. */
const PERSON = { shift: 0.014, from: 1.03, closer: 0.05 }

/** How far somebody leans to the side, and how much taller they are than in the photo, in parts of the height. */
export type Pose = { lean: number; stretch: number }
const UPRIGHT: Pose = { lean: 0, stretch: 0 }

/** Where a place of a photo in which nobody stands is at a moment, both in parts of its width and height. */
export function followView([x, y]: Point, time: number): Point {
  const zoom = VIEW.from + VIEW.closer * (0.5 - 0.5 * sway(time, 1, 0.25))
  return [(x - 0.5) * zoom + 0.5 + sway(time) * VIEW.shift, 1 - (1 - y) * zoom]
}

type Lens = { places: Int32Array; shares: Float32Array }

/** Where in a row or column of the photo each pixel of the frame is found. */
function look(length: number, zoom: number, shift: number, anchor: number): Lens {
  const places = new Int32Array(length)
  const shares = new Float32Array(length)
  for (let index = 0; index < length; index++) {
    const place = Math.min(length - 1.001, Math.max(0, (index - anchor) / zoom + anchor - shift))
    places[index] = place | 0
    shares[index] = place - (place | 0)
  }
  return { places, shares }
}

/** One moment: the person sways and comes closer, the ground behind goes the other way. */
export function moveLayers(
  { front, back, cover, isEmpty }: Layers,
  time: number,
  { lean, stretch } = UPRIGHT,
): Raster {
  const { width, height } = back
  const [side, near] = [sway(time), 0.5 - 0.5 * sway(time, 1, 0.25)]
  const lenses = [isEmpty ? VIEW : GROUND, PERSON].map(({ shift, from, closer }) => {
    const zoom = from + closer * near
    const taller = closer === PERSON.closer ? zoom * (1 + stretch) : zoom
    return [
      look(width, zoom, side * shift * width, width / 2),
      // People stand on the lower edge.
      look(height, taller, 0, height),
    ]
  })
  const [[groundX, groundY], [personX, personY]] = lenses
  const data = new Uint8Array(width * height * 3)
  const below = width * 3
  for (let y = 0, to = 0; y < height; y++) {
    const [groundRow, personRow] = [groundY.places[y] * width, personY.places[y] * width]
    const [v, w] = [groundY.shares[y], personY.shares[y]]
    const aside = lean * (height - y)
    for (let x = 0; x < width; x++, to += 3) {
      let [column, u] = [personX.places[x], personX.shares[x]]
      if (aside) {
        const exact = Math.min(width - 1.001, Math.max(0, column + u - aside))
        column = exact | 0
        u = exact - column
      }
      const place = personRow + column
      const [first, last] = [cover[place], cover[place + width + 1]]
      const isEven = first === last && (first === 0 || first === 1)
      const share = isEven ? first : mixAt(cover, place, 1, width, u, w)
      if (share < 1) {
        const at = (groundRow + groundX.places[x]) * 3
        for (let channel = 0; channel < 3; channel++)
          data[to + channel] = mixAt(back.data, at + channel, 3, below, groundX.shares[x], v)
      }
      if (share)
        for (let channel = 0; channel < 3; channel++) {
          const own = mixAt(front.data, place * 3 + channel, 3, below, u, w)
          data[to + channel] += (own - data[to + channel]) * share
        }
    }
  }
  return { data, width, height }
}

/** Between four neighbours. */
function mixAt(
  plane: Float32Array | Uint8Array,
  at: number,
  right: number,
  below: number,
  across: number,
  down: number,
): number {
  const upper = plane[at] + (plane[at + right] - plane[at]) * across
  const lower = plane[at + below] + (plane[at + below + right] - plane[at + below]) * across
  return upper + (lower - upper) * down
}
