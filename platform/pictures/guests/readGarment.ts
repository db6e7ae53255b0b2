import { type Colour, collectGroups, distance, toColour, toHex } from '../../sight/colourGroups'
import type { Photo } from '../../sight/Seen'
import { lightnessOf, mix } from '../kit/colours'
import type { Garment } from '../wardrobe/Garment'
import { findClothes } from './findClothes'

/** So many small pieces lie side by side in a photo. */
const ACROSS = 121
const GROUPS = 4
/** Folds are lighter and darker: what is another colour differs by this, and light counts little. */
const ALIKE = 36
const [LIGHT, HUE] = [0.35, 145]
const DARK = 45
/** The second colour of a pattern covers at least so much of it. */
const LEAST_SECOND = 0.24
/** How often the colour changes on the way over a hundred pieces: less is a jacket over a shirt. */
const LEAST_CHANGES = 9

/** What to sew from the photo of a garment, whether somebody wears it or not. */
export function readGarment(photo: Photo): Garment | undefined {
  const pieces = readPieces(photo)
  const colours = pieces.flat().filter(colour => colour !== undefined)
  const groups = collectGroups(colours, GROUPS)
  if (!groups.length) return undefined
  const belong = (colour: Colour) =>
    groups.reduce(
      (best, group, index) => (distance(colour, group) < distance(colour, groups[best]) ? index : best),
      0,
    )
  const shares = groups.map(
    (_, index) => colours.filter(colour => belong(colour) === index).length / colours.length,
  )
  const main = shares.indexOf(Math.max(...shares))
  // The hue of black is chance.
  const least = groups[main][0] < DARK ? ALIKE * 2 : ALIKE
  const isSecond = (index: number) => differ(groups[index], groups[main]) > least
  const second = shares.reduce((sum, share, index) => sum + (isSecond(index) ? share : 0), 0)
  const kinds = pieces.map(row => row.map(colour => colour && isSecond(belong(colour))))
  const pattern = second > LEAST_SECOND ? findPattern(kinds) : undefined
  return { outfit: 'knit', cloth: liftBlack(toHex(groups[main])), ...(pattern ? { pattern } : {}) }
}

/** In black as a photo has it, no fold would show. */
const liftBlack = (cloth: string) => (lightnessOf(cloth) < DARK ? mix(cloth, '#4c4c56', 0.45) : cloth)

/** How unlike two colours are as cloth, whatever light falls on them. */
export function differ(a: Colour, b: Colour): number {
  // In shade a colour is weaker, too.
  const hue = (axis: 1 | 2) => (a[axis] / (a[0] + 55) - b[axis] / (b[0] + 55)) * HUE
  return Math.hypot((a[0] - b[0]) * LIGHT, hue(1), hue(2))
}

function readPieces(photo: Photo): (Colour | undefined)[][] {
  const { width, height, data } = photo.raster
  const cloth = photo.seen.faces.length ? findClothes(photo) : photo.seen.figure
  const step = width / ACROSS
  return Array.from({ length: Math.floor(height / step) }, (_, row) =>
    Array.from({ length: ACROSS }, (_, column) => {
      const pixel = Math.floor((row + 0.5) * step) * width + Math.floor((column + 0.5) * step)
      return cloth[pixel] > 0.9 ? toColour(data, pixel * 3) : undefined
    }),
  )
}

/** Stripes change in one direction, checks in both. */
function findPattern(kinds: (boolean | undefined)[][]): 'checks' | 'stripes' | undefined {
  const columns = kinds[0].map((_, column) => kinds.map(row => row[column]))
  const [across, down] = [countChanges(kinds), countChanges(columns)]
  if (Math.min(across, down) > LEAST_CHANGES) return 'checks'
  return Math.max(across, down) > LEAST_CHANGES ? 'stripes' : undefined
}

function countChanges(lines: (boolean | undefined)[][]): number {
  let [changes, steps] = [0, 1]
  for (const line of lines)
    for (let at = 1; at < line.length; at++) {
      if (line[at] === undefined || line[at - 1] === undefined) continue
      steps++
      if (line[at] !== line[at - 1]) changes++
    }
  return (changes / steps) * 100
}
