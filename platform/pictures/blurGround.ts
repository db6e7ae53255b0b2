import { blurPlane } from '../sight/plane/blurPlane'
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

/** How far the light from behind reaches over somebody's outline, in parts of the shorter side, and how much of it. */
const [WRAP, SPILL] = [0.02, 0.55]

/** How much people take of the colour that is around them, and of how much lighter one side is than the other. */
const [TINT, SIDE] = [0.2, 0.3]

/** The mean colours of the left and the right of a place. */
function readSides({ data, width }: Raster): number[][] {
  const sums = [0, 1].map(() => [0, 0, 0])
  for (let at = 0; at < data.length; at += 3 * 37)
    for (const channel of [0, 1, 2]) sums[(at / 3) % width < width / 2 ? 0 : 1][channel] += data[at + channel]
  return sums.map(sum => sum.map(value => (value * 2 * 37 * 3) / data.length + 12))
}

/** By how much red, green and blue change on the side of people that looks at it. */
function toLight(side: number[], index: number, sides: number[][]): number[] {
  const lightOf = ([red, green, blue]: number[]) => red * 0.3 + green * 0.59 + blue * 0.11
  const [own, other] = [side, sides[1 - index]].map(lightOf)
  const lean = (own / other) ** SIDE
  return side.map(value => (value / own) ** TINT * Math.min(1.12, Math.max(0.88, lean)))
}

/** Lays whoever stands there (red, green, blue and cover) before the ground, whose light falls around their outline. */
export function standBefore(ground: Raster, front: Uint8Array): Raster {
  const { width, height } = ground
  const data = new Uint8Array(ground.data.length)
  const open = Float32Array.from({ length: width * height }, (_, pixel) => 1 - front[pixel * 4 + 3] / 255)
  const near = blurPlane(open, width, Math.max(1, Math.round((Math.min(width, height) * WRAP) / 2)))
  const lights = readSides(ground).map(toLight)
  for (let pixel = 0; pixel < near.length; pixel++) {
    const cover = 1 - open[pixel]
    const spill = near[pixel] * cover * SPILL
    const right = (pixel % width) / width
    for (let channel = 0; channel < 3; channel++) {
      const behind = ground.data[pixel * 3 + channel]
      const light = lights[0][channel] + (lights[1][channel] - lights[0][channel]) * right
      const own = behind + (Math.min(255, front[pixel * 4 + channel] * light) - behind) * cover
      // Light adds to light and never darkens.
      data[pixel * 3 + channel] = own + ((255 - own) * behind * spill) / 255
    }
  }
  return { data, width, height }
}
