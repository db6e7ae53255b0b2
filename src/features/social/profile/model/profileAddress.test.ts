/*
 * Checks which paths name a profile and which of its parts are open to a visitor or to the owner.
 */
import { expect, test } from 'vitest'
import { isTabOpen, parseProfileAddress } from './profileAddress'

/**
 * Has the 19 digits that the address pattern asks for; `/user/7/app` fails for want of them.
 */
const ID = '1810000000000000010'

// The part ends at the next slash, so `/app/more` gives `app`.
test.each([
  [`/user/${ID}`, { userId: ID, tab: '' }],
  [`/ja/user/${ID}/favorite-app`, { userId: ID, tab: 'favorite-app' }],
  [`/user/${ID}/app/more`, { userId: ID, tab: 'app' }],
  ['/user/7/app', undefined],
  ['/', undefined],
])('%s names a profile', (path, address) => {
  expect(parseProfileAddress(path)).toEqual(address)
})

test.each([
  ['', true, true],
  ['app', true, true],
  ['drafts', true, false],
  ['drafts', false, true],
  ['secrets', false, false],
])('the part "%s" for a visitor (%s): %s', (tab, isVisitor, isOpen) => {
  expect(isTabOpen(tab, isVisitor)).toBe(isOpen)
})
