import { blurPlane } from '../../sight/plane/blurPlane'
import { resizePlane } from '../../sight/plane/resizePlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { measureFace } from '../heads/measureFace'

/** How far the old wall stays around somebody, in lengths from the eyes to the chin. */
const REACH = 0.2
/** How soft leaves and lamps behind somebody become, in the same lengths. */
const BLUR = 0.12
/** How unlike the new ground an old wall may be, and how restless, 0 to 255. */
const [UNLIKE, UNREST] = [
  [170, 110],
  [32, 16],
] as const
/** How far the light of plaster, leaves or a street lies from that around it, half of the time. */
const BUSY = [7, 3.5] as const
/** A difference of light from which on something is a hair, 0 to 255: all hair is less like most walls. */
const CLEAR = 60
const STEP = 4
/** Plaster is no hair: how much of one a place must be at least, and how much more the more a wall varies. */
const [LEAST, ROUGH] = [0.08, 2]
/** The same further out, where shadows lie on the wall and few hairs. */
const FAR = 0.14

/** What comes from a photo onto new ground: its colours, and how much they cover. */
type Layer = { data: Uint8Array; cover: Float32Array }

/**
 * Where the old wall is plain, or as dark as the new ground, it stays around somebody, in the new colour: no edge shows,
 * and all hair is as loose as it was. Before other walls an outline has to do. A busy new ground leaves less of the old.
 */
export function keepWall(
  { raster, seen }: Photo,
  clean: Photo,
  { ground, isDark, isBusy }: { ground: number[]; isDark: number; isBusy?: boolean },
): Layer {
  const { width, data } = raster
  const { chin, length } = measureFace(seen.faces[0])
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
  const isPlain = judgePlain(raster, near.subarray(0, Math.round(chin[1]) * width), wall.light)
  const cover = new Float32Array(figure.length)
  const mixed = new Uint8Array(data.length)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const [own, close, unrest] = [figure[pixel], near[pixel], wall.unrest[pixel]]
    if (!own && close < 0.005) continue
    const at = pixel * 3
    if (close > 0.98 && own === 1) {
      cover[pixel] = 1
      mixed.set(clean.raster.data.subarray(at, at + 3), at)
      continue
    }
    const [here, behind, usual] = [lightOf(data, at), wall.light[pixel], hair.light[pixel]]
    const strand = findStrand(here, { behind, usual, unrest, close })
    const apart = Math.hypot(...ground.map((value, channel) => value - wall.colours[channel][pixel]))
    const alike = rise(...UNLIKE, apart) * rise(...UNREST, unrest) * isPlain
    // Leaves and lamps stay only where hair may be, and are out of focus.
    const restless = isDark * (isBusy ? 1 : rise(6, 14, unrest))
    const foreign = restless * (1 - own) * rise(0.12, 0.3, compareTints(data, at, hair.colours, pixel))
    // Shoulders end where their outline does.
    const isHead = Math.max(isDark, rise(length * 0.4, 0, pixel / width - chin[1]))
    const kept =
      Math.max(isDark, alike) * isHead * (1 - foreign) * rise(restless * 0.2, 0.2 + restless * 0.26, close)
    const blurred = isDark * rise(0.3 + restless * 0.12, 0.1 + restless * 0.1, close) * (1 - own)
    const loose =
      (1 - own) * (1 - isDark) * strand * rise(...UNREST, unrest) * isPlain * rise(0.02, 0.14, close) * isHead
    const share = kept + (1 - kept) * (own + loose)
    cover[pixel] = share
    if (!share) continue
    // Dark hair before a bright wall hardly changes with it.
    const change = (1 - own) * Math.min(1, (here + 20) / (behind + 20))
    // Hair keeps its gold before a dark wall. A bright one shines through it.
    const veiled = Math.min(1, (1 - own) * 2) * (1 - isDark)
    const shade = Math.min(1, (here + 10) / (usual + 10))
    for (let channel = 0; channel < 3; channel++) {
      const [given, plain] = [data[at + channel], ground[channel]]
      const lock = hair.colours[channel][pixel] * shade
      const focused = given + (soft[channel][pixel] - given) * blurred
      const dyed = focused + (plain - wall.colours[channel][pixel]) * change
      const old = dyed + (plain + (lock - plain) * strand - dyed) * veiled
      const cut = own * clean.raster.data[at + channel] + loose * lock
      mixed[at + channel] = Math.min(255, Math.max(0, (kept * old + (1 - kept) * cut) / share))
    }
  }
  return { data: mixed, cover }
}

/** Whether a wall is so plain around a head that whatever differs from it is hair. */
function judgePlain({ data }: Photo['raster'], near: Float32Array, light: Float32Array): number {
  const steps = Array.from(near.keys())
    .filter(pixel => near[pixel] > 0.01 && near[pixel] < 0.12)
    .map(pixel => Math.abs(lightOf(data, pixel * 3) - light[pixel]))
    .sort((a, b) => a - b)
  return rise(...BUSY, steps[steps.length >> 1] ?? 0)
}

/** How unlike the tint of a place is to that of the hair nearby, whatever light falls on them. */
function compareTints(data: Uint8Array, at: number, hair: Float32Array[], pixel: number): number {
  const own = hair.map((_, channel) => data[at + channel])
  const usual = hair.map(plane => plane[pixel])
  const [here, there] = [lightOf(own, 0) + 20, lightOf(usual, 0) + 20]
  return Math.hypot(...own.map((value, channel) => value / here - usual[channel] / there))
}

type Sides = { behind: number; usual: number; unrest: number; close: number }

/** How much of a place is hair, by its light, that of the wall behind it and that of the hair nearby. */
function findStrand(here: number, { behind, usual, unrest, close }: Sides): number {
  // What is brighter than a wall before which there is dark hair is only a rim that cameras draw.
  const most = here < behind ? Math.min(usual, behind * 0.5) : Math.max(usual, behind)
  if (most === behind) return 0
  const share = Math.min(1, Math.abs(here - behind) / Math.max(CLEAR, Math.abs(most - behind)))
  const least = Math.max(LEAST, (unrest / Math.max(CLEAR, behind)) * ROUGH) + rise(0.3, 0, close) * FAR
  return share * rise(least, least * 3, share)
}

/** The colours of all marked places nearby, their light, and how much that varies. */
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
  const mean = (read: (pixel: number) => number) =>
    average(read).map((value, cell) => value / Math.max(1e-6, share[cell]))
  const colours = [0, 1, 2].map(channel => mean(pixel => data[pixel * 3 + channel]))
  const light = mean(pixel => lightOf(data, pixel * 3))
  const square = mean(pixel => lightOf(data, pixel * 3) ** 2)
  const unrest = square.map((value, cell) => Math.sqrt(Math.max(0, value - light[cell] ** 2)))
  const enlarge = (plane: Float32Array) => resizePlane(plane, small, { width, height })
  return { colours: colours.map(enlarge), light: enlarge(light), unrest: enlarge(unrest) }
}

const lightOf = (data: ArrayLike<number>, at: number) =>
  data[at] * 0.3 + data[at + 1] * 0.59 + data[at + 2] * 0.11
