import type { Raster } from '../pictures/kit/Raster'
import { measureSpot } from './judgeFineness'
import { flood, listPieces } from './pieces'
import { blurPlane } from './plane/blurPlane'
import { rise } from './plane/rise'
import type { Photo } from './Seen'
import { spreadColours } from './spreadColours'

/** How far hair may reach out of an outline or gaps into it, and other edges, in heights of the face. */
const [HAIR, EDGE] = [0.16, 0.03]

/** The forehead is as high above the eyes' height as so many times the chin is below it. */
const FOREHEAD = 1.7
/** How wide holes are that close again, in heights of the face. Curls may leave larger ones. */
const HOLE = 0.08
/** Where nothing tells hair from wall, an outline is at least smooth: over so much, in heights of the face. */
const CALM = 0.014
/** Fainter hair doesn't hold any other. */
const LEAST_HAIR = 0.15
/** How much of somebody may be like the wall before one can no longer tell them apart. */
const MOST_DOUBT = 0.12
/** How far the colours of single hairs lie from those nearby, 0 to 255. */
const SPREAD = 45

/** Red, green and blue of what is nearby, and how much it varies, in half the size. */
type Around = { colours: Float32Array[]; unrest: Float32Array }

/**
 * Finds out how much of each place along an outline is somebody and how much the wall behind them: it lies between the
 * colours further in and those further out. The wall's share of the colours goes.
 */
export function matteEdges({ raster, seen }: Photo): Photo {
  const { width, height, data } = raster
  const [face] = seen.faces
  if (!face || seen.isCut) return { raster, seen }
  const tall = face.box.height
  const reach = Math.max(2, Math.round((tall * HAIR) / 2))
  const near = Math.max(1, Math.round((tall * EDGE) / 2))
  const wide = blurPlane(seen.figure, width, reach)
  const tight = blurPlane(seen.figure, width, near)
  const hair = findHair(seen)
  const inside = new Float32Array(wide.length)
  const outside = new Float32Array(wide.length)
  for (let pixel = 0; pixel < wide.length; pixel++) {
    const around = tight[pixel] + (wide[pixel] - tight[pixel]) * hair[pixel]
    inside[pixel] = rise(0.9, 0.98, around)
    outside[pixel] = rise(0.06, 0.01, around)
  }
  const front = spread(raster, inside, reach)
  const back = spread(raster, outside, reach * 2)
  const figure = Float32Array.from(seen.figure)
  const calm = blurPlane(seen.figure, width, Math.max(1, Math.round(tall * CALM))).map(value =>
    rise(0.3, 0.7, value),
  )
  const result = Uint8Array.from(data)
  const doubt = findDoubt(raster, inside, { front, back, reach })
  for (let pixel = 0; pixel < figure.length; pixel++) {
    if (inside[pixel] >= 1 || outside[pixel] >= 1) continue
    const cell = (Math.floor(pixel / width) >> 1) * halve(width) + ((pixel % width) >> 1)
    let [along, apart, away] = [0, 0, 0]
    for (let channel = 0; channel < 3; channel++) {
      const other = front.colours[channel][cell] - back.colours[channel][cell]
      const own = data[pixel * 3 + channel] - back.colours[channel][cell]
      along += own * other
      away += own * own
      apart += other * other
    }
    const trust =
      rise(2.5, 4.5, Math.sqrt(apart) / (back.unrest[cell] + 10)) *
      rise(20, 10, back.unrest[cell]) *
      rise(MOST_DOUBT, MOST_DOUBT / 3, doubt[cell]) *
      // Shadows in dark hair are as dark as a dark wall.
      rise(1.3, 2.4, Math.sqrt(apart) / (front.unrest[cell] + 8)) *
      // A bright forehead is no wall that shines through a dark one.
      rise(0.56, 0.4, seen.fine[pixel]) *
      // Neither one nor the other nor a mixture: something else that stands behind.
      rise(45, 25, Math.sqrt(Math.max(0, away - along ** 2 / Math.max(1, apart))))
    const told = rise(0.08, 0.85, along / Math.max(1, apart))
    // Hair beyond the outline is told from a plain wall alone: before leaves, it would be leaves.
    const beyond = rise(0.08, 0.32, wide[pixel]) * rise(7, 3, back.unrest[cell])
    const most = Math.max(figure[pixel], beyond)
    // What a bright wall has left open stays so.
    const vivid = Math.hypot(...tintOf(back.colours.map(plane => plane[cell])))
    const even = Math.min(calm[pixel], figure[pixel] + rise(VIVID[1], VIVID[0], vivid))
    const own = figure[pixel] + (even - figure[pixel]) * rise(0.5, 0.2, trust)
    const cover = own + (Math.min(most, told) - own) * trust
    figure[pixel] = Math.max(inside[pixel], Math.min(1 - outside[pixel], cover))
  }
  closeHoles(figure, seen.figure, width, (tall * HOLE) ** 2)
  const rim = spreadColours(raster, figure)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const own = figure[pixel]
    if (own < 0.02 || own > 0.98) continue
    const cell = (Math.floor(pixel / width) >> 1) * halve(width) + ((pixel % width) >> 1)
    const [usual, edge, wall] = [front.colours, rim, back.colours].map((planes, index) =>
      planes.map(plane => plane[index === 1 ? pixel : cell]),
    )
    // The sun may lie on the edge of a sleeve alone. Mixed with the wall, an edge tells nothing.
    const lit = rise(20, 45, measureAside(edge, usual, wall))
    for (let channel = 0; channel < 3; channel++) {
      const clean = (data[pixel * 3 + channel] - (1 - own) * wall[channel]) / own
      const other = usual[channel] + (edge[channel] - usual[channel]) * lit
      // What is hardly there has a colour by chance.
      const most = Math.max(usual[channel], other) + SPREAD * own
      const least = Math.min(usual[channel], other) - SPREAD * own
      const strand = Math.min(most, Math.max(least, clean))
      // The edges of clothes have the colours next to them. Single hairs have their own.
      const plain = edge[channel] + (data[pixel * 3 + channel] - edge[channel]) * own
      result[pixel * 3 + channel] = Math.min(255, Math.max(0, plain + (strand - plain) * hair[pixel]))
    }
  }
  const deep = blurPlane(seen.figure, width, reach * 2)
  clearSpill(result, {
    front,
    back,
    width,
    share: deep.map((value, pixel) => hair[pixel] * rise(1, 0.9, value)),
  })
  dropCrumbs(figure, inside, width)
  return { raster: { data: result, width, height }, seen: { ...seen, figure, isCut: true } }
}

