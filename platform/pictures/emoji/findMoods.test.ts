/*
 * Checks that `findMoods` splits a wish at commas, spaced or not, keeps its order and fills up to
 * nine moods without repeats.
 */
import { expect, test } from 'vitest'
import { findMoods } from './moods'

test('stickers show what was asked for, in its own words, and then other moods', () => {
  const wish = 'stickers, feelings: asleep,hungry since 2019, so in love, in large letters'
  const names = findMoods(wish, 9).map(({ name }) => name)
  expect(names.slice(0, 3)).toEqual(['asleep', 'hungry since 2019', 'so in love'])
  expect(new Set(names).size).toBe(9)
  expect(names).not.toContain('delighted')
})
