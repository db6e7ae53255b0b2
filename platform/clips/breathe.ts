import { boundFigure } from '../pictures/guests/inviteGuest'
import { findHair, type HairField } from '../pictures/heads/findHair'
import { measureFace } from '../pictures/heads/measureFace'
import type { Raster } from '../pictures/kit/Raster'
import { blurPlane } from '../sight/plane/blurPlane'
import { resizePlane } from '../sight/plane/resizePlane'
import { rise } from '../sight/plane/rise'
import type { Photo, Point } from '../sight/Seen'
import { sway, TURN } from './motion'

/** How a place moves is worked out once for so many pixels each way. */
const STEP = 8
/** A breath takes so many seconds. */
const BREATH = 2.6
/** How far a chest rises and gets wider, and how far a head turns aside, in lengths from the eyes to the chin. */
const [RISE, WIDER, ASIDE] = [0.1, 0.04, 0.04]
/** How far that leans, in radians. */
const LEAN = 0.024
/** How far wind moves the tips of long hair, in such lengths, and leaves, in parts of a picture's width. */
const [WIND, RUSTLE] = [0.07, 0.0032]
/** Nothing comes in from beyond a photo: so near to its sides all keeps still, in parts of its width. */
const STILL_RIM = 0.07
/** How high the nearest waves go, in parts of the width. */
const WAVE = 0.0095

/** Who breathes: where the head is, what it turns around, and a length to measure by. */
type Living = { head: Point; neck: Point; length: number; hair?: HairField; isAnimal?: boolean }

/**
 * Everybody breathes and moves their head a little, and wind is in hair and leaves. What lies beside them bends with
 * them, so that nothing tears.
 */
export function breathe(
  photo: Photo,
  seconds: number,
  shore?: number,
): (picture: Raster, time: number) => Raster {
  const { width, height, figure } = photo.seen
  const living = findLiving(photo)
  const grid = { width: Math.ceil(width / STEP) + 2, height: Math.ceil(height / STEP) + 2 }
  const reach = Math.max(0, ...living.map(({ length }) => length)) / STEP
  const bodies = blurPlane(
    resizePlane(figure, photo.seen, grid),
    grid.width,
    Math.max(1, Math.round(reach * 0.4)),
  )
  const count = grid.width * grid.height
  const nodes = Array.from({ length: count }, (_, node) => {
    const [x, y] = [(node % grid.width) * STEP, Math.floor(node / grid.width) * STEP]
    const far = living.map(({ head, length }) => Math.hypot(x - head[0], y - head[1]) / length)
    const who = far.indexOf(Math.min(...far))
    const leaf = findLeaf(photo, x, y)
    if (who < 0) return { ...STILL, leaf }
    const { neck, length, hair, isAnimal } = living[who]
    const below = (y - neck[1]) / length
    const lock = hair && far[who] > 0.9 ? hair.at(...hair.place(x, y)) * rise(0.9, 2.4, far[who]) : 0
    return {
      who,
      x: x - neck[0],
      y: y - neck[1],
      // The head of an animal that watches keeps still.
      turn: isAnimal ? 0 : rise(2.6, 1.1, far[who]) * rise(0.6, -0.4, below),
      chest: rise(0.05, 0.6, bodies[node]) * rise(2.6, 0, below),
      side: Math.max(-1, Math.min(1, (x - neck[0]) / length / 1.5)),
      lock,
      leaf: leaf * (1 - bodies[node]),
      phase: y / length / 2.2,
    }
  })
  const leaves = blurPlane(
    Float32Array.from(nodes, ({ leaf }) => leaf),
    grid.width,
    2,
  )
  const water = blurPlane(
    Float32Array.from(nodes, (_, node) =>
      shore === undefined
        ? 0
        : findWater(photo, (node % grid.width) * STEP, Math.floor(node / grid.width) * STEP),
    ),
    grid.width,
    2,
  )
  // The nearer, the higher. Banks and whoever stands before them don't move along.
  const waves = water.map(
    (share, node) =>
      rise(0.7, 1, share) *
      rise(0.3, 0.05, bodies[node]) *
      rise(shore ?? 0, 0.8, (Math.floor(node / grid.width) * STEP) / height),
  )
  const rims = nodes.map((_, node) => {
    const [x, y] = [(node % grid.width) * STEP, Math.floor(node / grid.width) * STEP]
    return rise(0, width * STILL_RIM, Math.min(x, y, width - 1 - x, height - 1 - y))
  })
  const breaths = Math.max(1, Math.round(seconds / BREATH))
  const [across, down] = [new Float32Array(count), new Float32Array(count)]
  return (picture, time) => {
    const moves = living.map(({ length }, index) => ({
      breath: length * (0.5 - 0.5 * Math.cos(time * breaths * TURN)),
      aside: length * ASIDE * sway(time, breaths, index * 0.23),
      lean: LEAN * sway(time, breaths, index * 0.23),
      wind: length * WIND,
    }))
    for (const [node, { who, x, y, turn, chest, side, lock, phase }] of nodes.entries()) {
      const { breath, aside, lean, wind } = moves[who] ?? NO_MOVE
      const [column, row] = [node % grid.width, Math.floor(node / grid.width)]
      const rustle = leaves[node] * width * RUSTLE
      const wave = waves[node] * width * WAVE
      across[node] =
        rims[node] *
        (turn * (aside - lean * y) +
          chest * side * WIDER * breath +
          lock * wind * sway(time, breaths * 2, -phase) +
          rustle * sway(time, breaths * 2, column * 0.07 + row * 0.045) +
          wave * sway(time, breaths * 2, column * 0.031 - row * 0.09))
      down[node] =
        rims[node] *
        (turn * lean * x -
          chest * RISE * breath +
          rustle * 0.5 * sway(time, breaths * 3, column * 0.05 - row * 0.08) +
          wave *
            (0.7 * sway(time, breaths * 2, row * 0.11 + 0.25) + 0.4 * sway(time, breaths * 3, column * 0.06)))
    }
    return bend(picture, grid.width, across, down)
  }
}

