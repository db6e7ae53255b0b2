/*
 * Repaints a photo pixel by pixel for the season found in a wish and returns a new raster of the
 * same size. Colour and light tell how much a pixel looks like a leaf; the branch of the season
 * then builds a new colour, and where people stand most of the old one is mixed back in. The
 * source is only read, so winter can compare a pixel with the untouched light of higher rows.
 */
import { createGrain } from '../../sight/plane/createGrain'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { clamp, type Raster } from '../kit/Raster'

/** What the season leaves as it is of whoever stands there. */
const OWN = 0.88

/** The same place in another month: leaves turn, and snow lies on whatever has the sky above it, but on nobody. */
export function changeSeason({ raster, seen }: Photo, wish: string): Raster {
  const { data, width, height } = raster
  const hasPeople = seen.faces.length > 0
  // The first match wins, so a wish with both winter and autumn becomes winter; whatever matches
  // nothing, even an empty wish, is summer.
  const season = /winter|snow/.test(wish)
    ? 'winter'
    : /autumn/.test(wish)
      ? 'autumn'
      : /spring/.test(wish)
        ? 'spring'
        : 'summer'
  const result = new Uint8Array(data.length)
  const drifts = createGrain(width, height, 7, 3)
  const depth = Math.max(4, Math.round(height / 90))
  const lightAt = (pixel: number) =>
    data[pixel * 3] * 0.3 + data[pixel * 3 + 1] * 0.59 + data[pixel * 3 + 2] * 0.11
  for (let pixel = 0; pixel < width * height; pixel++) {
    const at = pixel * 3
    const [red, green, blue] = [data[at], data[at + 1], data[at + 2]]
    const y = Math.floor(pixel / width)
    const light = lightAt(pixel)
    const leaf = rise(2, 30, green - blue) * rise(-24, 8, green - red * 0.92) * rise(235, 190, light)
    let colour = [red, green, blue]
    if (season === 'winter') {
      let edge = 0
      for (const step of [1, 0.5]) {
        // Whole rows times the width keep the column. At a height of 900 and a grain of 0.5 it
        // looks 11 rows up, then 6; beyond the top row there is nothing to compare and no edge.
        const above = pixel - Math.round(depth * step * (0.6 + drifts[pixel])) * width
        if (above >= 0) edge = Math.max(edge, rise(20, 60, lightAt(above) - light))
      }
      const ground = rise(0.66, 0.9, y / height + (drifts[pixel] - 0.5) * 0.16)
      const snow = Math.min(0.97, Math.max(edge, leaf * 0.72, ground * 0.86))
      const white = 214 + light * 0.16
      const grey = light * 0.92 + 14
      colour = colour.map((value, channel) => {
        const cold = value * 0.42 + grey * 0.58 + [-8, 0, 12][channel]
        return cold + (white + [-6, 0, 9][channel] - cold) * snow
      })
    } else if (season === 'autumn') {
      const gold = drifts[pixel] > 0.5 ? [1.5, 0.92, 0.3] : [1.42, 0.62, 0.26]
      colour = colour.map((value, channel) => value + (light * gold[channel] + 8 - value) * leaf * 0.9)
      colour = colour.map((value, channel) => value * [1.06, 0.99, 0.86][channel])
    } else if (season === 'spring') {
      const bloom = rise(0.56, 0.66, drifts[pixel]) * rise(0.75, 0.5, y / height)
      colour = colour.map((value, channel) => {
        const fresh = value + (light * [0.92, 1.28, 0.5][channel] - value) * leaf * 0.7
        return fresh + ([255, 190, 212][channel] * (0.55 + light / 460) - fresh) * leaf * bloom
      })
    } else colour = colour.map((value, channel) => (value - 128) * 1.14 + 134 + [10, 5, -14][channel])
    // Without a face the figure is ignored and changes like the rest. Under full cover an old 100
    // and a new 200 give 112.
    const own = hasPeople ? seen.figure[pixel] * OWN : 0
    for (let channel = 0; channel < 3; channel++)
      result[at + channel] = clamp(colour[channel] + (data[at + channel] - colour[channel]) * own)
  }
  return { data: result, width, height }
}
