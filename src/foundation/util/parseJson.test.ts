// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { logger } from '#/foundation/log/logger'
import { parseJson } from './parseJson'

/**
 * Serves as both input and expected result, since an array is no string and passes through
 * unparsed.
 */
const list = [1]

test.each([
  ['{"a":1}', { a: 1 }],
  ['null', null],
  [list, list],
  [null, null],
  ['{damaged', false],
])('%j gives %j', (value, result) => {
  const log = vi.spyOn(logger, 'error').mockImplementation(() => {})
  expect(parseJson(value)).toEqual(result)
  // Here false stands for a parse failure, which must also be logged with the damaged text.
  if (result === false)
    expect(log).toHaveBeenCalledWith('util', `parse json error: ${value}`, expect.any(Error))
})
