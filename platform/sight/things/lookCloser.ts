import type { Raster } from '../../pictures/kit/Raster'
import { type Colour, listColours } from '../colourGroups'
import { fillHoles, listPieces } from '../pieces'
import { blurPlane } from '../plane/blurPlane'
import { resizePlane, type Size } from '../plane/resizePlane'
import { rise } from '../plane/rise'
import { compareNearby } from './compareNearby'
import { cutAlongEdges } from './cutAlongEdges'
import { measureEdge } from './leaveGaps'
import { shrinkPhoto } from './shrinkPhoto'

/**
 * How far the coarse outline, the guess and the colours are trusted. `leak` is how much of the ground a coarse outline
 * may have taken along.
 */
type Manner = { habit: number; guess: number; colour: number; leak: number }

const MANNERS = {
  animal: { habit: 0.12, guess: 0.5, colour: 0.4, leak: 0.4 },
  /** Beside somebody alone the net sees ghosts, in a group it misses parts. */
  person: { habit: 0.12, guess: 0.5, colour: 0.4, leak: 0.9 },
  group: { habit: 0.12, guess: 0.5, colour: 0.4, leak: 0.4 },
  /** One looks through between legs and spokes. */
  airy: { habit: 0.3, guess: 0.3, colour: 0.6, leak: 0.7 },
  /** Of a bicycle only the rough shape is guessed. */
  wheels: { habit: 0.4, guess: 0.1, colour: 0.6, leak: 0.7 },
  solid: { habit: 0.3, guess: 0.2, colour: 0.4, leak: 0.5 },
} satisfies Record<string, Manner>

const LONG_SIDE = 400
const ROUNDS = 3
/** Of the width: how far colours count as nearby, and how softly the coarse outline counts. */
const REACH = 0.05
const SOFT = 0.02
const MOST = 3

/**
 * Goes over a coarse outline once more. The colours nearby tell more than those of the whole photo: thin legs and beaks
 * come back, and what one sees between them goes.
 */
export async function lookCloser(
  photo: Raster,
  coarse: Size,
  figure: Float32Array,
  guess: Float32Array,
  kind: keyof typeof MANNERS,
): Promise<{ small: Raster; figure: Float32Array }> {
  const manner = MANNERS[kind]
  const small = await shrinkPhoto(photo, LONG_SIDE)
  const { width } = small
  const colours = listColours(small)
  const before = resizePlane(figure, coarse, small)
  const likely = resizePlane(guess, coarse, small)
  const leanings = blurPlane(before, width, Math.round(width * SOFT)).map((value, pixel) => {
    if (likely[pixel] < 0.02) return OUTSIDE
    // A gap may have been taken along: there the outline says little.
    const trust = value > 0.5 ? rise(0.4, 0.8, likely[pixel]) : 1
    return manner.habit * trust * lean(value) + manner.guess * lean(likely[pixel])
  })
  const leastSure = kind === 'wheels' ? 1 : 0.3
  const compare = compareNearby(colours, width, width * REACH, manner.leak)
  const cut = cutAlongEdges(colours, width)
  let mask = before
  let found = likely
  for (let round = 0; round < ROUNDS; round++) {
    found = compare(
      mask.map((value, pixel) =>
        value > 0.5 ? leastSure + (1 - leastSure) * rise(0.45, 0.85, likely[pixel]) : 0,
      ),
      mask.map((value, pixel) => (value > 0.5 ? 0 : rise(0.55, 0.2, likely[pixel]))),
    )
    mask = cut(
      leanings.map((value, pixel) => value + manner.colour * Math.min(MOST, Math.max(-MOST, found[pixel]))),
    )
  }
  const isOpenwork = kind === 'airy' || kind === 'wheels'
  const kept = dropScraps(mask, before, width, isOpenwork ? LEAST_PIECE.thin : LEAST_PIECE.solid)
  // Whatever has the colours of its ground all over is told from it by the coarse outline alone.
  if (measure(kept) < measure(before) * LEAST_LEFT) return { small, figure: fillHoles(before, width) }
  if (isOpenwork) return { small, figure: kept }
  return {
    small,
    figure: closeHoles(kept, colours, width, pixel => likely[pixel] > 0.4 && found[pixel] > LIKE_GROUND),
  }
}

/** Holes in a figure belong to it, unless what shows there is the ground, and sharply. */
function closeHoles(
  figure: Float32Array,
  colours: Colour[],
  width: number,
  isOwn: (pixel: number) => boolean,
) {
  const whole = fillHoles(figure, width)
  const result = figure.slice()
  for (const hole of listPieces(width, figure.length, pixel => figure[pixel] < 0.5 && whole[pixel] > 0.5)) {
    const gap = new Uint8Array(hole.length > LEAST_HOLE * figure.length ? figure.length : 0)
    for (const pixel of hole) gap[pixel] = 1
    const isGap =
      gap.length &&
      hole.filter(isOwn).length < hole.length / 2 &&
      measureEdge(gap, whole, colours, width) > LEAST_EDGE
    if (!isGap) for (const pixel of hole) result[pixel] = 1
  }
  return result
}

const LIKE_GROUND = -2.5
/** Of the photo: smaller holes are reflections and eyes. */
const LEAST_HOLE = 0.0008
const LEAST_EDGE = 60
const OUTSIDE = -9
const LEAST_LEFT = 0.35

const measure = (mask: Float32Array) => mask.reduce((sum, value) => sum + value, 0)

function lean(value: number): number {
  const share = Math.min(0.95, Math.max(0.05, value))
  return Math.log(share / (1 - share))
}

/** Thin parts belong to a figure as long as they touch it; scraps around it do not. */
function dropScraps(mask: Float32Array, before: Float32Array, width: number, share: number): Float32Array {
  const isIn = (pixel: number) => mask[pixel] > 0.5
  const touches = (pixel: number) =>
    isIn(pixel) || ((isIn(pixel - 1) || isIn(pixel + 1)) && (isIn(pixel - width) || isIn(pixel + width)))
  const pieces = listPieces(width, mask.length, touches)
  const least = Math.max(...pieces.map(piece => piece.length)) * share
  const result = new Float32Array(mask.length)
  for (const piece of pieces) {
    if (piece.length < least || !piece.some(pixel => before[pixel] > 0.5)) continue
    for (const pixel of piece) result[pixel] = mask[pixel]
  }
  return result
}

/** Of the largest piece: handlebars may hang in the air, since dark tubes get lost before a dark wall. */
const LEAST_PIECE = { thin: 0.015, solid: 0.12 }
