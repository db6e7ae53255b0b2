import { sway, TURN } from '../motion'
import { type Pose, REST, readPoses } from './Pose'

/** Two steps to the left, two to the right, a turn and a hop. */
export const POLKA = readPoses(`
  x -8  hop 3  lean 7  nod -9  hands 30 26 8 -44  feet 34 6 8 0
  x -22 hop 12 lean -3 nod 5   hands 34 32 8 -44  feet 12 0 20 22
  x -8  hop 3  lean 7  nod -9  hands 30 26 8 -44  feet 34 6 8 0
  x 8   hop 3  lean -7 nod 9   hands 8 -44 30 26  feet 8 0 34 6
  x 22  hop 12 lean 3  nod -5  hands 8 -44 34 32  feet 20 22 12 0
  x 8   hop 2  sink 12 turn -1 hands 8 -44 8 -44  feet 14 0 14 0
  x 0   hop 30 nod 4           hands 36 44 36 44  feet 34 12 34 12
  x 0   sink 16                hands 8 -44 8 -44  feet 20 0 20 0
`)

/** Shoulders roll, a slide, and a freeze. */
export const STREET = readPoses(`
  lean 10  nod -14 hips 5  sink 8        hands 38 10 30 -34  feet 20 0 24 0
  lean -10 nod 14  hips -5 sink 8        hands 30 -34 38 10  feet 24 0 20 0
  lean 10  nod -12 hips 5  sink 12       hands 38 22 34 -20  feet 20 0 24 0
  lean -14 nod 10 hips -10 sink 22 x 26  hands 48 12 46 20   feet 46 0 12 0
  lean 14 nod -10 hips 10  sink 22 x -26 hands 46 20 48 12   feet 12 0 46 0
  hop 16   turn -1                       hands 20 50 20 50   feet 10 0 14 18
  lean -12 nod 16  hips -6 sink 10       hands 8 -44 34 50   feet 10 0 40 0
  lean -13 nod 18  hips -6 sink 11       hands 8 -44 35 50   feet 10 0 40 0
`)

/** Wind pulls at both hands. */
export const FLY = readPoses(`
  lean -7 nod 6  hips 4  sink 8       hands 34 38 30 44  feet 22 0 18 0
  lean 6  nod -8 hips -5 sink 3       hands 26 48 40 34  feet 16 0 28 0
  lean -9 nod 8  hips 6  sink 12      hands 40 30 26 48  feet 28 0 16 0
  lean 2  nod -4 hop 16               hands 30 50 30 50  feet 18 8 24 14
`)

/** First the large cloud, then the next one, then the small sun; and then it rains on whoever has said so. */
export const FORECAST = readPoses(`
  lean -4 nod 7         hands 8 -44 42 42   feet 15 0 14 0
  lean -5 nod 9         hands 8 -44 45 38   feet 15 0 14 0
  lean -2 nod 4 hips 3  hands 8 -44 56 12   feet 14 0 17 0
  lean 3  nod -4 hips 4 hands 8 -44 56 -16  feet 14 0 18 0
  sink 10 nod 8         hands 34 8 34 8     feet 20 0 20 0
  sink 15 nod -4        hands 24 48 24 48   feet 22 0 22 0
`)

/** Everything is lighter there, and takes its time. */
export const FLOAT = readPoses(`
  hop 2  sink 8  lean -3 nod 4   hands 30 20 22 -36  feet 16 0 16 0
  hop 26 lean 5  nod -8 x 14     hands 44 8 44 26    feet 20 6 28 22
  hop 40 lean 9  nod -10 x 20    hands 42 26 46 14   feet 30 18 18 4
  hop 18 lean 2  nod 2  x 8      hands 46 2 40 -6    feet 20 8 18 2
`)

/** A puppet stands and waves before it walks on. */
const WAVING = 0.36
const STEPS = 4

export function walk(time: number): Pose {
  if (time < WAVING)
    return {
      ...REST,
      lean: -4,
      nod: 6 + sway(time / WAVING, 2) * 3,
      hop: 2,
      hands: [
        [24, -44],
        [34 + sway(time / WAVING, 3) * 14, 46],
      ],
    }
  const way = (time - WAVING) / (1 - WAVING)
  // Both ends of the walk are soft.
  const size = Math.min(1, Math.sin(way * Math.PI) * 3)
  const angle = way * TURN * (STEPS / 2)
  const foot = (phase: number): [number, number] => [
    Math.cos(angle + phase) * 24 * size,
    Math.max(0, Math.sin(angle + phase)) * 20 * size,
  ]
  const [left, right] = [foot(0), foot(Math.PI)]
  return {
    ...REST,
    stride: 1,
    lean: 4 * size,
    nod: Math.sin(angle * 2) * 5 * size,
    hop: 2 + Math.abs(Math.sin(angle)) * 7 * size,
    hands: [
      [20 + Math.cos(angle) * 22 * size, -40 + 14 * size],
      [20 + Math.cos(angle + Math.PI) * 22 * size, -40 + 14 * size],
    ],
    feet: [
      [13 * (1 - size) - left[0], left[1]],
      [13 * (1 - size) + right[0], right[1]],
    ],
  }
}

/** How far the puppet has walked, from 0 to 1. */
export function strideOf(time: number): number {
  const way = Math.max(0, (time - WAVING) / (1 - WAVING))
  return way - Math.sin(way * TURN) / TURN / 1.6
}
