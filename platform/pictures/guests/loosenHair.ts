import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo, Point } from '../../sight/Seen'
import { findHair } from '../heads/findHair'
import { findHat } from '../heads/findHat'
import { guessHair, SHORT } from '../heads/guessHair'
import { measureFace } from '../heads/measureFace'
import { createRandom, type Random } from '../kit/chance'

// All measures are in lengths from the eyes to the chin.

/** How finely an outline is followed, how far further in the hair lies that a strand grows from, and its colour. */
const [FINE, ROOT, TINT] = [0.012, 0.012, 0.06]
/** What is hair for certain, and how loose an outline is that needs no more strands. */
const [HAIR, LOOSE] = [0.6, 0.05]
/** Down of which one sees only that an edge isn't cut, and single hairs: how many there are, how long and how clear. */
const KINDS = [
  { share: 0.9, long: [0.05, 0.16], clear: [0.2, 0.5], away: [0.1, 0.4] },
  { share: 0.25, long: [0.2, 0.6], clear: [0.2, 0.45], away: [0.06, 0.2] },
] as const
/** Short hair is cut: its strands are so much shorter. */
const CUT = 0.45
/** Strands follow the shape of a head that is so much smoother than its outline. */
const SMOOTH = 0.1
/** Hair has fine lines: a hat, and hair out of focus, vary less than this, in parts of their light; and how much of it has. */
const [LINES, LEAST] = [0.016, 0.4]
/** Where a photo ends beside somebody, no hair grows along that line. */
const SIDE = 0.1
/** Half the width of a hair, in pixels. */
const THICK = 0.62

type Root = { at: Point; side: number; colour: number[] }

/**
 * Where smooth hair couldn't be told from the wall, its outline is a line as if cut with scissors. Nobody's hair lies
 * like that: some of it stands off.
 */
export function loosenHair(photo: Photo): Photo {
  const { raster, seen } = photo
  const [face] = seen.faces
  const { length } = measureFace(face)
  const random = createRandom(Math.round(length * 100))
  const { roots, isShort } = findRoots(photo, face, length)
  const shape = blurPlane(seen.figure, seen.width, Math.round(length * SMOOTH))
  const data = Uint8Array.from(raster.data)
  const figure = Float32Array.from(seen.figure)
  for (const root of roots)
    for (const kind of KINDS)
      if (random() < kind.share)
        drawStrand({ data, figure, shape, width: seen.width }, root, {
          long: between(kind.long, random) * length * (isShort ? CUT : 1),
          clear: between(kind.clear, random),
          away: between(kind.away, random),
        })
  return { raster: { ...raster, data }, seen: { ...seen, figure } }
}

const between = ([from, to]: readonly [number, number], random: Random) => from + (to - from) * random()

/** The places along an outline where there is smooth hair, and which way it lies: down, as it is combed. */
function findRoots(photo: Photo, face: Face, length: number) {
  const { raster, seen } = photo
  const { width, height, figure } = seen
  const hat = findHat(photo, face)
  const hair = findHair(photo, face, hat?.isDoubtful ? undefined : hat)
  const soft = blurPlane(figure, width, Math.max(2, Math.round(length * 0.02)))
  const mixed = blurPlane(
    figure.map(value => value * (1 - value)),
    width,
    Math.max(2, Math.round(length * 0.03)),
  )
  const light = Float32Array.from(figure, (_, pixel) => raster.data[pixel * 3 + 1])
  const even = blurPlane(light, width, 2)
  const lines = blurPlane(
    light.map((value, pixel) => Math.abs(value - even[pixel]) * rise(0.98, 1, soft[pixel])),
    width,
    Math.round(length * TINT),
  )
  const step = Math.max(2, Math.round(length * FINE))
  const side = Math.round(length * SIDE)
  const roots: Root[] = []
  let smooth = 0
  for (let y = step * 4; y < height - step * 4; y += step)
    for (let x = side; x < width - side; x += step) {
      const pixel = y * width + x
      if (soft[pixel] < 0.35 || soft[pixel] > 0.8 || mixed[pixel] > LOOSE) continue
      const out = findWayOut(soft, width, [x, y])
      if (!out) continue
      const inside = (far: number): Point => [x - out[0] * far * length, y - out[1] * far * length]
      const deep = inside(TINT)
      if (hair.at(...hair.place(...deep)) < HAIR) continue
      const root = Math.round(deep[1]) * width + Math.round(deep[0])
      if (lines[root] < LINES * (even[root] + 20)) {
        smooth++
        continue
      }
      const colour = Array.from(raster.data.subarray(root * 3, root * 3 + 3))
      roots.push({ at: inside(ROOT), side: out[0] > 0 ? 1 : -1, colour })
    }
  const isHair = roots.length > (roots.length + smooth) * LEAST
  return { roots: isHair ? roots : [], isShort: SHORT.includes(guessHair(hair, face)) }
}

/** Away from somebody, as straight as it goes. */
function findWayOut(shape: Float32Array, width: number, [x, y]: Point): Point | undefined {
  const pixel = Math.round(y) * width + Math.round(x)
  const across = shape[pixel - 2] - shape[pixel + 2]
  const down = shape[pixel - width * 2] - shape[pixel + width * 2]
  const steep = Math.hypot(across, down)
  return steep > 1e-3 ? [across / steep, down / steep] : undefined
}

type Strand = { long: number; clear: number; away: number }
type Layer = { data: Uint8Array; figure: Float32Array; shape: Float32Array; width: number }

/** One hair along the shape of a head, ever further from it and ever fainter. */
function drawStrand({ data, figure, shape, width }: Layer, { at, side, colour }: Root, strand: Strand) {
  const { long, clear, away } = strand
  const drawn = new Map<number, number>()
  let [x, y] = at
  for (let far = 0; far < long; far += 0.5) {
    const out = findWayOut(shape, width, [x, y])
    if (!out || x < 4 || x > width - 5) break
    x += (away * out[0] - out[1] * side) * 0.5
    y += (away * out[1] + out[0] * side) * 0.5
    const strength = clear * rise(1, 0.4, far / long)
    for (let row = Math.floor(y); row <= Math.floor(y) + 1; row++)
      for (let column = Math.floor(x); column <= Math.floor(x) + 1; column++) {
        if (column < 0 || column >= width || row < 0 || row * width >= figure.length) continue
        const cover = strength * rise(THICK + 0.5, THICK - 0.5, Math.hypot(x - column, y - row))
        const pixel = row * width + column
        if (cover > (drawn.get(pixel) ?? 0)) drawn.set(pixel, cover)
      }
  }
  for (const [pixel, cover] of drawn) {
    const share = cover * (1 - figure[pixel])
    figure[pixel] += share
    for (let channel = 0; channel < 3; channel++)
      data[pixel * 3 + channel] += (colour[channel] - data[pixel * 3 + channel]) * share
  }
}
