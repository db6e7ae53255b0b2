// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { readHistory, writeHistory } from './searchHistory'

// Whatever is logged as an error while the unreadable texts are parsed stays out of the test
// output.
vi.spyOn(console, 'error').mockImplementation(() => {})

/**
 * Two terms more than the ten that are kept.
 */
const MANY = Array.from({ length: 12 }, (_, index) => `term ${index}`)

test.each([
  ['nobody has searched yet', null, [], { ann: ['new'] }],
  ['each user has a list', '{"ann":["cat"],"bob":["dog"]}', ['cat'], { ann: ['new', 'cat'], bob: ['dog'] }],
  ['all users share an old list', '["cat","dog"]', ['cat', 'dog'], ['new', 'cat', 'dog']],
  [
    'the oldest of many terms goes',
    JSON.stringify({ ann: MANY }),
    MANY.slice(0, 10),
    { ann: ['new', ...MANY.slice(0, 9)] },
  ],
  ['an empty text', '', [], { ann: ['new'] }],
  ['a broken text', '{"ann":["ca', [], { ann: ['new'] }],
  ['a text that holds something else', '{"ann":{"cat":1},"bob":["dog"]}', [], { ann: ['new'], bob: ['dog'] }],
])('%s', (_, stored, read, written) => {
  const terms = readHistory(stored, 'ann')
  expect(terms).toEqual(read)
  // What was just read goes back behind a new term. With ten terms read that makes eleven, so
  // `term 9` falls off the end.
  expect(JSON.parse(writeHistory(stored, 'ann', ['new', ...terms]))).toEqual(written)
})
