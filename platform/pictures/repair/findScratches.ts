import { rise } from '../../sight/plane/rise'
import type { Raster } from '../kit/Raster'
import { findLines, type Point, type Ridges } from './findLines'

/** How far beside a scratch the photo is whole, in parts of the longer side. */
const BESIDE = 0.0047
/** Where other lines run beside one, in pixels: hair and cloth have many. */
const COMPANY = Array.from({ length: 10 }, (_, index) => 6 + index * 2)
/** Paper as it shows where the picture is gone. */
const PAPER = 248
/** How many pixels a scratch is wide at most, to either side. */
const WIDE = 5

type Scratch = {
  line: Point[]
  /** How much it looks like one, and how sure that is in a photo of which nothing is known; 0 to 1. */
  likeness: number
  certainty: number
}

type Print = { raster: Raster; light: Float32Array; paleness?: Float32Array }

const LEAST_LIKENESS = 0.03
/** In a print of one tone, a line with so much less of it (0 to 255) is no part of the picture. */
const PALER = [3, 6]

/** Light lines that have nothing to do with what they cross; `paleness` is how much of its tone a print lacks. */
export function findScratches(raster: Raster, light: Float32Array, paleness?: Float32Array): Scratch[] {
  const { lines, ridges } = findLines(light, raster.width)
  return lines
    .map(line => judge(line, ridges, { raster, light, paleness }))
    .filter(({ likeness }) => likeness > LEAST_LIKENESS)
}

const meanOf = (values: number[]) => values.reduce((sum, value) => sum + value, 0) / values.length
const spreadOf = (values: number[]) => {
  const mean = meanOf(values)
  return Math.sqrt(meanOf(values.map(value => (value - mean) ** 2))) / mean
}

/**
 * Through a scratch one sees the paper, everywhere as much of it, and on both sides the picture goes on. Rails, cables
 * and hair have edges, colours and neighbours of their own.
 */
function judge(line: Point[], ridges: Ridges, { raster, light, paleness }: Print): Scratch {
  const { data, width, height } = raster
  const { strength, side, angleAt } = ridges
  const near = Math.max(3, side * BESIDE)
  const contrasts = line.map(([x, y]) => strength[y * width + x])
  const sides: [left: number, right: number][] = []
  const shares: number[][] = []
  let company = 0
  for (const [x, y] of line) {
    const angle = angleAt(y * width + x)
    const at = (aside: number) => {
      const column = Math.min(width - 1, Math.max(0, Math.round(x - Math.sin(angle) * aside)))
      const row = Math.min(height - 1, Math.max(0, Math.round(y + Math.cos(angle) * aside)))
      return row * width + column
    }
    const [left, right] = [at(-near), at(near)]
    sides.push([light[left], light[right]])
    const [top] = [at(-1), at(0), at(1)].sort((a, b) => light[b] - light[a])
    shares.push(
      [0, 1, 2].map(channel => {
        const around = (data[left * 3 + channel] + data[right * 3 + channel]) / 2
        return (data[top * 3 + channel] - around) / Math.max(20, PAPER - around)
      }),
    )
    for (const distance of COMPANY)
      for (const other of [at(distance), at(-distance)])
        company += strength[other] * rise(0.6, 0.3, Math.abs(Math.sin(angleAt(other) - angle)))
  }
  const contrast = meanOf(contrasts)
  const edge = meanOf(sides.map(([left, right]) => Math.abs(left - right))) / contrast
  const middles = sides.map(([left, right]) => (left + right) / 2)
  const change = meanOf(middles.map((value, at) => Math.abs(value - middles[Math.max(0, at - 1)]))) / contrast
  const colours = [0, 1, 2].map(channel => meanOf(shares.map(share => share[channel])))
  const paper = shares.map((_, at) => meanOf(shares.slice(Math.max(0, at - 2), at + 3).flat()))
  const isAlone = rise(0.08, 0.015, company / line.length / COMPANY.length / 2 / contrast)
  const pale = paleness ? meanOf(line.map(([x, y]) => paleness[y * width + x])) : 0
  const likeness =
    rise(0.04, 0.1, (line.length * 3) / side) *
    rise(5, 16, contrast) *
    rise(1.1, 0.4, edge) *
    rise(0.5, 0.2, change) *
    isAlone *
    rise(90, 150, meanOf(line.map(([x, y]) => light[y * width + x]))) *
    rise(0.36, 0.14, spreadOf(paper)) *
    rise(1.2, 0.5, (Math.max(...colours) - Math.min(...colours)) / meanOf(colours))
  return {
    line,
    likeness: Math.max(likeness, rise(PALER[0], PALER[1], pale) * rise(1.1, 0.6, edge) * isAlone),
    certainty: likeness * rise(10, 28, contrast) * rise(0.6, 0.3, spreadOf(contrasts)),
  }
}

/** Marks all that a scratch has taken, as far as it differs from what is beside it. */
export function markScratch(mask: Uint8Array, scratch: Scratch, light: Float32Array, width: number) {
  // The thin ends of a scratch are hard to see.
  const line = [
    ...lengthen(scratch.line.toReversed()).toReversed(),
    ...lengthen(scratch.line).slice(scratch.line.length),
  ]
  for (const [index, [x, y]] of line.entries()) {
    const [before, after] = [line[Math.max(0, index - 2)], line[Math.min(line.length - 1, index + 2)]]
    const length = Math.hypot(after[0] - before[0], after[1] - before[1]) || 1
    const [right, below] = [(before[1] - after[1]) / length, (after[0] - before[0]) / length]
    for (let along = -1.5; along <= 1.5; along += 0.5) {
      const at = (aside: number) =>
        Math.round(y + below * aside - right * along) * width + Math.round(x + right * aside + below * along)
      for (const side of [-1, 1]) {
        const clean = light[at(side * (WIDE + 1))]
        const trace = Math.max(6, Math.abs(light[at(0)] - clean) * 0.3)
        let reach = 1
        while (reach < WIDE && Math.abs(light[at(side * reach)] - clean) > trace) reach++
        for (let aside = 0; aside <= reach + 0.5; aside += 0.5) mask[at(side * aside)] = 1
      }
    }
  }
}

const [END, MORE] = [6, 5]

/** A line that goes on a little beyond its last point. */
function lengthen(line: Point[]): Point[] {
  const last = line[line.length - 1]
  const [x, y] = line[Math.max(0, line.length - 1 - END)]
  const steps = Math.min(END, line.length - 1) || 1
  const more = Array.from(
    { length: MORE },
    (_, step): Point => [
      Math.round(last[0] + ((last[0] - x) / steps) * (step + 1)),
      Math.round(last[1] + ((last[1] - y) / steps) * (step + 1)),
    ],
  )
  return [...line, ...more]
}
