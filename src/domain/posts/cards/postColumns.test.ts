/*
 * Pins the count just below each step, on two steps, and beyond the last.
 */
import { expect, test } from 'vitest'
import { postColumns } from './postColumns'

test.each([
  [301, 1],
  [302, 2],
  [600, 2],
  [1000, 3],
  [1001, 4],
  [1300, 4],
  [1720, 5],
  [1920, 6],
  [2500, 7],
])('a wall of %i px has %i columns', (width, columns) => {
  expect(postColumns(width)).toBe(columns)
})
