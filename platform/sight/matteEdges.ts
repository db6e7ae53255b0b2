import { channelsOf } from '../pictures/kit/colours'
import { findGaps } from './findGaps'
import { freeColours } from './freeColours'
import { guessCover } from './guessCover'
import { mapHair } from './mapHair'
import { flood, listPieces } from './pieces'
import { blurPlane } from './plane/blurPlane'
import { rise } from './plane/rise'
import type { Photo } from './Seen'
import { solveMatte } from './solveMatte'

/** How far hair may reach out of an outline or gaps into it, and other edges, in heights of the face. */
const [HAIR, EDGE] = [0.16, 0.03]

/** How wide holes are that close again, in heights of the face. Curls may leave larger ones. */
const HOLE = 0.08
/** The same where nothing tells whether one sees a wall there: somebody holds something. */
const HELD = 0.16
/** How much an outline goes to and fro where somebody's curls hang over their shoulders: no cloth does. */
const FRAYED = [0.07, 0.13] as const
/** Over so much an outline is smooth where nothing tells hair from wall, in heights of the face. */
const CALM = 0.012
/** Before a plain wall less of somebody is their shadow on it, and more is hair in its light. */
const [SHADE, SHINE] = [0.2, 0.86]
/** A smaller piece of somebody is none, in parts of the largest. */
const LEAST_PIECE = 0.01
/** Fainter hair doesn't hold any other. */
const LEAST_HAIR = 0.15

/**
 * Finds out how much of each place along an outline is somebody and how much the wall behind them, by the colours on
 * both sides of it. The wall's share of the colours goes.
 */
export function matteEdges(photo: Photo): Photo {
  const { raster } = photo
  const { width } = raster
  const [face] = photo.seen.faces
  if (!face || photo.seen.isCut) return photo
  const gaps = findGaps(photo)
  const seen = { ...photo.seen, figure: photo.seen.figure.map((value, pixel) => value * (1 - gaps[pixel])) }
  const tall = face.box.height
  const reach = Math.max(2, Math.round((tall * HAIR) / 2))
  const calm = Math.max(2, Math.round(tall * CALM))
  const sides = surroundEdges({ raster, seen }, reach, Math.max(1, Math.round((tall * EDGE) / 2)))
  const guess = guessCover(raster, sides, reach)
  const figure = solveMatte(raster, guess)
  // Between curls one sees the wall: there the colours tell each lock from it.
  const amid = blurPlane(gaps, width, reach >> 1)
  const apart = guess.apart.map((value, pixel) =>
    Math.max(rise(0.35, 0.65, value) * sides.loose[pixel], rise(0.02, 0.12, amid[pixel])),
  )
  const isGap = (pixel: number) =>
    Math.max(sides.loose[pixel] * guess.sure[pixel], apart[pixel], gaps[pixel]) > 0.7
  closeHoles(figure, seen.figure, width, { most: (tall * HOLE) ** 2, isGap })
  const whole = Float32Array.from(seen.figure)
  const solid = new Float32Array(whole.length).fill(1)
  closeHoles(whole, solid, width, { most: (tall * HELD) ** 2, isGap })
  for (const [pixel, share] of apart.entries())
    if (share) figure[pixel] += (rise(SHADE, SHINE, figure[pixel]) - figure[pixel]) * share
  const clean = freeColours(raster, figure)
  settleHaze(figure, whole, width, { calm, apart, sure: blurPlane(guess.sure, width, calm * 2) })
  dropCrumbs(figure, sides.inside, width)
  return { raster: clean, seen: { ...seen, figure, isCut: true } }
}

/** What is certainly somebody and what certainly isn't, and how likely it is in between. */
function surroundEdges({ raster, seen }: Photo, reach: number, near: number) {
  const { width, figure } = seen
  const wide = blurPlane(figure, width, reach)
  const tight = blurPlane(figure, width, near)
  const frayed = blurPlane(
    figure.map((value, pixel) => Math.abs(value - tight[pixel])),
    width,
    reach,
  )
  const hair = mapHair(raster, seen).map((value, pixel) => Math.max(value, rise(...FRAYED, frayed[pixel])))
  const [inside, outside, likely, loose] = [0, 1, 2, 3].map(() => new Float32Array(figure.length))
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const around = tight[pixel] + (wide[pixel] - tight[pixel]) * hair[pixel]
    inside[pixel] = around > 0.98 ? 1 : 0
    outside[pixel] = around < 0.01 ? 1 : 0
    const own = figure[pixel] * 0.6 + tight[pixel] * 0.4
    // Further in a wall may still show through hair; beyond the outline there are few of them.
    loose[pixel] = rise(0, 0.4, hair[pixel])
    likely[pixel] = own + (around * (0.06 + 0.94 * own) - own) * loose[pixel]
  }
  return { inside, outside, likely, loose, skin: channelsOf(seen.faces[0].skin) }
}

type Holes = { most: number; isGap: (pixel: number) => boolean }

/** Small holes that no wall comes into from outside are skin or wool that only looks like it. */
function closeHoles(figure: Float32Array, before: Float32Array, width: number, { most, isGap }: Holes) {
  const isOpen = (pixel: number) => figure[pixel] < 0.6
  for (const hole of listPieces(width, figure.length, isOpen)) {
    if (hole.length > most || hole.filter(isGap).length > hole.length / 2) continue
    for (const pixel of hole) figure[pixel] = Math.max(figure[pixel], before[pixel])
  }
}

/**
 * What is half there all over a place is no hair: there the outline stays as it was `before`, only smoother. Where the
 * colours tell hair from the wall for sure, it is as loose as they say.
 */
function settleHaze(
  figure: Float32Array,
  before: Float32Array,
  width: number,
  { calm, apart, sure }: { calm: number; apart: Float32Array; sure: Float32Array },
) {
  const mean = blurPlane(figure, width, calm)
  const first = blurPlane(before, width, calm * 2)
  const wide = blurPlane(figure, width, calm * 4)
  const square = blurPlane(
    figure.map(value => value * value),
    width,
    calm,
  )
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const around = mean[pixel]
    const usual = first[pixel]
    if ((around < 0.002 && usual < 0.002) || (around > 0.998 && usual > 0.998)) continue
    const contrast = (square[pixel] - around * around) / Math.max(1e-4, around * (1 - around))
    const clear = Math.max(apart[pixel], rise(0.5, 0.8, sure[pixel]), rise(0.25, 0.65, contrast))
    const own = rise(0.04, 0.96, figure[pixel])
    // What has none of somebody's colours all around is the wall, whatever was seen.
    const firm = rise(0.35, 0.65, usual) * rise(0.1, 0.22, wide[pixel])
    figure[pixel] = firm + (own - firm) * clear
  }
}

/** What hangs together with nobody is no hair of theirs. */
function dropCrumbs(figure: Float32Array, inside: Float32Array, width: number) {
  const pieces = listPieces(width, inside.length, pixel => inside[pixel] > 0)
  const most = Math.max(...pieces.map(piece => piece.length))
  const starts = pieces.filter(piece => piece.length > most * LEAST_PIECE).flat()
  const kept = flood(starts, width, figure.length, pixel => figure[pixel] > LEAST_HAIR)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    if (!figure[pixel] || kept[pixel]) continue
    // One pixel more, so that soft edges stay.
    if (![-1, 1, -width, width].some(step => kept[pixel + step])) figure[pixel] = 0
  }
}
