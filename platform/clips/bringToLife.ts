import { createRandom } from '../pictures/kit/chance'
import type { Raster } from '../pictures/kit/Raster'
import type { Photo } from '../sight/Seen'
import { liftPerson, moveLayers, type Pose } from './liftPerson'
import { sway } from './motion'
import { type Expression, moveFace } from './moveFace'
import { ripple } from './ripple'

const MOST_FACES = 4
export const WATER = /water|\bsea\b|river|canal|lake|harbour|quay|waves|reflection/

/** People sway before the ground behind them, blink, and do what the words say as far as a cut-out can. */
export function bringToLife(photo: Photo, wish: string, seconds: number): (time: number) => Raster {
  const layers = liftPerson(photo)
  const faces = photo.seen.faces.slice(0, MOST_FACES)
  const pose = GAITS.find(([pattern]) => pattern.test(wish))?.[1]
  const express = EXPRESSIONS.find(([pattern]) => pattern.test(wish))?.[1] ?? blink
  return time => {
    const expression = express(time)
    const isCalm = Object.values(expression).every(value => !value)
    const front = isCalm
      ? layers.front
      : faces.reduce((raster, face) => moveFace(raster, face, expression), layers.front)
    const back = WATER.test(wish) ? ripple(layers.back, time * Math.round(seconds / 2)) : layers.back
    const moment = moveLayers({ ...layers, front, back }, time, pose?.(time, seconds))
    drawDust(moment, time)
    return moment
  }
}

/** A figure leans and stretches from its feet: that is all that a cut-out can do. */
const GAITS: [RegExp, (time: number, seconds: number) => Pose][] = [
  [
    /danc|shimmy|\bspins?\b|waltz|polka|groov|disco/,
    (time, seconds) => ({ lean: sway(time, seconds) * 0.09, stretch: Math.abs(sway(time, seconds)) * 0.05 }),
  ],
  [
    /jump|\bhops?\b|\bleap/,
    (time, seconds) => ({ lean: 0, stretch: Math.max(0, sway(time, seconds)) * 0.11 }),
  ],
  [
    /laugh|giggl|shak(?:es|ing)|shiver|trembl|twitch/,
    (time, seconds) => ({ lean: sway(time, seconds * 4) * 0.008, stretch: sway(time, seconds * 3) * 0.012 }),
  ],
  [
    /\bbows?\b|\bnods?\b|\bsinks?\b|kneel/,
    time => ({ lean: 0, stretch: -0.1 * Math.sin(time * Math.PI) ** 2 }),
  ],
  [
    /walk|\bsteps?\b|\brun(?:s|ning)?\b|march/,
    (time, seconds) => ({ lean: sway(time, seconds) * 0.02, stretch: Math.abs(sway(time, seconds)) * 0.025 }),
  ],
  [
    /wav(?:es|ing) (?!of)|\btilts?\b|\bleans?\b|\bturns?\b/,
    time => ({ lean: sway(time, 2) * 0.05, stretch: 0 }),
  ],
]

const BLINKS = [0.3, 0.74]
const BLINK_TIME = 0.045

/** Lids come down fast, and one hardly sees it. */
function blink(time: number): Expression {
  const distance = Math.min(...BLINKS.map(moment => Math.abs(moment - time)))
  return { blink: distance < BLINK_TIME ? Math.min(1, (1 - distance / BLINK_TIME) * 1.8) : 0 }
}

/** Between two moments something comes, stays for a while, and goes. */
const pulse = (time: number, start: number, end: number, strength: number) =>
  time > start && time < end
    ? Math.min(1, Math.sin(((time - start) / (end - start)) * Math.PI) * strength)
    : 0

const smile = (time: number): Expression => ({ ...blink(time), smile: pulse(time, 0.1, 0.95, 1.8) })

const EXPRESSIONS: [RegExp, (time: number) => Expression][] = [
  [/wink/, time => ({ wink: pulse(time, 0.42, 0.66, 1.7), smile: pulse(time, 0.3, 0.95, 1.5) })],
  [
    /slow blink|closes? (?:both|its|the|her|his) eyes|asleep|sleep/,
    time => ({ blink: pulse(time, 0.25, 0.8, 2) }),
  ],
  [/smil|laugh|giggl|grin|happy|proud/, smile],
]

const GRAINS = 16

function drawDust({ data, width, height }: Raster, time: number) {
  const random = createRandom(11)
  for (let grain = 0; grain < GRAINS; grain++) {
    const [startX, startY, size, phase] = [random(), random(), 1.5 + random() * 3, random()]
    const x = (((startX + time * (0.06 + size * 0.02)) % 1) * 1.1 - 0.05) * width
    const y = startY * height + sway(time, 1, phase) * 9
    const glow = 70 * (0.55 + 0.45 * sway(time, 1, phase))
    for (let row = Math.floor(y - size * 2); row <= y + size * 2; row++) {
      for (let column = Math.floor(x - size * 2); column <= x + size * 2; column++) {
        if (row < 0 || column < 0 || row >= height || column >= width) continue
        const light = glow * Math.exp(-((row - y) ** 2 + (column - x) ** 2) / (size * size))
        const at = (row * width + column) * 3
        for (let channel = 0; channel < 3; channel++)
          data[at + channel] = Math.min(255, data[at + channel] + light * [1, 0.94, 0.78][channel])
      }
    }
  }
}
