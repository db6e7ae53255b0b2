import type { Raster } from '../pictures/kit/Raster'
import type { Photo } from '../sight/Seen'
import { breathe } from './breathe'
import { liftPerson, moveLayers, type Pose } from './liftPerson'
import { sway } from './motion'
import { type Expression, moveFace } from './moveFace'
import { passLight } from './passLight'
import { ripple } from './ripple'

const MOST_FACES = 4
export const WATER = /water|\bsea\b|river|canal|lake|harbour|quay|waves|reflection/

export const STILL_CAMERA = /camera (?:stays still|does not move)/

/** People breathe, blink, and do what the words say as far as a cut-out can. Where nobody is, one comes closer. */
export function bringToLife(photo: Photo, wish: string, seconds: number): (time: number) => Raster {
  const { figure, faces } = photo.seen
  const pose = GAITS.find(([pattern]) => pattern.test(wish))?.[1]
  const express = EXPRESSIONS.find(([pattern]) => pattern.test(wish))?.[1] ?? blink
  let last = { values: '', raster: photo.raster }
  const look = (time: number) => {
    const expression = express(time)
    if (Object.values(expression).every(value => !value)) return photo.raster
    // Eyes that stay closed are drawn once.
    const values = JSON.stringify(expression)
    if (values !== last.values) {
      const raster = faces
        .slice(0, MOST_FACES)
        .reduce((moved, face) => moveFace(moved, face, expression), photo.raster)
      last = { values, raster }
    }
    return last.raster
  }
  const isStill = STILL_CAMERA.test(wish)
  const move = breathe(photo, seconds, findWater(photo, wish, isStill))
  if (isStill && !pose) {
    const light = faces.length ? (picture: Raster) => picture : passLight(photo)
    return time => light(move(look(time), time), time)
  }
  if (!pose && figure.some(value => value > 0.5)) return time => move(look(time), time)
  const layers = liftPerson(photo)
  return time => {
    const still = layers.isEmpty ? move(layers.back, time) : layers.back
    const back = WATER.test(wish) ? ripple(still, time * Math.round(seconds / 2)) : still
    return moveLayers({ ...layers, front: look(time), back }, time, pose?.(time, seconds))
  }
}

/** From where on down water may be, in parts of the height: its far shore must stay where it is. */
const [ANYWHERE, BELOW_SHORE] = [0.1, 0.52]
/** How much of the lower half is as blue as water where there is some, and how much bluer than red that is. */
const [OPEN, BLUE] = [0.38, 9]

/** Where waves begin, if there are any. Nobody says so of a photo that is to breathe. */
function findWater({ raster: { data }, seen }: Photo, wish: string, isStill: boolean): number | undefined {
  if (WATER.test(wish)) return ANYWHERE
  if (!isStill || seen.faces.length) return undefined
  let [blue, all] = [0, 0]
  for (let at = Math.floor(data.length / 6) * 3; at < data.length; at += 33, all++)
    if (data[at + 2] > data[at] + BLUE && data[at + 2] > data[at + 1] - 2) blue++
  return blue > all * OPEN ? BELOW_SHORE : undefined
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
