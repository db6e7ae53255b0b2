/*
 * Tries `frameHeads` on one axis, with numbers small enough to check by hand.
 */
import { expect, test } from 'vitest'
import { frameHeads } from './frameHeads'

test.each([
  { what: 'a head at the side comes in whole', heads: [70, 90], start: 50 },
  { what: 'a whole head changes nothing', heads: [40, 60], start: 30 },
  { what: 'of a group nobody is cut through', heads: [0, 20, 30, 50, 60, 80], start: 20 },
  { what: 'a face closer than the picture stays where it is', heads: [10, 90], start: 30 },
])('$what', ({ heads, start }) => {
  const spans = heads.flatMap((from, index): [number, number][] =>
    index % 2 ? [] : [[from, heads[index + 1]]],
  )
  // A part of 40 should begin at 30; the head from 70 to 90 moves it to 90 - 40 = 50.
  expect(frameHeads(spans, 30, 40, 100)).toBe(start)
})
