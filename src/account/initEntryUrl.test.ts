// @vitest-environment happy-dom
import { beforeEach, expect, test } from 'vitest'
import { UserOrigin, useUserOriginStore } from '#/analytics/visitor/useUserOriginStore'
import { pageHistory } from '#/foundation/platform/pageHistory'
import { initEntryUrl } from './initEntryUrl'
import { useEntryStore } from './useEntryStore'

// Writes straight to the window's history, so location.href shows the new address as soon as the
// scene is removed.
pageHistory.replace = url => history.replaceState(null, '', url)
// The store outlives each case; without this the Meta origin of the first row would still stand in
// the share row.
beforeEach(() => useUserOriginStore.setState({ userType: UserOrigin.UNKNOWN_USER }))

test.each([
  ['?topAppId=12,34', 'meta', UserOrigin.META_ORIGIN_USER, ['12', '34']],
  ['?isGoogle=1&topAppId=12', 'google', UserOrigin.GOOGLE_ORIGIN_USER, ['12']],
  ['?share_token=abc', 'share', UserOrigin.UNKNOWN_USER, []],
  ['?scene=10&a=1', 'direct', UserOrigin.UNKNOWN_USER, []],
])('a visitor by %s comes from %s', (query, entryOrigin, userType, topAppIds) => {
  // The happyDOM handle is missing from the DOM typings, hence the cast.
  const { happyDOM } = window as unknown as { happyDOM: { setURL(url: string): void } }
  happyDOM.setURL(`http://localhost/${query}`)
  initEntryUrl()
  expect(useEntryStore.getState()).toMatchObject({ entryOrigin, topAppIds, onBoardingTopAppIds: topAppIds })
  expect(useUserOriginStore.getState().userType).toBe(userType)
  // Only the row with scene=10 puts this to the test.
  expect(useEntryStore.getState().entryUrl).not.toContain('scene')
})
