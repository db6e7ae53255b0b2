import type { Raster } from '../pictures/kit/Raster'
import type { Size } from './plane/resizePlane'

/** How alike neighbours are on either side of an outline: more so where it runs between them. */
const [ALIKE, ACROSS] = [0.012, 0.15]
const SMALLEST = 24
const ROUNDS = 3
/** What is nearer to nothing or to all of it has no other colour in it. */
const PURE = 0.004

type Level = Size & { cover: Float32Array; seen: Float32Array; own: Float32Array; wall: Float32Array }

/**
 * The colours of somebody alone, without those of the wall that shines through along their outline: of the two, each
 * changes as little as it can from place to place. What is coarse in them is found first.
 */
export function freeColours({ data, width, height }: Raster, cover: Float32Array): Raster {
  let level: Level = {
    width,
    height,
    cover,
    seen: Float32Array.from(data),
    own: Float32Array.from(data),
    wall: Float32Array.from(data),
  }
  const levels = [level]
  while (Math.min(level.width, level.height) > SMALLEST) {
    level = halve(level)
    levels.push(level)
  }
  for (const [index, finer] of levels.toReversed().entries()) {
    if (index) takeOver(finer, level)
    level = finer
    for (let round = 0; round < ROUNDS * (index ? 1 : 8); round++) part(level)
  }
  const result = Uint8Array.from(data)
  for (let pixel = 0; pixel < cover.length; pixel++) {
    if (cover[pixel] > 1 - PURE) continue
    for (let at = pixel * 3; at < pixel * 3 + 3; at++) result[at] = Math.min(255, Math.max(0, level.own[at]))
  }
  return { data: result, width, height }
}

/** The same in half the size: each side has the mean of its own colours. */
function halve({ width, height, cover, seen }: Level): Level {
  const [across, down] = [width >> 1, height >> 1]
  const small = new Float32Array(across * down)
  const [all, own, wall] = [0, 1, 2].map(() => new Float32Array(across * down * 3))
  for (let y = 0, to = 0; y < down; y++)
    for (let x = 0; x < across; x++, to++) {
      const from = y * 2 * width + x * 2
      const four = [from, from + 1, from + width, from + width + 1]
      const sum = cover[four[0]] + cover[four[1]] + cover[four[2]] + cover[four[3]]
      small[to] = sum / 4
      for (let channel = 0; channel < 3; channel++) {
        let [mean, front] = [0, 0]
        for (const pixel of four) {
          mean += seen[pixel * 3 + channel]
          front += seen[pixel * 3 + channel] * cover[pixel]
        }
        const at = to * 3 + channel
        all[at] = mean / 4
        own[at] = sum > 0.01 ? front / sum : mean / 4
        wall[at] = sum < 3.99 ? (mean - front) / (4 - sum) : mean / 4
      }
    }
  return { width: across, height: down, cover: small, seen: all, own, wall }
}

/** Where a side can't be seen, it has the colour that it has in less detail. */
function takeOver(finer: Level, { width, height, own, wall }: Level) {
  for (let y = 0, pixel = 0; y < finer.height; y++)
    for (let x = 0; x < finer.width; x++, pixel++) {
      const from = (Math.min(height - 1, y >> 1) * width + Math.min(width - 1, x >> 1)) * 3
      const value = finer.cover[pixel]
      for (let channel = 0; channel < 3; channel++) {
        if (value <= 1 - PURE) finer.own[pixel * 3 + channel] = own[from + channel]
        if (value >= PURE) finer.wall[pixel * 3 + channel] = wall[from + channel]
      }
    }
}

/** Parts each mixed colour into two that are like those beside them. */
function part({ width, cover, seen, own, wall }: Level) {
  const last = cover.length - width
  for (let pixel = 0; pixel < cover.length; pixel++) {
    const share = cover[pixel]
    if (share < PURE || share > 1 - PURE) continue
    const x = pixel % width
    const near = [
      x ? pixel - 1 : pixel,
      x < width - 1 ? pixel + 1 : pixel,
      pixel >= width ? pixel - width : pixel,
      pixel < last ? pixel + width : pixel,
    ]
    let held = 0
    const ties = near.map(other => {
      const tie = ALIKE + ACROSS * Math.abs(share - cover[other])
      held += tie
      return tie
    })
    const rest = 1 - share
    const [first, both, second] = [share * share + held, share * rest, rest * rest + held]
    const whole = 1 / (first * second - both * both)
    for (let channel = 0; channel < 3; channel++) {
      let [front, back] = [share * seen[pixel * 3 + channel], rest * seen[pixel * 3 + channel]]
      for (let side = 0; side < 4; side++) {
        front += ties[side] * own[near[side] * 3 + channel]
        back += ties[side] * wall[near[side] * 3 + channel]
      }
      own[pixel * 3 + channel] = Math.min(255, Math.max(0, (second * front - both * back) * whole))
      wall[pixel * 3 + channel] = Math.min(255, Math.max(0, (first * back - both * front) * whole))
    }
  }
}
