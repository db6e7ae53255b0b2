import type { Photo } from '../../sight/Seen'
import type { Raster } from '../kit/Raster'

const SIDE = 0.2
/** So many places are tried in each direction. */
const TRIES = 16
/** Pixels between those that are looked at. */
const STEP = 3
const LEAST_COVER = 0.97

/** The calmest piece of a garment, without buttons and seams, laid out so that it repeats. */
export function cutSwatch({ raster, seen }: Photo): Raster {
  const { data, width, height } = raster
  const side = Math.round(Math.min(width, height) * SIDE)
  const [left, top] = findCalm({ raster, seen }, side)
  const full = side * 2
  const result = new Uint8Array(full * full * 3)
  for (let y = 0, to = 0; y < full; y++) {
    for (let x = 0; x < full; x++, to += 3) {
      const column = left + (x < side ? x : full - 1 - x)
      const row = top + (y < side ? y : full - 1 - y)
      const from = (Math.min(height - 1, row) * width + Math.min(width - 1, column)) * 3
      result.set(data.subarray(from, from + 3), to)
    }
  }
  return { data: result, width: full, height: full }
}

/** Where a square of this side lies on the garment and differs least in itself; else the middle. */
function findCalm({ raster, seen }: Photo, side: number): [left: number, top: number] {
  const { width, height } = raster
  let found: [number, number] = [Math.round((width - side) / 2), Math.round((height - side) / 2)]
  let least = Infinity
  for (let place = 0; place < TRIES ** 2; place++) {
    const left = Math.round(((place % TRIES) / (TRIES - 1)) * (width - side))
    const top = Math.round((Math.floor(place / TRIES) / (TRIES - 1)) * (height - side))
    const { cover, unrest } = judge({ raster, seen }, left, top, side)
    if (cover < LEAST_COVER || unrest >= least) continue
    least = unrest
    found = [left, top]
  }
  return found
}

function judge({ raster: { data, width }, seen }: Photo, left: number, top: number, side: number) {
  const [sums, squares] = [
    [0, 0, 0],
    [0, 0, 0],
  ]
  let [covered, count] = [0, 0]
  for (let y = top; y < top + side; y += STEP)
    for (let x = left; x < left + side; x += STEP, count++) {
      const pixel = y * width + x
      covered += seen.figure[pixel]
      for (const channel of [0, 1, 2]) {
        const value = data[pixel * 3 + channel]
        sums[channel] += value
        squares[channel] += value ** 2
      }
    }
  const unrest = sums.reduce((all, sum, channel) => all + squares[channel] / count - (sum / count) ** 2, 0)
  return { cover: covered / count, unrest }
}
