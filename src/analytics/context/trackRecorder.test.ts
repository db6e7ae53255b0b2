// @vitest-environment happy-dom
import { beforeAll, expect, test, vi } from 'vitest'

async function openPage(path = '/') {
  vi.resetModules()
  // The path must be set before the import, because the landing page is worked out once, while the
  // module loads.
  window.history.replaceState(null, '', path)
  const { initBasePage, trackRecorder } = await import('./trackRecorder')
  return { initBasePage, trackRecorder }
}

// The first load takes longer than a test may.
beforeAll(async () => void (await openPage()))

// "/ab12" counts as a short id: four to six characters with a digit. "/studio" has six but no
// digit, and "/post/" lacks the character required after the slash.
test.each([
  ['/post/1', 'post_landing_page'],
  ['/zh/user/7/app', 'profile'],
  ['/search', 'search_result'],
  ['/ab12', 'creator_detail'],
  ['/studio', 'home'],
  ['/post/', 'home'],
])('a visit to %s lands on %s', async (path, page) => {
  expect((await openPage(path)).trackRecorder.source.basePage).toBe(page)
})

test('feeds tell where an item stands', async () => {
  const { trackRecorder } = await openPage()
  trackRecorder.allTagAppList = ['a', 'b', 'c', 'd', 'e']
  // The first four places count as first view, so "e" at index 4 gives false and sort 5.
  const places = ['a', 'e', 'x'].map(trackRecorder.getAppVisitIndex)
  expect(places).toEqual([{ firstView: true, sort: 1 }, { firstView: false, sort: 5 }, {}])
})
