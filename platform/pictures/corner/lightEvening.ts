import { clamp, type Raster } from '../kit/Raster'
import type { Camera, Light } from './traceSolids'

/** Low sun, and the light of a bulb, as red, green and blue. */
const SUN = [1.035, 0.985, 0.9]
const BULB = [1, 0.74, 0.4]

/** Low sun warms the room, and the lamp the wall behind it. */
export function lightEvening(raster: Raster, { lamp, side }: Light, camera: Camera): Raster {
  const { data, width, height } = raster
  const result = new Uint8Array(data.length)
  const metre = camera.focal / -lamp[2]
  const lampX = camera.middle + lamp[0] * metre
  const lampY = camera.horizon - (lamp[1] - camera.height) * metre
  for (let y = 0, at = 0; y < height; y++) {
    for (let x = 0; x < width; x++, at += 3) {
      const far = ((x - lampX) ** 2 + ((y - lampY) * 0.8) ** 2) / metre ** 2
      const halo = 0.5 / (1 + far * 4)
      const sun = 0.93 + (x / width - 0.5) * side * 0.05
      for (let channel = 0; channel < 3; channel++) {
        const value = data[at + channel] * SUN[channel] * sun
        // White walls take the colour of the bulb, and never burn out.
        const room = 1 - (value / 255) ** 2 * 0.75
        result[at + channel] = clamp(value + (value * 0.62 + 22) * halo * BULB[channel] * room)
      }
    }
  }
  return { ...raster, data: result }
}
