import { blurPlane } from '../../sight/plane/blurPlane'
import { resizePlane } from '../../sight/plane/resizePlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'

/** How far the old wall stays around somebody, in lengths from the eyes to the chin. */
const REACH = 0.2
/** How soft leaves and lamps behind somebody become, in the same lengths. */
const BLUR = 0.12
const STEP = 4

/** What comes from a photo onto new ground: its colours, and how much they cover. */
type Layer = { data: Uint8Array; cover: Float32Array }

/**
 * Where the old wall is as dark as the new ground, it stays around somebody, in the new colour: no edge shows, and all
 * hair is as loose as it was.
 */
export function keepWall({ raster, seen }: Photo, clean: Photo, ground: number[]): Layer {
  const { width, data } = raster
  const { length } = measureFace(seen.faces[0])
  const radius = Math.max(2, Math.round(length * REACH))
  const near = blurPlane(seen.figure, width, radius)
  const wall = readAround(
    raster,
    near.map(value => rise(0.1, 0.01, value)),
    radius,
  )
  const figure = clean.seen.figure.map(value => rise(0.08, 0.92, value))
  const hair = readAround(clean.raster, figure, radius >> 1)
  const soft = [0, 1, 2].map(channel =>
    blurPlane(
      near.map((_, pixel) => data[pixel * 3 + channel]),
      width,
      Math.max(1, Math.round(length * BLUR)),
    ),
  )
  const cover = new Float32Array(figure.length)
  const mixed = new Uint8Array(data.length)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const [own, close] = [figure[pixel], near[pixel]]
    if (!own && close < 0.005) continue
    const at = pixel * 3
    if (close > 0.98 && own === 1) {
      cover[pixel] = 1
      mixed.set(clean.raster.data.subarray(at, at + 3), at)
      continue
    }
    // Leaves and lamps stay only where hair may be, and are out of focus.
    const foreign = (1 - own) * rise(0.12, 0.3, compareTints(data, at, hair, pixel))
    const kept = (1 - foreign) * rise(0.2, 0.46, close)
    const blurred = rise(0.42, 0.2, close) * (1 - own)
    const share = kept + (1 - kept) * own
    cover[pixel] = share
    if (!share) continue
    // Dark hair before a bright wall hardly changes with it.
    const behind = lightOf(
      wall.map(plane => plane[pixel]),
      0,
    )
    const change = (1 - own) * Math.min(1, (lightOf(data, at) + 20) / (behind + 20))
    for (let channel = 0; channel < 3; channel++) {
      const given = data[at + channel]
      const focused = given + (soft[channel][pixel] - given) * blurred
      const dyed = focused + (ground[channel] - wall[channel][pixel]) * change
      const cut = own * clean.raster.data[at + channel]
      mixed[at + channel] = Math.min(255, Math.max(0, (kept * dyed + (1 - kept) * cut) / share))
    }
  }
  return { data: mixed, cover }
}

/** How unlike the tint of a place is to that of the hair nearby, whatever light falls on them. */
function compareTints(data: Uint8Array, at: number, hair: Float32Array[], pixel: number): number {
  const own = hair.map((_, channel) => data[at + channel])
  const usual = hair.map(plane => plane[pixel])
  const [here, there] = [lightOf(own, 0) + 20, lightOf(usual, 0) + 20]
  return Math.hypot(...own.map((value, channel) => value / here - usual[channel] / there))
}

/** The colours of all marked places nearby. */
function readAround({ data, width, height }: Photo['raster'], marked: Float32Array, radius: number) {
  // They change slowly: every fourth row and column is enough.
  const small = { width: Math.ceil(width / STEP), height: Math.ceil(height / STEP) }
  const places = Array.from(
    { length: small.width * small.height },
    (_, cell) => Math.floor(cell / small.width) * STEP * width + (cell % small.width) * STEP,
  )
  // Far colours count where there are no near ones.
  const average = (read: (pixel: number) => number) => {
    const plane = Float32Array.from(places, pixel => marked[pixel] * read(pixel))
    const far = blurPlane(plane, small.width, Math.ceil((radius * 4) / STEP))
    const near = blurPlane(plane, small.width, Math.ceil(radius / STEP))
    return near.map((value, cell) => value + far[cell] * 0.01)
  }
  const share = average(() => 1)
  return [0, 1, 2].map(channel => {
    const mean = average(pixel => data[pixel * 3 + channel])
    const even = mean.map((value, cell) => value / Math.max(1e-6, share[cell]))
    return resizePlane(even, small, { width, height })
  })
}

const lightOf = (data: ArrayLike<number>, at: number) =>
  data[at] * 0.3 + data[at + 1] * 0.59 + data[at + 2] * 0.11
