/*
 * Checks that the ground comes out dark enough for white words, and that text other than six hex
 * digits gives none.
 */
import { expect, test } from 'vitest'
import { groundTone } from './groundTone'

test.each([
  ['8fb9c9', 'a sea stays blue'],
  ['f8f8e8', 'paper becomes dark'],
  ['ffffff', 'white, too'],
])('%s: %s', color => {
  // Without a colour all three are undefined, the sum is NaN, and the test fails.
  const [red, green, blue] = groundTone(color)?.match(/\d+/g)?.map(Number) ?? []
  expect(
    0.2126 * (red / 255) ** 2.2 + 0.7152 * (green / 255) ** 2.2 + 0.0722 * (blue / 255) ** 2.2,
  ).toBeLessThan(0.1)
  if (color === '8fb9c9') expect(blue).toBeGreaterThan(red + 30)
})

test.each(['', 'black', 'red;--x:url(//example.com)'])('%j is no colour of ours', text =>
  expect(groundTone(text)).toBeUndefined(),
)
