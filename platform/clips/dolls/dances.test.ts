/*
 * Samples each dance over one round and checks that its poses are complete and its loop closes.
 */
import { expect, test } from 'vitest'
import { FLOAT, FLY, FORECAST, POLKA, STREET, walk } from './dances'
import { playPoses } from './Pose'

const MOMENTS = Array.from({ length: 49 }, (_, frame) => frame / 48)

test.each([
  ['polka', (time: number) => playPoses(POLKA, time)],
  ['street', (time: number) => playPoses(STREET, time)],
  ['kites', (time: number) => playPoses(FLY, time)],
  ['forecast', (time: number) => playPoses(FORECAST, time)],
  ['moon', (time: number) => playPoses(FLOAT, time)],
  ['puppet', walk],
])('in the dance of %s every joint has its place, and it begins again where it ended', (_, dance) => {
  for (const { hands, feet, ...rest } of MOMENTS.map(dance)) {
    const places = [...hands, ...feet]
    // A table row with five numbers for hands would give a second place of three.
    expect(places.map(place => place.length)).toEqual([2, 2, 2, 2])
    expect([...places.flat(), ...Object.values(rest)].every(Number.isFinite)).toBe(true)
  }
  // At exactly 1 `playPoses` is back at its first pose, so only a moment just before shows a jump.
  const [first, last] = [dance(0), dance(0.9999)]
  expect(Math.hypot(first.x - last.x, first.hop - last.hop)).toBeLessThan(1)
})
