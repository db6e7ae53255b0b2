/*
 * Checks that a season named in a wish wins over any snow in it, and that snow alone means winter.
 */
import { expect, test } from 'vitest'
import { readSeason } from './readSeason'

test.each([
  ['the same place in deep winter, washing on a line', 'winter'],
  ['the same place in high summer, fresh snow on the roofs', 'summer'],
  ['the same place in late autumn, a snowman with opinions', 'autumn'],
  ['the same view in fresh snow, blue shadow, a lamp on', 'winter'],
])('%s: %s', (wish, season) => expect(readSeason(wish)).toBe(season))
