import type { Raster } from '../pictures/kit/Raster'

/** How much colours may vary within a place and still be one: grains and blocks do, squared. */
const GRAIN = 2e-5
/** Steps to the neighbours that come later, up to two pixels away: what holds for one holds for the other. */
const LATER = [[1, 0], [2, 0], ...[1, 2].flatMap(down => [-2, -1, 0, 1, 2].map(across => [across, down]))]
const MOST_STEPS = 60
/** From here on further steps would change nothing that one can see. */
const ENOUGH = 2e-3

/** What is known of a place: how much of it somebody covers, and how sure that is. From `CERTAIN` on it stays so. */
export type Guess = { cover: Float32Array; trust: Float32Array }
export const CERTAIN = 100

/**
 * How much of each place somebody covers: within a few pixels, that follows from the colours in a straight line, as
 * long as both sides have one shade each. All places are solved together, so that each strand is followed to its end.
 */
export function solveMatte(picture: Raster, { cover, trust }: Guess): Float32Array {
  const { width } = picture
  const numbers = new Int32Array(cover.length)
  const places: number[] = []
  for (let pixel = 0; pixel < cover.length; pixel++)
    if (trust[pixel] < CERTAIN) numbers[pixel] = places.push(pixel)
  const result = Float32Array.from(cover)
  if (!places.length) return result
  const count = places.length
  const own = new Float32Array(count)
  const links = new Float32Array(count * LATER.length)
  const wanted = Float32Array.from(places, pixel => cover[pixel] * trust[pixel])
  for (const [at, pixel] of places.entries()) own[at] = trust[pixel]
  tieWindows(picture, { cover, numbers, own, links, wanted })
  const others = new Int32Array(links.length)
  for (const [at, pixel] of places.entries())
    for (const [index, [across, down]] of LATER.entries())
      others[at * LATER.length + index] = links[at * LATER.length + index]
        ? numbers[pixel + down * width + across] - 1
        : at
  const solved = solve(
    { own, links, others, wanted },
    Float32Array.from(places, pixel => cover[pixel]),
  )
  for (const [at, pixel] of places.entries()) result[pixel] = Math.min(1, Math.max(0, solved[at]))
  return result
}

type Ties = {
  cover: Float32Array
  /** Which of the unknown places a pixel is, from 1 on. */
  numbers: Int32Array
  own: Float32Array
  links: Float32Array
  wanted: Float32Array
}

/** Ties the nine pixels around each place to one another, as far as their colours lie on one line. */
function tieWindows({ data, width, height }: Raster, { cover, numbers, own, links, wanted }: Ties) {
  const steps = [-1, 0, 1].flatMap(row => [-1, 0, 1].map(column => row * width + column))
  const [reds, greens, blues] = [0, 1, 2].map(() => new Float32Array(9))
  const slots = new Int32Array(81)
  for (let first = 0; first < 9; first++)
    for (let second = first + 1; second < 9; second++) {
      const [across, down] = [(second % 3) - (first % 3), Math.floor(second / 3) - Math.floor(first / 3)]
      slots[first * 9 + second] = LATER.findIndex(([x, y]) => x === across && y === down)
    }
  for (let y = 1; y < height - 1; y++) {
    for (let x = 1; x < width - 1; x++) {
      const middle = y * width + x
      if (!steps.some(step => numbers[middle + step])) continue
      let [red, green, blue] = [0, 0, 0]
      for (let index = 0; index < 9; index++) {
        const at = (middle + steps[index]) * 3
        reds[index] = data[at] / 255
        greens[index] = data[at + 1] / 255
        blues[index] = data[at + 2] / 255
        red += reds[index] / 9
        green += greens[index] / 9
        blue += blues[index] / 9
      }
      let [rr, rg, rb, gg, gb, bb] = [GRAIN, 0, 0, GRAIN, 0, GRAIN]
      for (let index = 0; index < 9; index++) {
        reds[index] -= red
        greens[index] -= green
        blues[index] -= blue
        const [r, g, b] = [reds[index], greens[index], blues[index]]
        rr += (r * r) / 9
        rg += (r * g) / 9
        rb += (r * b) / 9
        gg += (g * g) / 9
        gb += (g * b) / 9
        bb += (b * b) / 9
      }
      const [first, second, third] = [gg * bb - gb * gb, rb * gb - rg * bb, rg * gb - rb * gg]
      const share = 1 / (rr * first + rg * second + rb * third)
      const [fifth, sixth, ninth] = [rr * bb - rb * rb, rb * rg - rr * gb, rr * gg - rg * rg]
      for (let one = 0; one < 9; one++) {
        const [r, g, b] = [reds[one], greens[one], blues[one]]
        const toRed = (first * r + second * g + third * b) * share
        const toGreen = (second * r + fifth * g + sixth * b) * share
        const toBlue = (third * r + sixth * g + ninth * b) * share
        const here = middle + steps[one]
        const number = numbers[here]
        if (number) own[number - 1] += 1 - (1 + toRed * r + toGreen * g + toBlue * b) / 9
        for (let other = one + 1; other < 9; other++) {
          const tie = (1 + toRed * reds[other] + toGreen * greens[other] + toBlue * blues[other]) / 9
          const there = middle + steps[other]
          const next = numbers[there]
          if (number && next) links[(number - 1) * LATER.length + slots[one * 9 + other]] -= tie
          else if (number) wanted[number - 1] += tie * cover[there]
          else if (next) wanted[next - 1] += tie * cover[here]
        }
      }
    }
  }
}

type Sums = { own: Float32Array; links: Float32Array; others: Int32Array; wanted: Float32Array }

/** Goes towards the solution along directions that don't undo one another. */
function solve({ own, links, others, wanted }: Sums, start: Float32Array): Float32Array {
  const count = own.length
  const steps = LATER.length
  const multiply = (values: Float32Array, result: Float32Array) => {
    for (let at = 0; at < count; at++) result[at] = own[at] * values[at]
    for (let at = 0, link = 0; at < count; at++) {
      const value = values[at]
      let sum = 0
      for (let step = 0; step < steps; step++, link++) {
        const other = others[link]
        sum += links[link] * values[other]
        result[other] += links[link] * value
      }
      result[at] += sum
    }
  }
  const values = start
  const [product, rest, way] = [0, 1, 2].map(() => new Float32Array(count))
  multiply(values, product)
  let size = 0
  for (let at = 0; at < count; at++) {
    rest[at] = wanted[at] - product[at]
    way[at] = rest[at] / own[at]
    size += rest[at] * way[at]
  }
  const enough = count * ENOUGH ** 2
  for (let step = 0; step < MOST_STEPS && size > enough; step++) {
    multiply(way, product)
    let along = 0
    for (let at = 0; at < count; at++) along += way[at] * product[at]
    const length = size / along
    let next = 0
    for (let at = 0; at < count; at++) {
      values[at] += length * way[at]
      rest[at] -= length * product[at]
      next += (rest[at] * rest[at]) / own[at]
    }
    const share = next / size
    for (let at = 0; at < count; at++) way[at] = rest[at] / own[at] + share * way[at]
    size = next
  }
  return values
}
