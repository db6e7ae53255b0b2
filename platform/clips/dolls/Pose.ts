import type { Point } from '../../sight/Seen'

/** How a paper doll holds itself. Its feet stand around (0, 0); lengths are in units of the doll, angles in degrees. */
export type Pose = {
  /** Where it is, and how high above the ground it hops. */
  x: number
  hop: number
  /** How far the hips are aside, and how deep it bends its knees. */
  hips: number
  sink: number
  lean: number
  nod: number
  /** 1 looks at us, 0 is seen from the edge, -1 is the other way round. */
  turn: number
  /** 0 bends the knees outwards, 1 bends them forwards, to the right. */
  stride: number
  /** From the shoulder outwards and up. */
  hands: [Point, Point]
  /** From the middle outwards and up. */
  feet: [Point, Point]
}

export const REST: Pose = {
  x: 0,
  hop: 0,
  hips: 0,
  sink: 3,
  lean: 0,
  nod: 0,
  turn: 1,
  stride: 0,
  hands: [
    [16, -54],
    [16, -54],
  ],
  feet: [
    [13, 0],
    [13, 0],
  ],
}

/** Poses as a table: a row for each, with names and their numbers. What a row leaves out is as at rest. */
export const readPoses = (table: string): Pose[] =>
  table
    .trim()
    .split('\n')
    .map(row => {
      const pose: Record<string, unknown> = { ...REST }
      for (const [, name, numbers] of row.matchAll(/([a-z]+)((?: +-?\d+)+)/g)) {
        const values = numbers.trim().split(/ +/).map(Number)
        pose[name] = values.length > 1 ? [values.slice(0, 2), values.slice(2)] : values[0]
      }
      return pose as Pose
    })

/** Key poses at equal distances, the last of which leads to the first again: each is held a little, and left softly. */
export function playPoses(poses: Pose[], time: number): Pose {
  const place = time * poses.length
  const [index, share] = [Math.floor(place) % poses.length, place % 1]
  const soft = Math.min(1, share * 1.35)
  const [from, to] = [poses[index], poses[(index + 1) % poses.length]]
  return blend(from, to, soft * soft * (3 - 2 * soft))
}

function blend<Value extends number | object>(from: Value, to: Value, share: number): Value {
  if (typeof from === 'number') return (from + ((to as number) - from) * share) as Value
  const mixed = Object.entries(from).map(([key, value]) => [
    key,
    blend(value, (to as Record<string, number>)[key], share),
  ])
  return (Array.isArray(from) ? mixed.map(([, value]) => value) : Object.fromEntries(mixed)) as Value
}
