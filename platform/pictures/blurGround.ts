import { clamp, type Raster, readRaster, toSharp } from './kit/Raster'

/** Lamps outshine all around them: they become discs instead of fading away. */
const SHINE = 3.2
/** The ground is looked at in this part of its size; nobody sees more of it. */
const SHARE = 0.5

/** The ground as a wide-open lens shows it behind somebody: every point a disc of `radius` pixels. */
export async function blurGround(ground: Raster, radius: number): Promise<Raster> {
  const { width, height } = ground
  const [across, down] = [Math.round(width * SHARE), Math.round(height * SHARE)]
  const small = await readRaster(toSharp(ground).resize(across, down, { fit: 'fill' }))
  const shines = Float32Array.from({ length: 256 }, (_, value) => (value / 255) ** SHINE)
  const reach = Math.max(1, Math.round(radius * SHARE))
  const data = new Uint8Array(small.data.length)
  for (const channel of [0, 1, 2]) {
    const light = Float32Array.from(
      { length: across * down },
      (_, pixel) => shines[small.data[pixel * 3 + channel]],
    )
    for (const [pixel, value] of spreadDiscs(light, across, reach).entries())
      data[pixel * 3 + channel] = clamp(value ** (1 / SHINE) * 255 + 0.5)
  }
  return readRaster(
    toSharp({ data, width: across, height: down })
      .blur(Math.max(0.5, reach / 6))
      .resize(width, height, { fit: 'fill', kernel: 'cubic' }),
  )
}

/** The mean of all values in a disc around each; the edge goes on beyond itself. */
function spreadDiscs(plane: Float32Array, width: number, reach: number): Float32Array {
  const height = plane.length / width
  const result = new Float32Array(plane.length)
  const sums = new Float64Array(width + reach * 2 + 2)
  let count = 0
  for (let shift = -reach; shift <= reach; shift++) {
    const half = Math.floor(Math.sqrt(reach * reach - shift * shift))
    count += half * 2 + 1
    for (let y = 0; y < height; y++) {
      const row = Math.min(height - 1, Math.max(0, y + shift)) * width
      for (let x = -reach; x <= width + reach; x++)
        sums[x + reach + 1] = sums[x + reach] + plane[row + Math.min(width - 1, Math.max(0, x))]
      for (let x = 0; x < width; x++)
        result[y * width + x] += sums[x + reach + half + 1] - sums[x + reach - half]
    }
  }
  return result.map(value => value / count)
}
