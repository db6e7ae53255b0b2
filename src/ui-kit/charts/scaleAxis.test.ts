/*
 * Pins the axis for empty, all-zero and ordinary values: 1284 aims at 1541, giving steps of 309 up
 * to 1545.
 */
import { expect, test } from 'vitest'
import { scaleAxis } from './scaleAxis'

test.each([
  { values: [], top: 100, step: 20 },
  { values: [0, 0], top: 5, step: 1 },
  { values: [3, 7, 1], top: 10, step: 2 },
  { values: [412, 1284], top: 1545, step: 309 },
  { values: [1000], top: 1200, step: 240 },
])('$values stand on an axis to $top in steps of $step', ({ values, top, step }) => {
  expect(scaleAxis(values)).toEqual({ top, step })
})
