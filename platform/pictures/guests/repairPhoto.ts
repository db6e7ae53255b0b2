import { clamp, type Raster, readRaster, toSharp } from '../kit/Raster'
import { fillHoles } from './fillHoles'

const SCRATCH = 26

/** Takes scratches and dust out of an old print and gives it back its black and white. */
export async function repairPhoto(damaged: Raster): Promise<Raster> {
  // Without its grain a missing corner has one colour.
  const photo = fillHoles(damaged, findTears(await readRaster(toSharp(damaged).median(7))))
  const { data, width, height } = photo
  const [near, wide] = await Promise.all([
    readRaster(toSharp(photo).median(7)),
    readRaster(toSharp(photo).median(13)),
  ])
  const mended = new Uint8Array(data.length)
  const counts = new Uint32Array(256)
  for (let at = 0; at < data.length; at += 3) {
    const difference = data[at + 1] - near.data[at + 1]
    // Scratches and dust are thin and light; eyes and buttons are dark.
    const isDamaged = difference > SCRATCH || data[at + 1] - wide.data[at + 1] > SCRATCH * 1.6
    for (let channel = 0; channel < 3; channel++)
      mended[at + channel] = isDamaged
        ? wide.data[at + channel]
        : data[at + channel] * 0.7 + near.data[at + channel] * 0.3
    counts[mended[at + 1]]++
  }
  const find = (share: number) => {
    let [value, sum] = [0, 0]
    while (value < 255 && sum + counts[value] < share * width * height) sum += counts[value++]
    return value
  }
  const [black, white] = [find(0.01), find(0.985)]
  const stretch = 232 / Math.max(60, white - black)
  const tones = Uint8Array.from({ length: 256 }, (_, value) => clamp((value - black) * stretch + 10))
  const clear = { data: mended.map(value => tones[value]), width, height }
  return readRaster(toSharp(clear).sharpen({ sigma: 1.1 }))
}

const LIKE = 30
const LEAST_CONTRAST = 34
/** Tears are corners: neither specks nor half of the picture. */
const TEAR = { least: 0.004, most: 0.2, rim: 0.028 }

/** Marks corners that are gone: patches of one colour that have nothing to do with what is next to them. */
function findTears({ data, width, height }: Raster): Uint8Array {
  const known = new Uint8Array(width * height).fill(1)
  const differ = (first: number, second: number) =>
    Math.abs(data[first * 3] - data[second * 3]) +
    Math.abs(data[first * 3 + 1] - data[second * 3 + 1]) +
    Math.abs(data[first * 3 + 2] - data[second * 3 + 2])
  const inset = 3
  for (const [x, y] of [
    [inset, inset],
    [width - 1 - inset, inset],
    [inset, height - 1 - inset],
    [width - 1 - inset, height - 1 - inset],
  ]) {
    const start = y * width + x
    const patch = new Set([start])
    const queue = [start]
    for (let pixel = queue.pop(); pixel !== undefined; pixel = queue.pop()) {
      const column = pixel % width
      for (const next of [
        column > 0 ? pixel - 1 : -1,
        column < width - 1 ? pixel + 1 : -1,
        pixel - width,
        pixel + width,
      ]) {
        if (next < 0 || next >= known.length || patch.has(next) || differ(next, start) > LIKE) continue
        patch.add(next)
        queue.push(next)
      }
      if (patch.size > known.length * TEAR.most) break
    }
    if (patch.size < known.length * TEAR.least || patch.size > known.length * TEAR.most) continue
    const rim = Math.round(Math.min(width, height) * TEAR.rim)
    const side = x < width / 2 ? 1 : -1
    if (!isTriangle(patch, start, side, y < height / 2 ? width : -width)) continue
    let [contrast, count] = [0, 0]
    for (const pixel of patch) {
      const beyond = pixel + side * rim * 2
      if (patch.has(pixel + side) || beyond < 0 || beyond >= known.length) continue
      contrast += differ(beyond, start) / 3
      count++
    }
    if (!count || contrast / count < LEAST_CONTRAST) continue
    // The white of the torn paper goes too.
    for (const pixel of patch)
      for (const step of [0, rim, -rim, rim * width, -rim * width, side * (rim >> 1), (rim >> 1) * width])
        if (pixel + step >= 0 && pixel + step < known.length) known[pixel + step] = 0
  }
  return known
}

/** A corner tears off along one line. Skies and walls that reach a corner have other shapes. */
function isTriangle(patch: Set<number>, start: number, across: number, down: number): boolean {
  const reach = (step: number) => {
    let count = 0
    while (patch.has(start + step * count)) count++
    return count
  }
  const share = patch.size / (reach(across) * reach(down))
  return share > 0.36 && share < 0.68
}
