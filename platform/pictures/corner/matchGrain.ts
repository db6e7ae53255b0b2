import { clamp, noiseOf, type Raster } from '../kit/Raster'

/** What is drawn is softened as lenses do it. */
const [MIDDLE, BESIDE] = [0.4, 0.15]
/** Photos are never quite black or white, and their grain is uneven by this much of the median of its steps. */
const [DARKEST, LIGHTEST] = [0.03, 0.985]
const [MOST_GRAIN, PER_STEP] = [7, 1.1]

/** Whatever was drawn into a photo gets its grain, its softness and the range of its light. */
export function matchGrain(drawn: Raster, photo: Raster, figure: Float32Array): Raster {
  const { data, width } = drawn
  const result = Uint8Array.from(data)
  const { black, white, grain } = readFilm(photo)
  const noise = noiseOf(0)
  for (let pixel = width + 1; pixel < figure.length - width - 1; pixel++) {
    if (!(figure[pixel] || figure[pixel - 1] || figure[pixel + 1])) continue
    const speck = noise(pixel % width, Math.floor(pixel / width)) * grain * figure[pixel]
    for (let at = pixel * 3; at < pixel * 3 + 3; at++) {
      const around = data[at - 3] + data[at + 3] + data[at - width * 3] + data[at + width * 3]
      const soft = data[at] * MIDDLE + around * BESIDE
      const ranged = black + (soft * (white - black)) / 255
      result[at] = clamp(soft + (ranged - soft) * figure[pixel] + speck)
    }
  }
  return { ...drawn, data: result }
}

function readFilm({ data }: Raster) {
  const lights: number[] = []
  const steps: number[] = []
  for (let at = 4; at < data.length - 4; at += 3 * 37) {
    lights.push(data[at])
    steps.push(Math.abs(data[at] - (data[at - 3] + data[at + 3]) / 2))
  }
  const sorted = lights.toSorted((a, b) => a - b)
  const [middle] = steps.toSorted((a, b) => a - b).slice(steps.length >> 1)
  return {
    black: Math.min(40, sorted[Math.floor(sorted.length * DARKEST)]) * 0.5,
    white: Math.max(236, sorted[Math.floor(sorted.length * LIGHTEST)]),
    grain: Math.min(MOST_GRAIN, 1.2 + middle * PER_STEP),
  }
}
