import type { Raster } from '../pictures/kit/Raster'
import { averagePlane } from './plane/blurPlane'
import { splitColours } from './plane/colourPlanes'

/** How strong a wall's colour is, how alike a part of it is, and how alike in its shade: shares of red, green and blue. */
const [STRONG, ALIKE, NEAR] = [0.13, 0.035, 0.07]
/** How light its shade is at least, for its light. */
const DARK = 0.3
/** So much of the figure is a part of a wall, at least and at most. */
const [LEAST, MOST] = [0.02, 0.3]

/** A piece of a painted wall that was taken for a part of somebody stays behind with the rest of it. */
export function dropWall(photo: Raster, figure: Float32Array) {
  const { width } = photo
  // Plaster has a grain, and photos have another.
  const grain = Math.round(width / 250)
  const colours = splitColours(photo).map(plane => averagePlane(plane, width, grain))
  const sharesOf = (pixel: number) => {
    const sum = colours[0][pixel] + colours[1][pixel] + colours[2][pixel] + 0.012
    return colours.map(plane => (plane[pixel] + 0.004) / sum)
  }
  const lightAt = (pixel: number) => colours[0][pixel] + colours[1][pixel] + colours[2][pixel]
  const sums = [0, 0, 0]
  let [count, size, light] = [0, 0, 0]
  for (let pixel = 0; pixel < figure.length; pixel += 5) {
    if (figure[pixel] > 0.5) size += 5
    if (figure[pixel] > 0.05) continue
    for (const [channel, share] of sharesOf(pixel).entries()) sums[channel] += share
    light += lightAt(pixel)
    count++
  }
  const wall = sums.map(sum => sum / Math.max(1, count))
  const isSkin = wall[0] > wall[1] && wall[1] > wall[2]
  if (!count || isSkin || Math.max(...wall) - Math.min(...wall) < STRONG) return
  // In black hair any colour may be the strongest.
  const darkest = (light / count) * DARK
  const away = figure.map((_, pixel) =>
    lightAt(pixel) < darkest
      ? 1
      : Math.max(...sharesOf(pixel).map((share, channel) => Math.abs(share - wall[channel]))),
  )
  const alike = away.map(distance => (distance < ALIKE ? 1 : 0))
  const radius = Math.round(width / 60)
  // Patterns of clothes have small spots of the same colour.
  const solid = averagePlane(alike, width, radius)
  const isWall = new Uint8Array(figure.length)
  const open = Array.from(figure.keys()).filter(pixel => figure[pixel] < 0.05 && solid[pixel] > 0.8)
  let taken = 0
  while (open.length) {
    const pixel = open.pop() as number
    for (const next of [pixel - 1, pixel + 1, pixel - width, pixel + width]) {
      if (isWall[next] !== 0 || figure[next] < 0.05 || solid[next] < 0.8) continue
      isWall[next] = 1
      if (figure[next] > 0.5) taken++
      open.push(next)
    }
  }
  if (taken < size * LEAST || taken > size * MOST) return
  const grown = averagePlane(Float32Array.from(isWall), width, radius * 2)
  const kept = figure.map((value, pixel) =>
    isWall[pixel] || (grown[pixel] > 0.04 && away[pixel] < NEAR) ? 0 : value,
  )
  for (const [pixel, soft] of averagePlane(kept, width, 1).entries())
    figure[pixel] = Math.min(figure[pixel], soft)
}
