/*
 * Sends each address through readAppFilter and then toAppQuery, so that one case covers both what
 * is accepted and what is asked for. The same '0' with '101' gives an owner undefined, but a
 * visitor sortType 101.
 */
import { expect, test } from 'vitest'
import { readAppFilter, toAppQuery } from './appFilter'

test.each([
  ['everything', {}, true, { sortType: 1 }],
  [
    'what is recommended',
    { state: '10&10', keyword: 'cat' },
    true,
    { sortType: 1, state: 10, auditState: 10, keyword: 'cat' },
  ],
  ['what is not published', { state: '0' }, true, { sortType: 1, state: 0 }],
  ['nothing, as what was never published has no runs', { state: '0', sortType: '101' }, true, undefined],
  ['no state to visitors', { state: '0', sortType: '101' }, false, { sortType: 101 }],
  ['nothing that an address makes up', { state: '7', sortType: 'x' }, true, { sortType: 1 }],
])('a profile asks for %s', (_, address, isOwn, query) => {
  expect(toAppQuery(readAppFilter(address, isOwn))).toEqual(query)
})
