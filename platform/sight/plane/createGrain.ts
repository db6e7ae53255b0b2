import { createRandom } from '../../pictures/kit/chance'
import { blurPlane } from './blurPlane'

const SPREAD = 0.29
const SAMPLES = 4000

/** Unevenness between 0 and 1 around a half; a wider `radius` gives larger spots. */
export function createGrain(width: number, height: number, radius: number, seed: number): Float32Array {
  const random = createRandom(seed)
  const grain = Float32Array.from({ length: width * height }, random)
  if (!radius) return grain
  // Blurring takes away most of the difference: it is stretched to the same spread again.
  const soft = blurPlane(grain, width, radius)
  let squares = 0
  for (let sample = 0; sample < SAMPLES; sample++) squares += (soft[(sample * 7919) % soft.length] - 0.5) ** 2
  const strength = SPREAD / Math.sqrt(squares / SAMPLES || 1)
  return soft.map(value => Math.min(1, Math.max(0, 0.5 + (value - 0.5) * strength)))
}
