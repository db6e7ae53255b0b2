import type { Raster } from '../../pictures/kit/Raster'
import { type Opening, toPhoto, type upperAt } from './findOpening'
import { readBetween } from './readBetween'

/** How far beside an eye its skin is read, in halves of its width. */
const BESIDE = 1.3
/** In widths of the eye: lashes that stand before skin are thinner than twice this. */
const LASH = 0.06
/** Bare skin is evened over so many times that width. */
const EVEN = 4
/** Next to a lid are the shade of its lashes and make-up; bare skin begins between these distances, in the same widths. */
const BARE = [0.06, 0.18]
/** What is darker than this share of bare skin is none. */
const DARK = 0.72

/**
 * The skin beside a lid without the lashes that stand before it: `out` is -1 above the eye and 1 below. Places are told
 * by `along`, -1 at one corner of the eye and 1 at the other, and by their distance from the lid.
 */
export function readSkin(photo: Raster, eye: Opening, lidAt: typeof upperAt, out: number) {
  const size = eye.half * 2
  const columns = Math.max(8, Math.round(size * BESIDE))
  const [first, last] = BARE.map(share => Math.max(1, Math.round(share * size)))
  const reach = Math.max(1, Math.round(size * LASH))
  const lines = Array.from({ length: last + 2 }, (_, far) => {
    const line = Array.from({ length: columns + 1 }, (_, column) => {
      const along = (column / columns) * 2 * BESIDE - BESIDE
      return readBetween(photo, ...toPhoto(eye, along * eye.half, lidAt(eye, along) + far * out))
    })
    // What is light on both sides of something thin and dark closes over it.
    return soften(choose(choose(line, reach, Math.max), reach, Math.min), reach)
  })
  const lights = lines.map(line => lightOf(average(line.slice(columns * 0.3, columns * 0.7))))
  const light = Math.max(...lights.slice(first, last + 1))
  const bare = lights.indexOf(light, first)
  // Lashes and what is left of the eye.
  const dark = lights.findLastIndex((value, far) => far < bare && value < light * DARK) + 1
  const smooth = soften(lines[bare], reach * EVEN)
  const placeOf = (along: number) =>
    Math.min(columns - 0.001, Math.max(0, ((along + BESIDE) / 2 / BESIDE) * columns))
  const skinAt = (along: number, far: number): number[] => {
    const x = placeOf(along)
    const y = Math.min(last, Math.max(0, far))
    const [column, row] = [Math.floor(x), Math.floor(y)]
    const [u, v] = [x - column, y - row]
    return [0, 1, 2].map(
      channel =>
        (lines[row][column][channel] * (1 - u) + lines[row][column + 1][channel] * u) * (1 - v) +
        (lines[row + 1][column][channel] * (1 - u) + lines[row + 1][column + 1][channel] * u) * v,
    )
  }
  return {
    skinAt,
    bareAt: (along: number) => smooth[Math.round(placeOf(along))],
    light,
    dark,
    last,
  }
}

export const lightOf = ([red, green, blue]: number[]) => red * 0.3 + green * 0.6 + blue * 0.1

const around = (line: number[][], at: number, reach: number) =>
  line.slice(Math.max(0, at - reach), at + reach + 1)

const choose = (line: number[][], reach: number, best: (...values: number[]) => number) =>
  line.map((_, at) =>
    [0, 1, 2].map(channel => best(...around(line, at, reach).map(colour => colour[channel]))),
  )

const soften = (line: number[][], reach: number) => line.map((_, at) => average(around(line, at, reach)))

const average = (colours: number[][]) =>
  [0, 1, 2].map(channel => colours.reduce((sum, colour) => sum + colour[channel], 0) / colours.length)
