// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useCreditsStore } from '#/account/useCreditsStore'
import type { Task } from '#/foundation/api/records/tasks'
import { taskStateEmitter } from '#/foundation/events/taskEvents'
import { currentUser } from '#/foundation/state/currentUser'
import { noteUnaskedOffer } from '../paywallTurns'
import * as dispatcher from '../purchasePopupDispatcher'
import { offerAfterRuns } from './offerAfterRuns'

/**
 * No paywall really opens, so these offers don't set the page-wide hasShownPaywall, which would
 * silence the later tests.
 */
const open = vi.spyOn(dispatcher, 'openPurchasePopup').mockImplementation(() => {})
let stop = () => {}

/**
 * Each step of 3000 ms lets the delayed count of that run happen before the next one. The user
 * must be set first, because the count goes to whoever is current when the timer fires.
 */
function run(userId: string, times = 1) {
  currentUser.id = userId
  for (let run = 0; run < times; run++) {
    taskStateEmitter.emit('turn_success', {} as Task)
    vi.advanceTimersByTime(3000)
  }
}

beforeEach(() => {
  localStorage.clear()
  open.mockClear()
  vi.useFakeTimers({ now: new Date('2027-01-01T12:00:00') })
  stop = offerAfterRuns()
})
afterEach(() => {
  stop()
  useCreditsStore.getState().reset()
  vi.useRealTimers()
})

// Ada's fifth run comes first in her batch of nine, and the other eight open nothing. Bo stands at
// four until his last run, and the note of Ada's offer doesn't hold him back.
test('the fifth picture of a day brings the plans, once, and each user counts alone', () => {
  run('ada', 4)
  run('bo', 4)
  expect(open).not.toHaveBeenCalled()
  run('ada', 9)
  expect(open).toHaveBeenCalledTimes(1)
  run('bo')
  expect(open).toHaveBeenCalledTimes(2)
})

test('a new day starts anew', () => {
  run('ada', 4)
  vi.setSystemTime(new Date('2027-01-02T12:00:00'))
  run('ada')
  expect(open).not.toHaveBeenCalled()
})

// The note blocks all nine runs of the first day. The count then starts at zero, so five more runs
// are needed.
test('a second offer that nobody asked for waits for another day', () => {
  currentUser.id = 'ada'
  noteUnaskedOffer()
  run('ada', 9)
  expect(open).not.toHaveBeenCalled()
  vi.setSystemTime(new Date('2027-01-02T12:00:00'))
  run('ada', 5)
  expect(open).toHaveBeenCalledTimes(1)
})

test('who has all that a plan brings is not asked', () => {
  const userBenefits = { enhanceImage: true, noWatermark: true, isVipApp: false }
  useCreditsStore.setState({ userBenefits })
  run('ada', 9)
  expect(open).not.toHaveBeenCalled()
})
