import type { Photo } from '../../sight/Seen'
import { findTime, type Time } from '../kit/chooseLight'
import { clamp } from '../kit/Raster'

/** How red, green and blue light falls on people at this time of day. */
const LIGHTS: Partial<Record<Time, [number, number, number]>> = {
  dawn: [1.03, 0.98, 0.97],
  gold: [1.08, 0.99, 0.84],
  dusk: [0.98, 0.87, 0.92],
  night: [0.84, 0.84, 0.98],
  fog: [0.94, 0.97, 1],
}

/** How much less light falls on the side away from it. */
const FALL = 0.12

/** Puts people into the light of the place that the words name; the side away from it lies in shade. */
export function matchLight(photo: Photo, words: string): Photo {
  const light = LIGHTS[findTime(words) ?? 'day']
  return light ? lightFromLeft(photo, light) : photo
}

/** Light of this red, green and blue. */
export function lightFromLeft(
  { raster, seen }: Photo,
  light: readonly [number, number, number],
  fall = FALL,
): Photo {
  const { data, width } = raster
  const result = new Uint8Array(data.length)
  for (let at = 0; at < data.length; at += 3) {
    const shade = 1.03 - fall * (((at / 3) % width) / width)
    for (let channel = 0; channel < 3; channel++)
      result[at + channel] = clamp(data[at + channel] * light[channel] * shade)
  }
  return { raster: { ...raster, data: result }, seen }
}
