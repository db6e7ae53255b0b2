import type { Face, Photo } from '../../sight/Seen'

/** How light the brightest places of a face are in good light. */
const WELL_LIT = 0.78
const ENOUGH = 0.66
const MOST_LIFT = 0.55

/** Lifts photos that were taken in too little light. Dark skin in good light stays dark. */
export function evenLight({ raster, seen }: Photo): Photo {
  if (!seen.faces.length) return { raster, seen }
  const light = Math.max(...seen.faces.map(face => face.light))
  if (light > ENOUGH || findLight({ raster, seen }) > ENOUGH) return { raster, seen }
  const gamma = Math.max(MOST_LIFT, Math.log(WELL_LIT) / Math.log(light))
  const data = new Uint8Array(raster.data.length)
  // All three channels by the same factor: colours stay what they are.
  const factors = Float32Array.from({ length: 256 }, (_, value) => ((value + 1) / 256) ** (gamma - 1))
  for (let at = 0; at < data.length; at += 3) {
    const factor = factors[Math.max(raster.data[at], raster.data[at + 1], raster.data[at + 2])]
    for (let channel = at; channel < at + 3; channel++)
      data[channel] = Math.min(255, raster.data[channel] * factor)
  }
  return { raster: { ...raster, data }, seen }
}

const FULL = 0.92
const MOST_GAIN = 1.3

/** By how much somebody would be lighter in full light: people know their skin from there. */
export function measureGain(photo: Photo, { light }: Face): number {
  return Math.min(MOST_GAIN, Math.max(1, FULL / Math.max(light, findLight(photo))))
}

const STEP = 23

/** The lightest places on somebody. Sunglasses hide the whites of the eyes, a white shirt tells as much. */
function findLight({ raster: { data }, seen }: Photo): number {
  const lights: number[] = []
  for (let pixel = 0; pixel < seen.figure.length; pixel += STEP)
    if (seen.figure[pixel] > 0.9)
      lights.push(data[pixel * 3] * 0.3 + data[pixel * 3 + 1] * 0.59 + data[pixel * 3 + 2] * 0.11)
  return (lights.sort((a, b) => a - b)[Math.floor(lights.length * 0.97)] ?? 0) / 255
}
