import { clamp, type Raster } from '../pictures/kit/Raster'
import { rise } from '../sight/plane/rise'

/** Where the shore comes to lie, and which strips of water are too narrow to film, in parts of the height. */
const SHORE = 0.64
const NARROW = { from: 0.72, to: 0.97 }
/** Water and sky are much the same from left to right: how much the parts of a band differ at most. */
const EVEN = 14
const PARTS = 24
const BANDS = 100

/** The camera looks down a little where a picture shows only a strip of water: the shore is mirrored in more of it. */
export function openWater(picture: Raster): Raster {
  const { data, width, height } = picture
  const shore = findShore(picture)
  const lift = shore - Math.round(height * SHORE)
  if (shore < height * NARROW.from || shore > height * NARROW.to || !isSky(picture, lift)) return picture
  const result = new Uint8Array(data.length)
  const edge = shore - lift
  result.set(data.subarray(lift * width * 3, shore * width * 3))
  const water = meanOf(data.subarray(shore * width * 3))
  for (let y = edge; y < height; y++) {
    const near = (y - edge) / (height - edge)
    // The water's own colour shows where one looks down into it.
    const own = 0.34 + near * 0.34
    const bank = 1 - rise(height * 0.012, 0, y - edge) * 0.25
    for (let x = 0; x < width; x++) {
      // No wave reaches from one side to the other.
      const wave = Math.sin(y / (1.6 + near * 5) + Math.sin(x / (26 + near * 50) + y * 0.11) * 2)
      const row = Math.round(shore - 1 - (y - edge) * 1.15 + wave * (0.5 + near * 3))
      const column = Math.min(width - 1, Math.max(0, Math.round(x + wave * (0.6 + near * 3))))
      const from = (Math.max(0, row) * width + column) * 3
      for (let channel = 0; channel < 3; channel++) {
        const value = data[from + channel] * 0.94
        const mixed = value + (water[channel] - value) * own
        result[(y * width + x) * 3 + channel] = clamp(mixed * bank * (1 + wave * 0.018))
      }
    }
  }
  return { data: result, width, height }
}

/** The first row of those at the foot of a picture that are all water. */
function findShore(picture: Raster): number {
  let band = BANDS
  while (band > 0 && isEven(picture, band - 1)) band--
  return Math.ceil((band * picture.height) / BANDS)
}

function isSky(picture: Raster, rows: number): boolean {
  const bands = Math.ceil((rows / picture.height) * BANDS)
  return Array.from({ length: bands }, (_, band) => band).every(band => isEven(picture, band))
}

function isEven({ data, width, height }: Raster, band: number): boolean {
  const sums = new Float64Array(PARTS)
  const [from, to] = [band, band + 1].map(edge => Math.round((edge * height) / BANDS))
  for (let y = from; y < to; y++)
    for (let x = 0; x < width; x++) sums[Math.floor((x * PARTS) / width)] += data[(y * width + x) * 3 + 1]
  const means = sums.map(sum => (sum * PARTS) / width / (to - from))
  const mean = means.reduce((sum, value) => sum + value, 0) / PARTS
  const spread = means.reduce((sum, value) => sum + (value - mean) ** 2, 0) / PARTS
  return Math.sqrt(spread) < EVEN
}

function meanOf(data: Uint8Array): number[] {
  const sums = [0, 0, 0]
  for (const [at, value] of data.entries()) sums[at % 3] += value
  return sums.map(sum => (sum * 3) / data.length)
}
