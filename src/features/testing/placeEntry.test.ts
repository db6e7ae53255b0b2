// @vitest-environment happy-dom
import { beforeEach, expect, test } from 'vitest'
import { readPlace, snapToSide } from './placeEntry'

beforeEach(() => void Object.assign(window, { innerWidth: 390, innerHeight: 800 }))

// In this window x ends at 390 − 40 − 4 = 346 and y at 756; without a readable place, y is 800 −
// 40 − 80 = 680.
test.each([
  [null, { x: 346, y: 680 }],
  ['{"x":10,"y":24}', { x: 10, y: 24 }],
  ['{"x":"10"}', { x: 346, y: 680 }],
  ['not JSON', { x: 346, y: 680 }],
  // The window was larger then.
  ['{"x":900,"y":2000}', { x: 346, y: 756 }],
])('the button returns to where it was left: %s', (stored, place) => {
  expect(readPlace(stored)).toEqual(place)
})

// The middle decides: 170 + 20 lies left of 195, 180 + 20 does not.
test.each([
  [{ x: 170, y: 300 }, 4],
  [{ x: 180, y: 300 }, 346],
])('let go, it moves to the nearer side', (place, x) => {
  expect(snapToSide(place)).toEqual({ x, y: 300 })
})
