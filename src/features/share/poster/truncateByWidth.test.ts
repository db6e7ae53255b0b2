/*
 * Checks the cut at a width of 13: 27 moons count 13.5, so 26 remain, each with both code units.
 */
import { expect, test } from 'vitest'
import { truncateByWidth } from './truncateByWidth'

test.each([
  ['twenty Latin letters', 'abcdefghijklmnopqrst', 'abcdefghijklmnopqrst'],
  ['fourteen ideographs', '月'.repeat(14), `${'月'.repeat(13)}...`],
  ['pairs of code units', '🌙'.repeat(27), `${'🌙'.repeat(26)}...`],
  ['no text', undefined, undefined],
])('a width of 13 for %s', (_, text, shown) => {
  expect(truncateByWidth(text, 13)).toBe(shown)
})