type Spill = { front: Around; back: Around; width: number; share: Float32Array }

/** How vivid a wall is that colours the hair before it. */
const VIVID = [25, 60] as const

/** A bright wall shines through loose hair, and on it: there the hair has no more of the wall's colour than elsewhere. */
function clearSpill(data: Uint8Array, { front, back, width, share }: Spill) {
  for (let pixel = 0; pixel < share.length; pixel++) {
    if (!share[pixel]) continue
    const cell = (Math.floor(pixel / width) >> 1) * halve(width) + ((pixel % width) >> 1)
    const [wall, usual] = [back, front].map(({ colours }) => tintOf(colours.map(plane => plane[cell])))
    const strength = Math.hypot(...wall)
    const own = tintOf([0, 1, 2].map(channel => data[pixel * 3 + channel]))
    const along = (tint: number[]) =>
      tint.reduce((sum, value, channel) => sum + value * wall[channel], 0) / strength
    const excess = along(own) - Math.max(0, along(usual)) - 4
    if (!(excess > 0)) continue
    const taken = (excess * share[pixel] * rise(...VIVID, strength)) / strength
    for (let channel = 0; channel < 3; channel++)
      data[pixel * 3 + channel] = Math.min(
        255,
        Math.max(0, data[pixel * 3 + channel] - wall[channel] * taken),
      )
  }
}

/** A colour without its light. */
function tintOf(colour: number[]): number[] {
  const light = (colour[0] + colour[1] + colour[2]) / 3
  return colour.map(value => value - light)
}

/** How far a colour is from all mixtures of two others. */
function measureAside(colour: number[], first: number[], second: number[]): number {
  let [along, apart] = [0, 1]
  for (let channel = 0; channel < 3; channel++) {
    const step = second[channel] - first[channel]
    along += (colour[channel] - first[channel]) * step
    apart += step * step
  }
  const share = Math.min(1, Math.max(0, along / apart))
  const [red, green, blue] = colour.map(
    (value, channel) => value - first[channel] - share * (second[channel] - first[channel]),
  )
  return Math.hypot(red, green, blue)
}

/** Small holes that no wall comes into from outside are skin or wool that only looks like it. */
function closeHoles(figure: Float32Array, before: Float32Array, width: number, most: number) {
  const isOpen = (pixel: number) => figure[pixel] < 0.6
  for (const hole of listPieces(width, figure.length, isOpen)) {
    if (hole.length > most) continue
    for (const pixel of hole) figure[pixel] = Math.max(figure[pixel], before[pixel])
  }
}

