import { type Colour, collectGroups, toColour } from '../../sight/colourGroups'
import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { findHair } from '../heads/findHair'
import { findHat } from '../heads/findHat'
import { measureFace } from '../heads/measureFace'
import type { Raster } from '../kit/Raster'

// All lengths are in those from the eyes to the chin.

/** How far around a head the wall is looked at, and how deep it shows in hair. */
const [AROUND, DEEP] = [0.5, 0.3]
/** How far the colour of hair is taken from. */
const NEAR = 0.2
/** How much nearer to the wall's hue than to that of hair a colour must be, at least and for certain. */
const LIKE_WALL = [3, 14] as const
/** How far it may be from the wall's hue at most, and for certain. */
const AWAY = [32, 16] as const
/** Where a vivid wall was taken out of hair, too much of it may have gone: how much changed, and how strange the rest is. */
const [CHANGED, STRANGE] = [[10, 30] as const, [5, 15] as const]
/** Where a face is: how far up and down from the eyes, and how far its ears stand out beside it, up to which height. */
const FACE = { above: 0.85, below: 0.6, ears: 0.28, top: 0.35 }
/** How far from locks a gap between them may be, and how near to its colour skin is. */
const [GAP, BARE] = [0.1, 14]
/** The same wall may lie in the shade of the hair, but in no more light. */
const SHADES = [0.25, 1.15] as const
/** How much of the light above that of the hair stays: strands shine. */
const SHINE = 0.45

/** Between locks that are too fine to be cut out one still sees the old wall: there it gets the colour of the hair. */
export function dyeGaps(cut: Photo, { data: before }: Raster): Photo {
  const { raster, seen } = cut
  const { width, figure, faces } = seen
  const [face] = faces
  const { eyes, length } = measureFace(face)
  const hat = findHat(cut, face)
  const hair = findHair(cut, face, hat?.isDoubtful ? undefined : hat)
  const wide = blurPlane(figure, width, Math.round(length * AROUND))
  const near = blurPlane(figure, width, Math.round(length * DEEP))
  const [walls, locks]: Colour[][] = [[], []]
  const shares = new Float32Array(figure.length)
  const jaw = face.points.slice(0, 17).map(([x, y]) => hair.place(x, y)[0])
  const [left, right] = [Math.min(...jaw), Math.max(...jaw)]
  const isFace = (across: number, down: number) => {
    const aside = down > -FACE.top ? FACE.ears : 0
    return across > left - aside && across < right + aside && down > -FACE.above && down < FACE.below
  }
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    if (Math.abs(x - eyes[0]) > length * 2.2 || y > eyes[1] + length * 2.5) continue
    const [across, down] = hair.place(x, y)
    const own = figure[pixel] > 0.5 ? rise(0.4, 0.7, hair.at(across, down)) : 0
    if (!isFace(across, down)) shares[pixel] = own
    if ((x + y) % 5) continue
    if (figure[pixel] < 0.02 && wide[pixel] > 0.05) walls.push(toColour(before, pixel * 3))
    if (own > 0.9 && near[pixel] > 0.9) locks.push(toColour(raster.data, pixel * 3))
  }
  if (!walls.length || !locks.length) return cut
  const [wall, usual] = [walls, locks].map(colours => collectGroups(colours, 5))
  const amid = blurPlane(shares, width, Math.round(length * GAP))
  const foreign = shares.map((own, pixel) => {
    const share = Math.max(own, rise(0.2, 0.4, amid[pixel]))
    if (!own && isFace(...hair.place(pixel % width, Math.floor(pixel / width)))) return 0
    if (!share || figure[pixel] < 0.5 || near[pixel] > 0.995) return 0
    const colour = toColour(raster.data, pixel * 3)
    if (!own && hair.isBare(colour, BARE)) return 0
    const [away, unlike] = [measureHue(colour, wall), measureHue(colour, usual)]
    const changed = Math.abs(raster.data[pixel * 3] - before[pixel * 3])
    const isWall = rise(...LIKE_WALL, unlike - away) * rise(...AWAY, away)
    return share * Math.max(isWall, rise(...CHANGED, changed) * rise(...STRANGE, unlike))
  })
  const weights = shares.map((share, pixel) => share * (1 - foreign[pixel]) + 1e-4)
  const reach = Math.round(length * NEAR)
  const whole = blurPlane(weights, width, reach)
  const nearby = [0, 1, 2].map(channel =>
    blurPlane(
      weights.map((weight, pixel) => weight * raster.data[pixel * 3 + channel]),
      width,
      reach,
    ),
  )
  const data = Uint8Array.from(raster.data)
  for (const [pixel, share] of blurPlane(foreign, width, 1).entries()) {
    if (share < 0.01) continue
    const colour = nearby.map(plane => plane[pixel] / whole[pixel])
    const light = toColour(data, pixel * 3)[0] / Math.max(1, toColour(colour, 0)[0])
    const shade = light > 1 ? 1 + (light - 1) * SHINE : light
    for (let channel = 0; channel < 3; channel++) {
      const at = pixel * 3 + channel
      data[at] += (Math.min(255, colour[channel] * shade) - data[at]) * share
    }
  }
  return { raster: { ...raster, data }, seen }
}

/** How far a colour's hue is from the nearest of others, in whatever light these lie. */
function measureHue([light, red, yellow]: Colour, others: Colour[]): number {
  return Math.min(
    ...others.map(other => {
      const shade = Math.min(SHADES[1], Math.max(SHADES[0], light / Math.max(8, other[0])))
      return Math.hypot((light - other[0] * shade) * 0.5, red - other[1] * shade, yellow - other[2] * shade)
    }),
  )
}