const STILL = { who: -1, x: 0, y: 0, turn: 0, chest: 0, side: 0, lock: 0, phase: 0 }
const NO_MOVE = { breath: 0, aside: 0, lean: 0, wind: 0 }

/** How green a place is. */
function findLeaf({ raster: { data, width, height } }: Photo, x: number, y: number): number {
  const at = (Math.min(height - 1, y) * width + Math.min(width - 1, x)) * 3
  const [red, green, blue] = [data[at], data[at + 1], data[at + 2]]
  return rise(4, 26, green * 1.04 - Math.max(blue, red))
}

/** How surely a place is water: no redder than grey. */
function findWater({ raster: { data, width, height } }: Photo, x: number, y: number): number {
  const at = (Math.min(height - 1, y) * width + Math.min(width - 1, x)) * 3
  const [red, green, blue] = [data[at], data[at + 1], data[at + 2]]
  return rise(3, -3, red - Math.max(green, blue))
}

function findLiving(photo: Photo): Living[] {
  const { faces } = photo.seen
  if (faces.length)
    return faces.map(face => {
      const { eyes, chin, length } = measureFace(face)
      const middle: Point = [(eyes[0] + chin[0]) / 2, (eyes[1] + chin[1]) / 2]
      return {
        head: middle,
        neck: [chin[0], chin[1] + length * 0.5],
        length,
        hair: findHair(photo, face),
      }
    })
  // Animals are highest where their heads are.
  const box = boundFigure(photo.seen)?.box
  if (!box) return []
  const { x, y, width, height } = box
  const length = Math.min(width, height) * 0.2
  return [
    {
      head: [x + width / 2, y + length * 1.5],
      neck: [x + width / 2, y + length * 3],
      length,
      isAnimal: true,
    },
  ]
}

/** Takes each pixel from where it came; the ways are given for every `STEP` pixels. */
function bend(
  { data, width, height }: Raster,
  columns: number,
  across: Float32Array,
  down: Float32Array,
): Raster {
  const result = new Uint8Array(data.length)
  const below = width * 3
  for (let y = 0, to = 0; y < height; y++) {
    const [row, v] = [Math.floor(y / STEP) * columns, (y % STEP) / STEP]
    for (let x = 0; x < width; x++, to += 3) {
      const node = row + ((x / STEP) | 0)
      const u = (x % STEP) / STEP
      const read = (plane: Float32Array) => {
        const upper = plane[node] + (plane[node + 1] - plane[node]) * u
        const lower = plane[node + columns] + (plane[node + columns + 1] - plane[node + columns]) * u
        return upper + (lower - upper) * v
      }
      const [fromX, fromY] = [
        Math.min(width - 1.001, Math.max(0, x - read(across))),
        Math.min(height - 1.001, Math.max(0, y - read(down))),
      ]
      const [left, top] = [fromX | 0, fromY | 0]
      const [right, low] = [fromX - left, fromY - top]
      const at = (top * width + left) * 3
      for (let channel = at; channel < at + 3; channel++) {
        const upper = data[channel] + (data[channel + 3] - data[channel]) * right
        const lower = data[channel + below] + (data[channel + below + 3] - data[channel + below]) * right
        result[to + channel - at] = upper + (lower - upper) * low + 0.5
      }
    }
  }
  return { data: result, width, height }
}