/** What hangs together with nobody is no hair of theirs. */
function dropCrumbs(figure: Float32Array, inside: Float32Array, width: number) {
  const starts = Array.from(inside.keys()).filter(pixel => inside[pixel] >= 1)
  const kept = flood(starts, width, figure.length, pixel => figure[pixel] > LEAST_HAIR)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    if (!figure[pixel] || kept[pixel]) continue
    // One pixel more, so that soft edges stay.
    if (![-1, 1, -width, width].some(step => kept[pixel + step])) figure[pixel] = 0
  }
}

type Sides = { front: Around; back: Around; reach: number }

/**
 * How much of what is certainly somebody would be taken for the wall as well: shadows in dark hair before a dark wall,
 * bright foreheads before a pale one, coarse wool.
 */
function findDoubt({ data, width }: Raster, inside: Float32Array, { front, back, reach }: Sides) {
  const across = halve(width)
  const [own, taken] = [new Float32Array(front.unrest.length), new Float32Array(front.unrest.length)]
  for (let cell = 0; cell < own.length; cell++) {
    const pixel = Math.floor(cell / across) * 2 * width + (cell % across) * 2
    if (inside[pixel] < 1) continue
    let [along, apart] = [0, 0]
    for (let channel = 0; channel < 3; channel++) {
      const other = front.colours[channel][cell] - back.colours[channel][cell]
      along += (data[pixel * 3 + channel] - back.colours[channel][cell]) * other
      apart += other * other
    }
    own[cell] = 1
    taken[cell] = rise(0.6, 0.3, along / Math.max(1, apart))
  }
  const all = blurPlane(own, across, reach)
  return blurPlane(taken, across, reach).map((value, cell) => value / Math.max(0.01, all[cell]))
}

/** Where hair may reach out into the air: around heads and down to the chest. Beside a face are ears and temples. */
function findHair({ width, height, faces }: Photo['seen']): Float32Array {
  const hair = new Float32Array(width * height)
  for (const { points } of faces) {
    const { x, y, across, down } = measureSpot(points.slice(0, 27))
    for (let row = 0; row < height; row++) {
      const level = (row - y) / down
      for (let column = 0; column < width; column++) {
        const aside = (column - x) / across
        const own =
          rise(1.25, 1.55, Math.hypot(aside, level < 0 ? level / FOREHEAD : level)) *
          rise(4, 3, Math.hypot(aside, level < 0 ? level * 0.9 : level * 0.6))
        if (own > hair[row * width + column]) hair[row * width + column] = own
      }
    }
  }
  return hair
}

/** What is nearby changes slowly: every second row and column is enough. */
const halve = (length: number) => (length + 1) >> 1

/** The colours of all marked places, spread over the others. */
function spread({ data, width, height }: Raster, marked: Float32Array, reach: number): Around {
  const [across, down] = [halve(width), halve(height)]
  const count = across * down
  const planes = Array.from({ length: 5 }, () => new Float32Array(count))
  const [red, green, blue, square, weights] = planes
  for (let cell = 0; cell < count; cell++) {
    const pixel = Math.floor(cell / across) * 2 * width + (cell % across) * 2
    const weight = marked[pixel]
    if (!weight) continue
    const [r, g, b] = [data[pixel * 3], data[pixel * 3 + 1], data[pixel * 3 + 2]]
    red[cell] = r * weight
    green[cell] = g * weight
    blue[cell] = b * weight
    square[cell] = ((r + g + b) / 3) ** 2 * weight
    weights[cell] = weight
  }
  const sums = planes.map(plane => {
    const sum = new Float32Array(count)
    // Far colours count where there are no near ones.
    for (const [radius, share] of [
      [reach / 4, 1],
      [reach / 2, 0.02],
      [reach * 1.5, 0.0004],
    ]) {
      const part = blurPlane(plane, across, Math.max(1, Math.round(radius)))
      for (let cell = 0; cell < count; cell++) sum[cell] += part[cell] * share
    }
    return sum
  })
  const means = sums.slice(0, 4).map(sum => sum.map((value, cell) => value / Math.max(1e-7, sums[4][cell])))
  const varied = means[3].map((value, cell) =>
    Math.sqrt(Math.max(0, value - ((means[0][cell] + means[1][cell] + means[2][cell]) / 3) ** 2)),
  )
  const unrest = blurPlane(varied, across, Math.max(1, reach >> 1))
  return { colours: means.slice(0, 3), unrest }
}
