// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import '#/phone/wire'
import { writeHomeAddress } from './homeAddress'

// Each case gives the address before, the tab, the filter and the address after. Foreign
// parameters such as from stay, behind the new ones; keyword, scrollTo and an old label go, and so
// do the usual sort and an empty labelId.
test.each([
  ['/?from=share', 'app', { sortType: 'mostrun', labelId: '7' }, '/?sortType=mostrun&labelId=7&from=share'],
  ['/?keyword=cat&sortType=mostrun', 'app', { sortType: 'popular' }, '/'],
  ['/collection?scrollTo=app&from=share', 'app', {}, '/?from=share'],
  [
    '/post?sortType=new',
    'post',
    { sortType: 'new', labelId: '', mode: 'input' },
    '/post?sortType=new&mode=input',
  ],
  ['/?labelId=7&from=share', 'collection', undefined, '/collection?from=share'],
] as const)('from %s to the tab %s with %o', (before, tab, filter, after) => {
  history.replaceState(null, '', before)
  writeHomeAddress(tab, filter)
  expect(location.pathname + location.search).toBe(after)
})
