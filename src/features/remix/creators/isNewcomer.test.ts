/*
 * Checks isNewcomer at its limit: one second later is new; the same second, earlier, unreadable or
 * absent dates are not.
 */
import { expect, test } from 'vitest'
import { isNewcomer } from './isNewcomer'

test.each([
  ['2025-09-23 00:00:01', true],
  ['2025-09-23 00:00:00.0', false],
  ['2025-09-22 23:59:59', false],
  ['some day', false],
  ['', false],
  [undefined, false],
])('an account of %s: new %s', (createDate, isNew) => {
  expect(isNewcomer(createDate)).toBe(isNew)
})
