// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { buildFilterQuery } from '#/foundation/util/urlQuery'

/**
 * The query is built from window.location.search, so each case first sets the address;
 * replaceState does that without loading a page.
 */
const open = (address: string) => history.replaceState(null, '', address)

test.each([
  ['?labelId=7&topAppId=a&x=1', { labelId: '' }, '?x=1'],
  ['?x=1', { labelId: '2005' }, '?labelId=2005&x=1'],
  ['?keyword=cat', { labelId: 'a&b=c' }, '?labelId=a%26b%3Dc'],
  ['', { labelId: undefined }, ''],
])('a feed at "%s" with %o is found at "%s"', (before, filter, after) => {
  // The slash lets the empty case clear the last one's query.
  open(`/${before}`)
  expect(buildFilterQuery(filter)).toBe(after)
})
