import { clamp, type Raster } from '../kit/Raster'
import { findLamp } from './findLamp'

/** What is left of daylight when it gets dark, as red, green and blue, and the light of a lamp. */
const DUSK = [0.46, 0.47, 0.6]
const LAMP = [1.12, 0.92, 0.62]
/** How far a lamp shines, in parts of the longer side, and where one stands that the photo doesn't show. */
const [FAR, BESIDE] = [0.42, { x: 0.78, y: 0.36 }]

/** The same room after sunset, with its lamp on. */
export function turnToEvening(raster: Raster): Raster {
  const { data, width, height } = raster
  const lamp = findLamp(raster) ?? { x: width * BESIDE.x, y: height * BESIDE.y }
  const reach = Math.max(width, height) * FAR
  const result = data.map((value, at) => {
    const pixel = Math.floor(at / 3)
    const away =
      Math.hypot((pixel % width) - lamp.x, Math.floor(pixel / width) - lamp.y - height * 0.12) / reach
    const shine = 1 / (1 + away ** 2 * 2.2)
    return clamp(value * (DUSK[at % 3] + (LAMP[at % 3] - DUSK[at % 3]) * shine))
  })
  return { data: result, width, height }
}
