// @vitest-environment happy-dom
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'

const STORED_TASKS = 'trackRecorder_task'

async function openPage(path = '/') {
  vi.resetModules()
  window.history.replaceState(null, '', path)
  const { initBasePage, trackRecorder } = await import('./trackRecorder')
  return { initBasePage, trackRecorder }
}

// The first load takes longer than a test may.
beforeAll(async () => void (await openPage()))
beforeEach(() => localStorage.clear())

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

test('how tasks were started outlives a reload; the oldest of too many are forgotten', async () => {
  const tasks = Object.fromEntries(
    Array.from({ length: 3500 }, (_, index) => [`t${index}`, index < 10 ? {} : { generateStartTime: index }]),
  )
  localStorage.setItem(STORED_TASKS, JSON.stringify(tasks))
  const { trackRecorder } = await openPage()
  expect(Object.keys(trackRecorder.task)).toHaveLength(3000)
  expect([trackRecorder.task.t499, trackRecorder.task.t500]).toEqual([undefined, { generateStartTime: 500 }])

  trackRecorder.setTask('t500', { credit: 2 })
  expect((await openPage()).trackRecorder.task.t500).toEqual({ generateStartTime: 500, credit: 2 })
})

test('feeds tell where an item stands', async () => {
  const { trackRecorder } = await openPage()
  trackRecorder.allTagAppList = ['a', 'b', 'c', 'd', 'e']
  const places = ['a', 'e', 'x'].map(trackRecorder.getAppVisitIndex)
  expect(places).toEqual([{ firstView: true, sort: 1 }, { firstView: false, sort: 5 }, {}])
})
