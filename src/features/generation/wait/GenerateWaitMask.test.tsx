// @vitest-environment happy-dom
import { act } from 'react'
import { createRoot } from 'react-dom/client'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { GenerateWaitMask, type GenerateWaitMaskProps } from './GenerateWaitMask'

// React's act() looks for this flag on the global object and warns about an unconfigured
// environment without it.
Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })
// The texts have to be loaded before anything renders, and the expectations below read the same
// JSON.
i18n.init('en-US', english)

const {
  Business_GenerateLoading_Text: RUNNING,
  Business_ResultComingLoading_Text: COMING,
  App_Generate_Pending: NEXT,
  AppDetails_GenerateWait: QUEUED,
} = english

// Fake timers hold Date.now() still, so a start 10 s ago stays exactly 10 s ago and "20.0 s" can
// be matched to the tenth.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** The words below the moon, a task having begun some seconds ago. */
function show() {
  const host = document.createElement('div')
  const root = createRoot(host)
  // Each call renders into the same root, so a second call updates the mask that is already
  // mounted.
  return (age: number, estimate: number, wait = estimate, generateDisabled = false) => {
    const time: GenerateWaitMaskProps['time'] = {
      startDate: String(Date.now() - age * 1000),
      originalEstimatedTime: estimate,
      actualDisplayTime: wait,
    }
    act(() => root.render(<GenerateWaitMask time={time} generateDisabled={generateDisabled} />))
    return [...host.querySelectorAll('h2, p')].map(({ textContent }) => textContent).filter(Boolean)
  }
}

// The numbers are age, estimate and wait in seconds: 10 of 30 leaves 20.0.
test.each<[string, Parameters<ReturnType<typeof show>>, string[]]>([
  ['runs', [10, 30], [RUNNING, '20.0 s']],
  ['comes next', [0, 30, 40], [NEXT]],
  ['takes longer than expected', [31, 30], [COMING]],
  ['stands in the queue', [0, 30, 30, true], [QUEUED]],
  ['has no estimate', [0, 0], [QUEUED]],
])('a task that %s says so', (_, task, words) => {
  expect(show()(...task)).toEqual(words)
})

test('a running task that gets more time goes on running', () => {
  const showTask = show()
  showTask(10, 30)
  // The wait of 60 counts here, not the estimate of 30: 60 - 10 = 50.0.
  expect(showTask(10, 30, 60)).toEqual([RUNNING, '50.0 s'])
})
