/*
 * Worked widths pin the count down to the pixel: of three chips of 100, room 260 keeps two and 259
 * one.
 */
import { expect, test } from 'vitest'
import { countOnFirstLine } from './countOnFirstLine'

test.each([
  ['all fit', [100, 100, 84], 300, 3],
  ['the button fits beside them', [100, 100, 100], 260, 2],
  ['the last one makes room for the button', [100, 100, 100], 259, 1],
  ['there is hardly room for one', [100, 100], 120, 0],
])('%s', (_, widths, room, count) => {
  expect(countOnFirstLine(widths, room)).toBe(count)
})
