import { averagePlane } from '../../sight/plane/blurPlane'

/** How many of all places may be lighter or darker than what the photo shows, and by how much marks go beyond that. */
const [RARE, BEYOND] = [0.01, 5]
/** Grain goes as far beyond, too. */
const GRAINS = 2
/** They are small: next to them the photo is as it was. */
const [WIDE, STEP] = [5, 14]

/** What is lighter or darker than all that a faded photo shows came onto it later, be it on eyes or teeth. */
export function findFlecks(light: Float32Array, width: number): number[] {
  const soft = averagePlane(light, width, WIDE)
  const shown = soft.filter((_, pixel) => pixel % 31 === 0).sort()
  const grain = light
    .filter((_, pixel) => pixel % 31 === 0)
    .map((value, at) => Math.abs(value - soft[at * 31]))
    .sort()
  const margin = BEYOND + grain[grain.length >> 1] * GRAINS
  const darkest = shown[Math.floor(shown.length * RARE)] - margin
  const lightest = shown[Math.floor(shown.length * (1 - RARE))] + margin
  const flecks = []
  for (let pixel = width * 2; pixel < light.length - width * 2; pixel++) {
    if (light[pixel] > darkest && light[pixel] < lightest) continue
    if (Math.abs(light[pixel] - soft[pixel]) < STEP) continue
    // Their edges have something of them as well.
    for (let row = -2; row <= 2; row++)
      for (let column = -2; column <= 2; column++) flecks.push(pixel + row * width + column)
  }
  return flecks
}
