import { expect, test, vi } from 'vitest'
import { contentEvents } from '#/foundation/events/contentEvents'
import { afterNextPurchase } from './afterNextPurchase'

test('only who asked last goes on after a purchase, and once', () => {
  const actions = [vi.fn(), vi.fn(), vi.fn()]
  for (const action of actions) afterNextPurchase(action)
  contentEvents.emit('purchased')
  contentEvents.emit('purchased')
  expect(actions.map(action => action.mock.calls.length)).toEqual([0, 0, 1])
})
