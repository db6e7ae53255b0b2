import { blurPlane } from './blurPlane'
import { type ColourPlanes, readLight } from './colourPlanes'
import type { SkinTones } from './findSkinTones'

/** How much each place belongs to each flat shape, and the colour that this has: of skin, how light it is. */
export type Shapes = { shares: Float32Array[]; colours: number[][]; tones: number[] }

type Ways = {
  /** Only these places count. */
  inside: Float32Array
  /** How many colours there are at most, besides those of skin. */
  count: number
  /** How long the curves are in which shapes end, and how small the smallest of them are, in pixels. */
  curve: number
  least: number
}

/** How many places tell of all colours, and how often each colour is moved to the middle of its own. */
const [SAMPLES, ROUNDS] = [2400, 7]
/** Nearer colours are one. */
const ALIKE = 0.05
/** Where in the order of its tones a face has the one that most of it gets, and others that may stand beside it. */
const [MAIN, OTHERS] = [0.6, [0.2, 0.95]]
/** How many times as light as the next one a tone is at least: more of them would be patches on the skin. */
const APART = 1.2
/** How far light is evened out on skin, in lengths of the curves, and how much larger than others its shapes are. */
const [EVEN, LARGE] = [2, 5]
/** Further differences count as one. */
const MOST_FAR = 0.09
/** How much a place resists a shape of another colour, against the length of its border. */
const FIRM = 7

/** Paints people with few colours, in shapes that end in long curves, and none of them tiny. */
export function cutShapes(
  colours: ColourPlanes,
  { skin, lit }: Pick<SkinTones, 'skin' | 'lit'>,
  width: number,
  { inside, count, curve, least }: Ways,
): Shapes {
  const seen = spreadTones(colours)
  const bare = skin.map((value, pixel) => (value > 0.5 ? inside[pixel] : 0))
  const face = evenOut(seen[0], bare, width, curve * EVEN)
  const tones = chooseTones(face, lit, bare)
  const inks = chooseInks(
    seen,
    inside.map((value, pixel) => value - bare[pixel]),
    count,
  )
  const away = [
    ...tones.map(tone =>
      face.map((value, pixel) =>
        bare[pixel] ? Math.min(MOST_FAR, (value - Math.sqrt(lit[pixel] * tone)) ** 2 * 1.6) : MOST_FAR,
      ),
    ),
    ...inks.map(ink =>
      seen[0].map((_, pixel) => (bare[pixel] ? MOST_FAR : Math.min(MOST_FAR, measure(seen, pixel, ink)))),
    ),
  ]
  let labels = chooseLabels(away.map(plane => blurPlane(plane, width, 1).map(value => -value)))
  const shareOf = (label: number, radius: number) => {
    const own = new Float32Array(labels.length)
    for (let pixel = 0; pixel < own.length; pixel++) if (labels[pixel] === label) own[pixel] = 1
    return blurPlane(own, width, radius)
  }
  for (const radius of [curve, Math.max(1, curve - 1)]) {
    // A border gets shorter wherever what it parts doesn't differ by much.
    const wishes = away.map((plane, label) => {
      const wish = shareOf(label, radius)
      for (let pixel = 0; pixel < wish.length; pixel++) wish[pixel] -= plane[pixel] * FIRM
      return wish
    })
    labels = dropIslands(chooseLabels(wishes), width, label => least * (label < tones.length ? LARGE : 1))
  }
  return {
    shares: away.map((_, label) => shareOf(label, 1)),
    tones,
    colours: inks.map((_, index) => meanColour(colours, labels, inside, index + tones.length)),
  }
}

/** The same plane without the small changes that it has within a shape. */
function evenOut(plane: Float32Array, shape: Float32Array, width: number, radius: number): Float32Array {
  const [sums, shares] = [plane.map((value, pixel) => value * shape[pixel]), shape].map(values =>
    blurPlane(values, width, radius),
  )
  return plane.map((value, pixel) => (shape[pixel] ? sums[pixel] / shares[pixel] : value))
}

/** Differences in the dark count as much as those in the light: black hair has strands too. */
function spreadTones(colours: ColourPlanes): ColourPlanes {
  const light = readLight(colours)
  const [red, , blue] = colours
  const lift = light.map(value => Math.sqrt(Math.max(0.0001, value)))
  return [
    lift,
    lift.map((value, pixel) => ((red[pixel] - light[pixel]) / value) * 0.9),
    lift.map((value, pixel) => ((blue[pixel] - light[pixel]) / value) * 0.5),
  ]
}

