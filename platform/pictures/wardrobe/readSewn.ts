import type { Raster } from '../kit/Raster'
import { SEWN, type Sewn } from './openGarment'
import { readThreads } from './readThreads'

export type Shades = { cloth: Raster; second: number[]; third: number[] }

const NOTHING = { cover: 0, bare: 0 }
const toLight = Float32Array.from({ length: 256 }, (_, value) => (value / 255) ** 2.2)
/** Shade on skin is warm. */
const ON_SKIN = [0.42, 0.5, 0.54]
/** Cloth in a photo has softer folds than cloth alone under a lamp, and some warmth in them. */
const ON_CLOTH = [0.72, 0.76, 0.79]

/** Reads what a place of the garment looks like; says how much of it there is, and how much of that is bare skin. */
export function readSewn(sewn: Sewn, { cloth, second, third }: Shades) {
  const { width, height } = SEWN
  const [other, trim] = [second, third].map(shade => shade.map(value => toLight[Math.round(value)]))
  const wrap = (place: number, size: number) => ((place % size) + size) % size
  // Between its pixels, or stripes that lean a little get steps.
  const findPrint = (x: number, y: number) => {
    const [left, top] = [Math.floor(x), Math.floor(y)]
    const [u, v] = [x - left, y - top]
    const rows = [top, top + 1].map(row => wrap(row, cloth.height) * cloth.width)
    const columns = [left, left + 1].map(column => wrap(column, cloth.width))
    const [a, b, c, d] = rows.flatMap(row => columns.map(column => (row + column) * 3))
    return (channel: number) => {
      const read = (at: number) => toLight[cloth.data[at + channel]]
      return (read(a) * (1 - u) + read(b) * u) * (1 - v) + (read(c) * (1 - u) + read(d) * u) * v
    }
  }
  return (x: number, y: number, skin: ArrayLike<number>, colour: number[]) => {
    if (x > width - 2) return NOTHING
    const [column, row] = [Math.floor(x), Math.min(height - 2, Math.floor(y))]
    const [u, v, at] = [x - column, Math.min(1, y - row), row * width + column]
    const mix = (plane: Float32Array) => {
      const upper = plane[at] * (1 - u) + plane[at + 1] * u
      return upper * (1 - v) + (plane[at + width] * (1 - u) + plane[at + width + 1] * u) * v
    }
    const cover = mix(sewn.cover)
    if (cover < 0.004) return NOTHING
    const [light, bare, isOther, isTrim] = [sewn.light, sewn.skin, sewn.second, sewn.third].map(mix)
    const readPrint = findPrint(x + mix(sewn.across), y + mix(sewn.down))
    const rest = Math.max(0, 1 - bare - isOther - isTrim)
    const thread = readThreads(x, y)
    for (let channel = 0; channel < 3; channel++) {
      const dye = readPrint(channel) * rest + other[channel] * isOther + trim[channel] * isTrim
      // Even black cloth shines a little where light falls on it.
      const lit =
        dye * light ** ON_CLOTH[channel] * thread +
        toLight[Math.round(skin[channel])] * light ** ON_SKIN[channel] * bare +
        0.006 * light * light
      colour[channel] = 255 * lit ** (1 / 2.2)
    }
    return { cover, bare }
  }
}
