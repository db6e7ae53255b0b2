/*
 * Checks how a stored prompt is cut into tokens, and how blanks are kept when it is edited. Inputs
 * appear in brackets in the expected lists, which tells them from plain text with the same words.
 */
import { expect, test } from 'vitest'
import { makeInput } from './prompt.fixture'
import { hardenTypedSpaces, promptTokens } from './promptTokens'

const inputs = [makeInput('x', ['a shirt']), makeInput('y', [''], { title: 'Colour' })]

test.each([
  ['', []],
  [`in \${x}\${y}!`, ['in ', '[a shirt]', '[Colour]', '!']],
  ['one\n\ntwo\\nthree', ['one', '\n', '\n', 'two', '\n', 'three']],
  // Nobody knows it: it stands for itself.
  [`\${z}`, [`[\${z}]`]],
  [`$5 {a} \${\${x}`, ['$', '5 ', '{', 'a', '}', ' ', '$', '{', '[a shirt]']],
  ['a \\ b\u00a0c', ['a \\ b c']],
])('%j is read part by part', (text, parts) => {
  const read = promptTokens(text, inputs)
  expect(read.map(({ type, value }) => (type === 'input' ? `[${value}]` : value))).toEqual(parts)
})

test('only the blanks that were typed become no-break spaces', () => {
  const before = 'a red boat\\non a lake'
  const after = hardenTypedSpaces('a red boat\non a very deep lake', before)
  // The first 16 characters and the last 4 match, which is all of the old text, so "very deep "
  // counts as typed.
  expect(after).toBe('a red boat\non a very\u00a0deep\u00a0lake')
  expect(hardenTypedSpaces('a red\non a very deep lake', after)).toBe('a red\non a very\u00a0deep\u00a0lake')
  expect(hardenTypedSpaces('two words', '')).toBe('two\u00a0words')
})
