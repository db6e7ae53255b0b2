// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'

const STORED_TASKS = 'trackRecorder_task'

async function openPage() {
  // The module reads local storage once, while it loads. Dropping the cached module makes the next
  // import act like a reload with the storage kept.
  vi.resetModules()
  return (await import('./taskContexts')).taskContexts
}

test('how tasks were started outlives a reload; the oldest of too many are forgotten', async () => {
  // The limit of 3000 drops the 500 lowest start times, t0 to t499; the first ten, without a
  // start, count as 0.
  const tasks = Object.fromEntries(
    Array.from({ length: 3500 }, (_, index) => [`t${index}`, index < 10 ? {} : { generateStartTime: index }]),
  )
  localStorage.setItem(STORED_TASKS, JSON.stringify(tasks))
  const taskContexts = await openPage()
  expect(['t499', 't500'].map(taskContexts.find)).toEqual([undefined, { generateStartTime: 500 }])

  taskContexts.note('t500', { credit: 2 })
  expect((await openPage()).find('t500')).toEqual({ generateStartTime: 500, credit: 2 })
})
