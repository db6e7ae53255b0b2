/*
 * Checks both sides of the five-app threshold: four lead nowhere, and a higher level needs no
 * lower ones.
 */
import { expect, test } from 'vitest'
import { getUserLevel } from './getUserLevel'

test.each([
  [4, 4, 4, 1],
  [5, 4, 4, 2],
  [0, 5, 4, 3],
  [0, 0, 5, 4],
])(
  '%i, %i and %i published apps of the three levels make level %i',
  (level1Count, level2Count, level3Count, level) => {
    expect(getUserLevel({ level1Count, level2Count, level3Count })).toBe(level)
  },
)
