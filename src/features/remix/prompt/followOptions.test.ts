/*
 * Checks which answer a form holds after its three options were changed: renamed, removed, moved
 * or all gone, and also when the answer was never one of them.
 */
import { expect, test } from 'vitest'
import { followOptions } from './followOptions'

const BEFORE = ['calm', 'late', 'nervous']

test.each([
  ['renamed', 'calm', ['proud', 'late', 'nervous'], 'proud'],
  ['removed', 'calm', ['late', 'nervous'], 'late'],
  ['removed from the end', 'nervous', ['calm', 'late'], 'late'],
  ['moved', 'late', ['late', 'nervous'], 'late'],
  ['the last to go', 'calm', [], ''],
  ['no option but somebody’s own words', 'hungry', ['proud'], 'hungry'],
  ['not given', '', ['proud'], ''],
])('an answer that is %s', (_, answer, after, expected) => {
  expect(followOptions(answer, BEFORE, after)).toBe(expected)
})
