import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { measureFace, neckOf } from '../heads/measureFace'
import { type Colour, channelsOf } from '../kit/colours'

// All in lengths from the eyes to the chin.

/** How far below the chin a blanket begins, at the most and at least, and how far it sags between the shoulders. */
const [LOWEST, HIGHEST, SAG] = [0.85, 0.2, 0.22]
/** How far it reaches to each side at its upper edge, and how much further with each length below. */
const [HALF, WIDER] = [1.5, 0.28]
/** How thick its hem is, and where stripes are woven into it. */
const HEM = 0.13
const STRIPES = [
  [0.34, 0.42],
  [0.5, 0.54],
]
const FINE = 0.25

/** Wraps a blanket around somebody, below arms and hair: it suits whoever could wear no coat. `edge` is where their photo ended. */
export function tuckIn({ raster, seen }: Photo, cloth: Colour, edge: number): Photo {
  const { width, height } = seen
  const [face] = seen.faces
  const { chin, length } = measureFace(face)
  const middle = neckOf(face)
  const colour = channelsOf(cloth)
  const data = Uint8Array.from(raster.data)
  const [figure, fine] = [Float32Array.from(seen.figure), Float32Array.from(seen.fine)]
  const top = Math.max(HIGHEST, Math.min(LOWEST, (edge - chin[1]) / length - SAG))
  for (let y = Math.max(0, Math.floor(chin[1])); y < height; y++)
    for (let x = 0; x < width; x++) {
      const aside = (x - middle) / length
      const level = (y - chin[1]) / length - top
      const depth = level - SAG * (1 - (aside / HALF) ** 2) - 0.03 * Math.sin(aside * 6 + 1)
      const around = Math.max(
        rise(0, -0.02, Math.abs(aside) - HALF - WIDER * level),
        seen.figure[y * width + x],
      )
      const cover = rise(0, 0.015, depth) * around
      if (!cover) continue
      const pixel = y * width + x
      const light = lightCloth(aside, depth)
      for (let channel = 0; channel < 3; channel++) {
        const at = pixel * 3 + channel
        data[at] += (Math.min(255, colour[channel] * light) - data[at]) * cover
      }
      figure[pixel] = Math.max(figure[pixel], cover)
      fine[pixel] += (FINE - fine[pixel]) * cover
    }
  return { raster: { ...raster, data }, seen: { ...seen, figure, fine } }
}

/** A rolled hem, folds that fall from it, and the stripes of a blanket. */
function lightCloth(aside: number, depth: number): number {
  if (depth < HEM) return 0.95 + 0.55 * Math.sin((depth / HEM) * Math.PI) ** 0.7
  const falls = aside * (5.2 - depth * 0.7) + 0.8 * Math.sin(depth * 1.7 + aside)
  const fold = Math.sin(falls) * 0.24 + Math.sin(falls * 2.3 + 1) * 0.12
  const isWoven = STRIPES.some(([from, to]) => depth > from && depth < to)
  const below = 1 - 0.45 * rise(HEM + 0.12, HEM, depth)
  return (1.12 + fold * rise(HEM, 0.5, depth)) * below * (isWoven ? 0.5 : 1)
}
