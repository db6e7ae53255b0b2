import { blurPlane } from '../../sight/plane/blurPlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'

// All in lengths from the eyes to the chin.

/** So far hair goes on below the end of its photo, and so much narrower it gets on the way. */
const [FURTHER, NARROWER] = [0.8, 1]
/** How far above the lower end of a photo somebody may end who was turned. */
const TURNED = 0.4
/** The last rows of a photo are half wall. */
const RIM = 0.06
/** How near to that end its colours are taken from, and how soft its sides are. */
const [NEAR, SOFT] = [0.3, 0.03]
/** How light it is in the shade behind the shoulders. */
const SHADE = 0.72

/**
 * Hair that the lower end of a photo has cut off, further down: it hangs behind the shoulders. `locks` says where hair
 * is, `neck` where the middle of the neck, and `end` how low the photo ends.
 */
export function hangOn(
  { raster, seen }: Photo,
  locks: Float32Array,
  { neck, length, end }: { neck: number; length: number; end: number },
): Photo {
  const { width, height, figure } = seen
  const ends = findEnds(figure, width).map(row => (row > end - TURNED * length ? row - RIM * length : 0))
  const data = Uint8Array.from(raster.data)
  const hanging = new Float32Array(figure.length)
  const near = NEAR * length
  for (let x = 0; x < width; x++)
    for (let y = 0; y < height; y++) {
      const pixel = y * width + x
      const below = (y - ends[x]) / length
      if (below > FURTHER) break
      const from = Math.round(neck + (x - neck) * (1 + NARROWER * Math.max(0, below)))
      if (from < 0 || from >= width || !ends[from]) continue
      // To and fro over the last of it: no seam shows.
      const away = Math.abs(y - ends[from])
      const row = y < ends[from] ? y : ends[from] - Math.abs(near - Math.abs(near - (away % (near * 2))))
      const source = Math.max(0, Math.round(row)) * width + from
      hanging[pixel] = locks[source] * rise(-0.4, -0.2, below) * rise(FURTHER, FURTHER * 0.6, below)
      const light = 1 - (1 - SHADE) * rise(-0.2, 0.3, below)
      for (let channel = 0; channel < 3; channel++)
        data[pixel * 3 + channel] = raster.data[source * 3 + channel] * light
    }
  const soft = blurPlane(hanging, width, Math.max(1, Math.round(SOFT * length)))
  return { raster: { ...raster, data }, seen: { ...seen, figure: soft.map(value => rise(0.4, 0.8, value)) } }
}

/** The last row of somebody in each column. */
function findEnds(figure: Float32Array, width: number): Int32Array {
  const ends = new Int32Array(width)
  for (let pixel = 0; pixel < figure.length; pixel++)
    if (figure[pixel] > 0.5) ends[pixel % width] = Math.floor(pixel / width)
  return ends
}
