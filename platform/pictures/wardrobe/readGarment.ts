import { type Colour, collectGroups, distance, toColour, toHex } from '../../sight/colourGroups'
import type { Photo } from '../../sight/Seen'
import { findClothes } from '../guests/findClothes'
import { findHair } from '../heads/findHair'
import { findNeck } from '../heads/findNeck'
import { measureFace } from '../heads/measureFace'
import { lightnessOf, mix } from '../kit/colours'
import { differ } from './compareCloth'
import type { Garment } from './Garment'

/** So many small pieces lie side by side in a photo. */
const ACROSS = 121
const GROUPS = 4
/** What is another colour, and no fold, differs by this. */
const ALIKE = 36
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
  if (pattern) return { outfit: 'shirt', cloth: liftBlack(toHex(groups[main])), pattern }
  const jacket = readJacket(photo)
  return jacket
    ? { outfit: 'suit', cloth: liftBlack(toHex(jacket)) }
    : { outfit: 'knit', cloth: liftBlack(toHex(groups[main])) }
}

/** How far beside the neck an open jacket begins and what is below it ends, in lengths from the eyes to the chin. */
const [JACKET, SHIRT] = [0.75, 0.22]

/** Below that, the middle lies only in another light. */
const OTHER = 20

/** Whoever wears a jacket shows something else in the middle: the colour of the jacket, if it is one. */
function readJacket(photo: Photo): Colour | undefined {
  const { raster, seen } = photo
  const [face] = seen.faces
  if (!face) return undefined
  const { chin, length } = measureFace(face)
  const { x: middle } = findNeck(photo, face, findHair(photo, face))
  const cloth = findClothes(photo)
  const collect = (isIn: (aside: number) => boolean) => {
    const colours: Colour[] = []
    for (
      let y = chin[1] + 0.9 * length;
      y < Math.min(raster.height, chin[1] + 2.2 * length);
      y += length / 12
    )
      for (let aside = -1.5; aside < 1.5; aside += 0.08) {
        const x = Math.round(middle + aside * length)
        const pixel = Math.round(y) * raster.width + x
        if (isIn(aside) && x >= 0 && x < raster.width && cloth[pixel] > 0.9)
          colours.push(toColour(raster.data, pixel * 3))
      }
    return colours
  }
  const [sides, shirt] = [
    collect(aside => Math.abs(aside) > JACKET),
    collect(aside => Math.abs(aside) < SHIRT),
  ]
  if (sides.length < 30 || shirt.length < 12) return undefined
  const [[side], [front]] = [sides, shirt].map(colours => collectGroups(colours, 1))
  return differ(side, front) > OTHER ? side : undefined
}

/** In black as a photo has it, no fold would show. */
const liftBlack = (cloth: string) => (lightnessOf(cloth) < DARK ? mix(cloth, '#4c4c56', 0.45) : cloth)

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
