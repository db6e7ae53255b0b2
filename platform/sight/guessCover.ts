import type { Raster } from '../pictures/kit/Raster'
import { findShades, measureHue, measureUnrest, type Shade } from './findShades'
import { blurPlane } from './plane/blurPlane'
import { rise } from './plane/rise'
import { CERTAIN, type Guess } from './solveMatte'

type Sides = {
  /** What is somebody for certain, and what certainly isn't: 1 there. */
  inside: Float32Array
  outside: Float32Array
  /** How likely each place is somebody before one looks at its colour. */
  likely: Float32Array
  /** Where there may be hair: 1 there. Clothes and skin have odd colours along their edges, from the sun or a lens. */
  loose: Float32Array
  /** The colour of somebody's skin. */
  skin: number[]
}

/** How far the shades of both sides are looked for, and how large places are that share them, in reaches of hair. */
const [AROUND, TILE] = [2.5, 0.75]
/** How much a sure guess counts beside what its neighbours say. */
const STRENGTH = 0.02
/** How far a guess may be wrong that is sure by half, squared. */
const DOUBT = 0.02
/** Nothing is as likely as this, or as unlikely as the rest. */
const MOST_LIKELY = 0.985
/** How often something has a colour that nothing nearby has, and how seldom that is a hair. */
const [ODD, STRAY] = [1e-4, 0.03]
/** How seldom a plain wall has such a colour. */
const PLAIN = 0.06
/** How much a plain wall varies, and how much leaves and streets do, 0 to 255: they have more colours than one sees. */
const UNREST = [6, 30] as const
/** How far shades of hair are from those of a wall that one can tell them from, 0 to 255, and how plain that is. */
const [UNLIKE, CALM, RARE] = [[35, 65] as const, [25, 18] as const, 0.03]
/** How light a wall is at least and for certain, as shadows within hair are dark: the length of its colour. */
const LIGHT = [60, 110] as const
/** How far a wall's hue is from skin, at least and for certain: otherwise hands and arms would go with it. */
const BARE = [0.15, 0.17] as const
/** Grains in photos, squared. */
const NOISE = 40
/** Mixtures are rarer than what is one or the other. */
const MIXED = 4.4

/**
 * Guesses for each place near an outline how much of it is somebody, by the shades on both sides of it nearby. The more
 * ways there are to explain its colour, the less `sure` is the guess.
 */
export function guessCover(
  raster: Raster,
  sides: Sides,
  reach: number,
): Guess & { sure: Float32Array; apart: Float32Array } {
  const { width, height } = raster
  const { inside, outside, likely, skin } = sides
  const cover = Float32Array.from(inside)
  const trust = new Float32Array(inside.length).fill(CERTAIN)
  const sure = new Float32Array(inside.length).fill(1)
  const apart = new Float32Array(inside.length)
  const side = Math.max(8, Math.round(reach * TILE))
  for (let top = 0; top < height; top += side) {
    for (let left = 0; left < width; left += side) {
      const places: number[] = []
      for (let y = top; y < Math.min(height, top + side); y++)
        for (let x = left; x < Math.min(width, left + side); x++)
          if (!inside[y * width + x] && !outside[y * width + x]) places.push(y * width + x)
      if (!places.length) continue
      const middle = { x: left + side / 2, y: top + side / 2 }
      const [own, wall] = [inside, outside].map(marked => findShades(raster, marked, middle, reach * AROUND))
      const guess = own.length && wall.length ? compareShades(raster, sides, { own, wall }) : undefined
      const contrast = tellApart(own, wall, skin)
      for (const pixel of places) {
        const [share, doubt] = guess?.(pixel) ?? [likely[pixel], 1]
        apart[pixel] = contrast
        cover[pixel] = share
        sure[pixel] = DOUBT / (DOUBT + doubt)
        trust[pixel] = sure[pixel] * STRENGTH
      }
    }
  }
  return { cover, trust, sure, apart: blurPlane(apart, width, side) }
}

/** How sure one can tell somebody from a plain wall by the colours alone: 1 where no shade of theirs is like it. */
function tellApart(own: Shade[], wall: Shade[], skin: number[]): number {
  let unlike = 0
  for (const front of own) {
    const away = wall.map(back =>
      back.share < RARE
        ? Infinity
        : Math.hypot(...front.colour.map((value, channel) => value - back.colour[channel])),
    )
    unlike += front.share * rise(...UNLIKE, Math.min(...away))
  }
  if (!wall.length) return 0
  const foreign = wall.reduce(
    (sum, { colour, share }) =>
      sum + share * rise(...LIGHT, Math.hypot(...colour)) * rise(...BARE, measureHue(colour, skin)),
    0,
  )
  return rise(0.65, 0.85, unlike) * rise(...CALM, measureUnrest(wall)) * foreign
}

/** Gives how much of a pixel is somebody, as the mean of all ways to mix its colour, and how far those differ, squared. */
function compareShades(
  { data }: Raster,
  { likely, loose }: Sides,
  { own, wall }: { own: Shade[]; wall: Shade[] },
) {
  const pairs = mixShades(own, wall)
  const unseen = ODD * (PLAIN + (1 - PLAIN) * rise(...UNREST, measureUnrest(wall)))
  return (pixel: number): [share: number, doubt: number] => {
    const [red, green, blue] = [data[pixel * 3], data[pixel * 3 + 1], data[pixel * 3 + 2]]
    const front = Math.min(MOST_LIKELY, Math.max(1 - MOST_LIKELY, likely[pixel]))
    const odd = front * ODD * (1 + (STRAY - 1) * loose[pixel])
    let [sum, mean, square] = [odd + (1 - front) * (ODD + (unseen - ODD) * loose[pixel]), odd, odd]
    for (const { from, way, apart, weight, spread } of pairs) {
      const [r, g, b] = [red - from[0], green - from[1], blue - from[2]]
      const share = Math.min(1, Math.max(0, (r * way[0] + g * way[1] + b * way[2]) / apart))
      const away = (r - share * way[0]) ** 2 + (g - share * way[1]) ** 2 + (b - share * way[2]) ** 2
      const vary = spread[0] + (spread[1] - spread[0]) * share
      const unlike = away / vary / 2 + MIXED * share * (1 - share)
      if (unlike > 15) continue
      const chance =
        (weight * (front * share + (1 - front) * (1 - share)) * Math.exp(-unlike)) / (vary * Math.sqrt(vary))
      sum += chance
      mean += chance * share
      square += chance * share * share
    }
    return [mean / sum, Math.max(0, square / sum - (mean / sum) ** 2)]
  }
}

/** All pairs of one shade in front and one behind, with the way from the latter to the former. */
function mixShades(front: Shade[], back: Shade[]) {
  return front.flatMap(own =>
    back.map(wall => {
      const way = own.colour.map((value, channel) => value - wall.colour[channel])
      return {
        from: wall.colour,
        way,
        apart: Math.max(1, way[0] ** 2 + way[1] ** 2 + way[2] ** 2),
        weight: own.share * wall.share,
        spread: [wall.spread + NOISE, own.spread + NOISE],
      }
    }),
  )
}
