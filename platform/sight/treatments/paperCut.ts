import { channelsOf, lightnessOf } from '../../pictures/kit/colours'
import type { Raster } from '../../pictures/kit/Raster'
import { blurPlane } from '../plane/blurPlane'
import { type ColourPlanes, joinColours, readLight, splitColours } from '../plane/colourPlanes'
import { createGrain } from '../plane/createGrain'
import { softenPlane } from '../plane/drawContours'
import { smearPlane } from '../plane/findFlow'
import { flattenColours } from '../plane/flattenColours'
import { rise } from '../plane/rise'
import type { Face, Seen } from '../Seen'
import type { Treatment } from './Treatment'

/** From shadow to light. */
const PAPERS = ['#14213d', '#4a2c5e', '#b23a5a', '#ee7c56', '#f9c784', '#fff3dc']
const GROUND = ['#0f4c5c', '#17667a', '#2b8a9b', '#63b3ba', '#a9d9d6']
/** The tones at which the papers are cut. */
const CUTS = [0.2, 0.34, 0.47, 0.6, 0.76]

/** Layers of coloured paper, each cut along a tone and throwing its shadow on the one below. */
export const paperCut: Treatment = (photo, seen, palette) => {
  const { width, height } = photo
  const { figure } = seen
  const unit = Math.max(width, height) / 1024
  const papers = palette && palette.length > 3 ? sortByLight(palette) : PAPERS
  const tones = readTones(photo, seen, papers)
  const sheet = createSheet(width, height, GROUND[0])
  const around = blurPlane(figure, width, Math.round(60 * unit))
  const waves = createGrain(width, height, 60, 12)
  const hills = around.map((value, pixel) => value + (waves[pixel] - 0.5) * 0.16 * rise(0, 0.1, value))
  for (const [index, level] of [0.08, 0.2, 0.34, 0.5].entries()) {
    const mask = hills.map(value => rise(level - 0.006, level + 0.006, value))
    layPaper(sheet, mask, GROUND[index + 1], 9 * unit)
  }
  const outline = figure.map(value => rise(0.4, 0.6, value))
  layPaper(sheet, outline, papers[0], 10 * unit)
  // The ground shines into the edge of people: their own papers keep off it.
  const body = blurPlane(figure, width, Math.max(1, Math.round(2 * unit))).map(value =>
    rise(0.72, 0.88, value),
  )
  for (const [index, cut] of CUTS.entries()) {
    const mask = tones.map((value, pixel) => rise(cut - 0.014, cut + 0.014, value) * body[pixel])
    layPaper(sheet, mask, papers[Math.min(papers.length - 1, index + 1)], 3.2 * unit)
  }
  return joinColours(sheet.colours, width)
}

function sortByLight(palette: string[]): string[] {
  return palette.toSorted((a, b) => lightnessOf(a) - lightnessOf(b))
}

/** Tones calm enough for scissors; on faces what makes them recognisable stands out more. */
function readTones(photo: Raster, { faces, fine }: Seen, papers: string[]): Float32Array {
  const { width, height } = photo
  const unit = Math.max(width, height) / 1024
  const light = readLight(splitColours(photo))
  const grey: ColourPlanes = [light, light, light]
  const calm = softenPlane(flattenColours(grey, width, 6, 0.004, 2)[0], width, 2.6 * unit)
  const detail = softenPlane(flattenColours(grey, width, 2, 0.001)[0], width, 1.1 * unit)
  const side = faces.length ? faces.reduce((sum, { box }) => sum + box.width, 0) / faces.length : 120 * unit
  const around = blurPlane(detail, width, Math.max(3, Math.round(side / 9)))
  const tones = calm.map((value, pixel) => {
    const difference = detail[pixel] - around[pixel]
    const clear = around[pixel] + difference * (difference < 0 ? 2.1 : 0.7)
    return value + (clear - value) * rise(0.45, 0.62, fine[pixel])
  })
  for (const face of faces) spreadTones(tones, width, face, fine, papers)
  return softenPlane(tones, width, Math.max(0.6, Math.min(1.6 * unit, side / 130)))
}

const LEAST_RANGE = 0.42

/**
 * A face in even light would be one sheet of paper: its own tones are drawn apart, around the paper that is as
 * light as the skin.
 */
function spreadTones(
  tones: Float32Array,
  width: number,
  { box }: Face,
  fine: Float32Array,
  papers: string[],
) {
  const height = tones.length / width
  const own: number[] = []
  for (let y = Math.max(0, Math.round(box.y)); y < Math.min(height, box.y + box.height); y += 3) {
    for (let x = Math.max(0, Math.round(box.x)); x < Math.min(width, box.x + box.width); x += 3) {
      if (fine[y * width + x] > 0.5) own.push(tones[y * width + x])
    }
  }
  own.sort((a, b) => a - b)
  const at = (share: number) => own[Math.floor(own.length * share)] ?? 0.5
  const stretch = Math.min(2.4, Math.max(1, LEAST_RANGE / Math.max(0.05, at(0.95) - at(0.08))))
  const middle = at(0.6)
  const distances = papers.map(colour => Math.abs(lightnessOf(colour) / 255 - middle))
  const paper = distances.indexOf(Math.min(...distances))
  const [from, to] = [CUTS[paper - 1] ?? 0.08, CUTS[paper] ?? 0.92]
  const shift = (from + to) / 2 - middle
  const [x0, y0] = [box.x + box.width / 2, box.y + box.height * 0.45]
  for (let y = Math.max(0, Math.floor(y0 - box.height)); y < Math.min(height, y0 + box.height); y++) {
    for (let x = Math.max(0, Math.floor(x0 - box.width)); x < Math.min(width, x0 + box.width); x++) {
      const pixel = y * width + x
      const distance = Math.hypot((x - x0) / box.width, (y - y0) / box.height)
      const share = rise(0.42, 0.6, fine[pixel]) * rise(0.8, 0.55, distance)
      tones[pixel] += ((tones[pixel] - middle) * (stretch - 1) + shift) * share
    }
  }
}

type Sheet = { colours: ColourPlanes; fibres: Float32Array; width: number }

function createSheet(width: number, height: number, colour: string): Sheet {
  const count = width * height
  const lie = { across: new Float32Array(count).fill(0.8), down: new Float32Array(count).fill(0.6) }
  return {
    colours: channelsOf(colour).map(value => new Float32Array(count).fill(value / 255)) as ColourPlanes,
    fibres: smearPlane(createGrain(width, height, 0, 9), lie, width, 4),
    width,
  }
}

/** Lays a sheet on the others; `height` is how far it stands off them. */
function layPaper({ colours, fibres, width }: Sheet, mask: Float32Array, colour: string, height: number) {
  const shadow = blurPlane(mask, width, Math.max(1, Math.round(height * 1.1)))
  const [aside, above] = [Math.round(height * 0.4), Math.round(height * 0.8)]
  const channels = channelsOf(colour).map(value => value / 255)
  for (let pixel = 0; pixel < mask.length; pixel++) {
    const x = pixel % width
    const from = Math.max(0, pixel - Math.min(x, aside) - above * width)
    const cover = mask[pixel]
    const shade = 1 - 0.5 * shadow[from] * (1 - cover)
    const edge = (mask[pixel + width + 1] ?? cover) - (mask[pixel - width - 1] ?? cover)
    const surface = 1 + (fibres[pixel] - 0.5) * 0.16 + edge * 0.13
    for (let channel = 0; channel < 3; channel++) {
      const below = colours[channel][pixel] * shade * (1 - cover)
      colours[channel][pixel] = below + channels[channel] * surface * cover
    }
  }
}