const measure = ([first, second, third]: ColourPlanes, pixel: number, ink: number[]) =>
  (first[pixel] - ink[0]) ** 2 + (second[pixel] - ink[1]) ** 2 + (third[pixel] - ink[2]) ** 2

/** How light the parts of a face are that a painter tells apart, as shares of its lit side. */
function chooseTones(light: Float32Array, lit: Float32Array, bare: Float32Array): number[] {
  const all: number[] = []
  for (let pixel = 0; pixel < bare.length; pixel += 3)
    if (bare[pixel]) all.push(light[pixel] ** 2 / Math.max(0.02, lit[pixel]))
  if (!all.length) return []
  all.sort((a, b) => a - b)
  const at = (share: number) => all[Math.floor(all.length * share)]
  const tones = [at(MAIN)]
  for (const share of OTHERS) {
    const tone = at(share)
    if (tones.every(other => Math.max(tone / other, other / tone) > APART)) tones.push(tone)
  }
  return tones
}

/** The colours that say most of it. */
function chooseInks(seen: ColourPlanes, inside: Float32Array, count: number): number[][] {
  const places: number[] = []
  const step = Math.max(1, Math.floor(inside.length / SAMPLES / 4))
  for (let pixel = 0; pixel < inside.length; pixel += step) if (inside[pixel] > 0.9) places.push(pixel)
  if (!places.length) return [[0.5, 0, 0]]
  const colourAt = (pixel: number) => seen.map(plane => plane[pixel])
  const nearest = (pixel: number, inks: number[][]) =>
    inks.reduce(
      (best, ink, index) => {
        const far = measure(seen, pixel, ink)
        return far < best.far ? { far, index } : best
      },
      { far: Number.POSITIVE_INFINITY, index: 0 },
    )
  let inks = [colourAt(places[places.length >> 1])]
  while (inks.length < count) {
    // The worst served place of many, but not a single odd one.
    const far = places.map(pixel => ({ pixel, far: nearest(pixel, inks).far })).sort((a, b) => b.far - a.far)
    const next = far[Math.floor(far.length * 0.02)]
    if (next.far < ALIKE ** 2) break
    inks.push(colourAt(next.pixel))
    for (let round = 0; round < ROUNDS; round++) {
      const sums = inks.map(() => [0, 0, 0, 0])
      for (const pixel of places) {
        const sum = sums[nearest(pixel, inks).index]
        for (const [channel, plane] of seen.entries()) sum[channel] += plane[pixel]
        sum[3]++
      }
      inks = inks.map((ink, index) =>
        sums[index][3] ? sums[index].slice(0, 3).map(value => value / sums[index][3]) : ink,
      )
    }
  }
  return inks
}

function chooseLabels(shares: Float32Array[]): Uint8Array {
  const labels = new Uint8Array(shares[0].length)
  const best = shares[0].slice()
  for (const [label, share] of shares.entries())
    for (let pixel = 0; pixel < best.length; pixel++)
      if (share[pixel] > best[pixel]) {
        best[pixel] = share[pixel]
        labels[pixel] = label
      }
  return labels
}

/** What is too small goes to whatever lies around it. */
function dropIslands(labels: Uint8Array, width: number, least: (label: number) => number): Uint8Array {
  const result = labels.slice()
  const isSeen = new Uint8Array(labels.length)
  const group = new Int32Array(labels.length)
  for (let start = 0; start < labels.length; start++) {
    if (isSeen[start]) continue
    const own = labels[start]
    const around = new Uint32Array(32)
    let count = 1
    group[0] = start
    isSeen[start] = 1
    for (let at = 0; at < count; at++) {
      const pixel = group[at]
      for (const next of [pixel - 1, pixel + 1, pixel - width, pixel + width]) {
        if (next < 0 || next >= labels.length) continue
        if (labels[next] !== own) around[result[next]]++
        else if (!isSeen[next]) {
          isSeen[next] = 1
          group[count++] = next
        }
      }
    }
    if (count >= least(own)) continue
    const other = around.indexOf(Math.max(...around))
    for (let at = 0; at < count; at++) result[group[at]] = other
  }
  return result
}

function meanColour(
  colours: ColourPlanes,
  labels: Uint8Array,
  inside: Float32Array,
  label: number,
): number[] {
  const sums = [0, 0, 0]
  let count = 0.001
  for (let pixel = 0; pixel < labels.length; pixel++) {
    if (labels[pixel] !== label || inside[pixel] < 0.9) continue
    count++
    for (const [channel, plane] of colours.entries()) sums[channel] += plane[pixel]
  }
  return sums.map(sum => sum / count)
}
