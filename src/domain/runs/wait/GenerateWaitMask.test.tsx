// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import { renderView } from '#/foundation/renderView.fixture'
import english from '../../../../translations/en-US.json'
import { GenerateWaitMask, type GenerateWaitMaskProps } from './GenerateWaitMask'

i18n.init('en-US', english)

const {
  Business_GenerateLoading_Text: RUNNING,
  Business_ResultComingLoading_Text: COMING,
  App_Generate_Pending: NEXT,
  AppDetails_GenerateWait: QUEUED,
  Unit_S: SECONDS,
} = english

// Date.now() stands still with fake timers, so an age of 10 of 30 seconds gives exactly 20.0,
// however slow the test runs.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** The words below the moon, a task having begun some seconds ago. */
async function open() {
  // Every call of the returned function renders into the same host, so the mask keeps its state
  // from one call to the next.
  const { host, render } = await renderView(null)
  return async (age: number, estimate: number, wait = estimate, generateDisabled = false) => {
    const time: GenerateWaitMaskProps['time'] = {
      startDate: String(Date.now() - age * 1000),
      originalEstimatedTime: estimate,
      actualDisplayTime: wait,
    }
    await render(<GenerateWaitMask time={time} generateDisabled={generateDisabled} />)
    // The paragraph stays in the page without words while nothing is counted; the filter drops it,
    // which leaves the heading alone.
    return [...host.querySelectorAll('h2, p')].map(({ textContent }) => textContent).filter(Boolean)
  }
}

// In the second case 40 seconds remain against an estimate of 30: the 10 beyond it are spent in
// the queue, so the task is next but not running. An estimate of 0 never counts as begun.
test.each<[string, Parameters<Awaited<ReturnType<typeof open>>>, string[]]>([
  ['runs', [10, 30], [RUNNING, `20.0 ${SECONDS}`]],
  ['comes next', [0, 30, 40], [NEXT]],
  ['takes longer than expected', [31, 30], [COMING]],
  ['stands in the queue', [0, 30, 30, true], [QUEUED]],
  ['has no estimate', [0, 0], [QUEUED]],
])('a task that %s says so', async (_, task, words) => {
  const showTask = await open()
  expect(await showTask(...task)).toEqual(words)
})

test('a running task that gets more time goes on running', async () => {
  const showTask = await open()
  await showTask(10, 30)
  // 60 - 10 leaves 50 seconds, more than the estimate of 30, which alone would mean the queue. The
  // mask remembers from the first call that the task had begun.
  expect(await showTask(10, 30, 60)).toEqual([RUNNING, `50.0 ${SECONDS}`])
})

test('a running task tells step by step what is happening', async () => {
  const { host, render } = await renderView(null)
  const story = ['first', 'second', 'third']
  // The share of time passed picks the step: 16 / 30 * 3 is 1.6, so index 1, and 29 / 30 * 3 is
  // 2.9, so index 2.
  for (const [age, step] of [
    [1, 'first'],
    [16, 'second'],
    [29, 'third'],
  ] as const) {
    const startDate = String(Date.now() - age * 1000)
    const time = { startDate, originalEstimatedTime: 30, actualDisplayTime: 30 }
    await render(<GenerateWaitMask time={time} generateDisabled={false} story={story} />)
    expect(host.querySelector('h2')?.textContent).toBe(step)
    expect(host.querySelector('p')?.textContent).toBe(`${RUNNING} ${30 - age}.0 ${SECONDS}`)
  }
})
