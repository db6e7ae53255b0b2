/*
 * Checks condition texts against one fixed event, with `type` 'app' and `state` 1;
 * `process.exit()` must come out false without being run.
 */
import { expect, test } from 'vitest'
import { readCondition } from './readCondition'

test.each([
  ['', true],
  ["'app'.equals(type)", true],
  ["!'app'.equals(type)", false],
  ['1 == state', true],
  ["1 == state && 'app'.equals(type)", true],
  ["2 == state && 'app'.equals(type)", false],
  ['process.exit()', false],
])('%j holds: %s', (text, expected) => {
  expect(readCondition(text)({ type: 'app', state: 1 })).toBe(expected)
})
