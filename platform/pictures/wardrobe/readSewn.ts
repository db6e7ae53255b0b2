import type { Raster } from '../kit/Raster'
import { SEWN, type Sewn } from './openGarment'

export type Shades = { cloth: Raster; second: number[]; third: number[] }

const toLight = Float32Array.from({ length: 256 }, (_, value) => (value / 255) ** 2.2)
/** How much of the light and shade of the mannequin's neck is added to that of somebody's own. */
const ON_SKIN = 0.5

/** Reads what a place of the garment looks like; says how much of it there is, and how much of that is bare skin. */
export function readSewn(sewn: Sewn, { cloth, second, third }: Shades) {
  const { width, height } = SEWN
  const [other, trim] = [second, third].map(shade => shade.map(value => toLight[Math.round(value)]))
  const wrap = (place: number, size: number) => ((place % size) + size) % size
  return (x: number, y: number, skin: ArrayLike<number>, colour: number[]) => {
    if (x < 0 || y < 0 || x > width - 2) return { cover: 0, bare: 0 }
    const [column, row] = [Math.floor(x), Math.min(height - 2, Math.floor(y))]
    const [u, v, at] = [x - column, Math.min(1, y - row), row * width + column]
    const mix = (plane: Float32Array) => {
      const upper = plane[at] * (1 - u) + plane[at + 1] * u
      return upper * (1 - v) + (plane[at + width] * (1 - u) + plane[at + width + 1] * u) * v
    }
    const cover = mix(sewn.cover)
    if (cover < 0.004) return { cover: 0, bare: 0 }
    const [light, bare, isOther, isTrim] = [sewn.light, sewn.skin, sewn.second, sewn.third].map(mix)
    const from = wrap(Math.round(y + mix(sewn.down)), cloth.height) * cloth.width
    const tile = (from + wrap(Math.round(x + mix(sewn.across)), cloth.width)) * 3
    const rest = Math.max(0, 1 - bare - isOther - isTrim)
    const onSkin = light ** ON_SKIN
    for (let channel = 0; channel < 3; channel++) {
      const dye =
        toLight[cloth.data[tile + channel]] * rest + other[channel] * isOther + trim[channel] * isTrim
      // Even black cloth shines a little where light falls on it.
      const lit = dye * light + toLight[Math.round(skin[channel])] * onSkin * bare + 0.006 * light * light
      colour[channel] = 255 * lit ** (1 / 2.2)
    }
    return { cover, bare }
  }
}
