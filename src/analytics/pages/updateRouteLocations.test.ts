// @vitest-environment happy-dom
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'

const USER = '/user/1234567890123456789'

/** The first page of a visit may have come by a shared link, so each case begins at one without a name. */
async function visit(paths: string[], entryOrigin: 'direct' | 'share' = 'direct') {
  const { useEntryStore } = await import('#/account/useEntryStore')
  const { updateRouteLocations } = await import('./updateRouteLocations')
  const { trackRecorder } = await import('#/analytics/context/trackRecorder')
  useEntryStore.setState({ entryOrigin })
  for (const path of paths) {
    window.history.replaceState(null, '', path)
    updateRouteLocations()
  }
  return `${trackRecorder.source.location1}/${trackRecorder.source.location2}`
}

// The first load takes longer than a test may.
beforeAll(async () => void (await visit([])))
beforeEach(() => vi.resetModules())

test.each([
  ['/', 'discover/explore'],
  ['/zh/explore', 'discover/explore'],
  ['/studio', 'studio/theme_banner'],
  ['/studio/task', 'studio/task'],
  ['/task', 'studio/task'],
  ['/faceswap/some/thing', 'studio/faceswap'],
  ['/tag/1234567890123456789', 'community/topic_detail'],
  [`${USER}/favorite-post`, 'profile/like-post'],
  [`${USER}/drafts`, 'profile/generation'],
  ['/nowhere', '/'],
])('%s is %s', async (path, locations) => {
  expect(await visit([path])).toBe(locations)
})

test('a place without a name keeps the one before', async () => {
  expect(await visit(['/emoji', '/discover'])).toBe('discover/emoji')
})

test('only the first page of a shared link counts as shared', async () => {
  expect(await visit(['/follow'], 'share')).toBe('share/share')
  expect(await visit(['/like'], 'share')).toBe('discover/like')
})
