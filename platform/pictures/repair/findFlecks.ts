import { flood } from '../../sight/pieces'
import { averagePlane } from '../../sight/plane/blurPlane'

/** How many of all places may be lighter or darker than what the photo shows, and by how much marks go beyond that. */
const [RARE, BEYOND] = [0.01, 5]
/** Grain goes as far beyond, too. */
const GRAINS = 2
/** They are small: next to them the photo is as it was. */
const [WIDE, STEP] = [5, 14]

/** On faces, what is thicker than this is an eye or a brow: nothing else in the photo may be as light, or as dark. */
const [FACE, THIN] = [0.5, 2]

/** What is lighter or darker than all that a faded photo shows came onto it later, be it on eyes or teeth. */
export function findFlecks(light: Float32Array, width: number, fine: Float32Array): number[] {
  const soft = averagePlane(light, width, WIDE)
  const shown = soft.filter((_, pixel) => pixel % 31 === 0).sort()
  const grain = light
    .filter((_, pixel) => pixel % 31 === 0)
    .map((value, at) => Math.abs(value - soft[at * 31]))
    .sort()
  const margin = BEYOND + grain[grain.length >> 1] * GRAINS
  const darkest = shown[Math.floor(shown.length * RARE)] - margin
  const lightest = shown[Math.floor(shown.length * (1 - RARE))] + margin
  const isFleck = (pixel: number) =>
    (light[pixel] < darkest || light[pixel] > lightest) && Math.abs(light[pixel] - soft[pixel]) >= STEP
  const isInside = (pixel: number) => pixel >= width * 2 && pixel < light.length - width * 2
  // The white of an eye is in parts no lighter than the rest; scratches are thin.
  const isEye = [
    (pixel: number) => light[pixel] < darkest + margin,
    (pixel: number) => light[pixel] > lightest - margin,
  ].map(isLike => {
    const like = light.map((_, pixel) => (fine[pixel] > FACE && isLike(pixel) ? 1 : 0))
    const thick = averagePlane(like, width, THIN)
    const starts = Array.from(thick.keys()).filter(pixel => thick[pixel] > 0.8)
    return flood(starts, width, light.length, pixel => like[pixel] > 0)
  })
  return Array.from(light.keys())
    .filter(pixel => isInside(pixel) && !isEye.some(eye => eye[pixel]) && isFleck(pixel))
    .flatMap(pixel => EDGES.map(([column, row]) => pixel + row * width + column))
}

/** The edges of a fleck have something of it as well. */
const EDGES = Array.from({ length: 25 }, (_, at) => [(at % 5) - 2, Math.floor(at / 5) - 2])
