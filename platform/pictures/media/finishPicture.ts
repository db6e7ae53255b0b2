import { channelsOf } from '../kit/colours'
import { clamp, noiseOf, type Raster } from '../kit/Raster'

const CUBE = 32
const CELL = 256 / CUBE
const CORNER_SHADE = 0.2
const SIDE_LIGHT = 0.14
const FILM_CONTRAST = 64
/** Below this light film gets softer: black hair and coats keep their folds. */
const TOE = 0.3

type Finishing = { palette: string[]; grading: number; grain: number; seed: number; hasLens?: boolean }

/** Moves the colours towards a style's palette and lays fine grain over the picture. */
export function finishPicture(raster: Raster, { palette, grading, grain, seed, hasLens }: Finishing): Raster {
  const { data, width, height } = raster
  const shifts = grading && palette.length ? createGrade(palette, grading) : undefined
  const noise = noiseOf(0)
  const strength = grain * 52
  const [shiftX, shiftY] = [seed % 509, (seed >> 9) % 503]
  for (let y = 0, at = 0; y < height; y++) {
    const down = y / height - 0.5
    for (let x = 0; x < width; x++, at += 3) {
      const [red, green, blue] = [data[at] as number, data[at + 1] as number, data[at + 2] as number]
      const cell = shifts
        ? ((((red / CELL) | 0) * CUBE + ((green / CELL) | 0)) * CUBE + ((blue / CELL) | 0)) * 3
        : 0
      const light = (red + green + blue) / 765
      // Grain shows in the middle tones and leaves black and white clean.
      const speck = noise(x + shiftX, y + shiftY) * strength * (0.25 + 3 * light * (1 - light))
      const across = x / width - 0.5
      // Photos have light from the upper left, and less of it in the corners.
      const fall = across * across + down * down
      const shade = hasLens ? 1 - CORNER_SHADE * 4 * fall * Math.sqrt(fall) - SIDE_LIGHT * (across + down) : 1
      // Film: deeper shadows, warm light and cool dark.
      const film = hasLens ? (light - 0.52) * FILM_CONTRAST * Math.min(1, light / TOE) : 0
      data[at] = clamp((red + film * 1.15 + (shifts ? (shifts[cell] as number) : 0) + speck) * shade)
      data[at + 1] = clamp((green + film + (shifts ? (shifts[cell + 1] as number) : 0) + speck) * shade)
      data[at + 2] = clamp((blue + film * 0.7 + (shifts ? (shifts[cell + 2] as number) : 0) + speck) * shade)
    }
  }
  return raster
}

/** For every colour the way to the palette's nearest colours; how light it is stays as it was. */
function createGrade(palette: string[], strength: number): Float32Array {
  const inks = palette.map(channelsOf)
  const shifts = new Float32Array(CUBE ** 3 * 3)
  const lightOf = (red: number, green: number, blue: number) => red * 0.3 + green * 0.59 + blue * 0.11
  for (let cell = 0; cell < CUBE ** 3; cell++) {
    const red = (Math.floor(cell / CUBE / CUBE) + 0.5) * CELL
    const green = ((Math.floor(cell / CUBE) % CUBE) + 0.5) * CELL
    const blue = ((cell % CUBE) + 0.5) * CELL
    const sums = [0, 0, 0]
    let weights = 0
    for (const ink of inks) {
      const distance = (red - ink[0]) ** 2 + (green - ink[1]) ** 2 + (blue - ink[2]) ** 2
      const weight = 1 / (distance + 900) ** 2
      weights += weight
      for (let channel = 0; channel < 3; channel++)
        sums[channel] = (sums[channel] as number) + (ink[channel] as number) * weight
    }
    const target = sums.map(sum => sum / weights) as [number, number, number]
    const lift = (lightOf(red, green, blue) - lightOf(...target)) * 0.8
    const own = [red, green, blue]
    for (let channel = 0; channel < 3; channel++)
      shifts[cell * 3 + channel] = ((target[channel] as number) + lift - (own[channel] as number)) * strength
  }
  return shifts
}
