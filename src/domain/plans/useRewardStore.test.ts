// @vitest-environment happy-dom
import { beforeEach, expect, test } from 'vitest'
import { useCreditsStore } from '#/account/useCreditsStore'
import type { RewardRecord } from '#/foundation/api/records/plans'
import { emptyList } from '#/foundation/state/pagedList'
import { useRewardStore } from './useRewardStore'

const GIFT: RewardRecord = { id: '1', type: 200, value: 6, createDate: '2026-01-01 08:00:00' }
const balance = () => useCreditsStore.getState().getUserPower()
/**
 * Kept uncalled, so that each `rewards()` reads the state of that moment and not a snapshot.
 */
const rewards = useRewardStore.getState

// Both stores outlive a single test, so they are emptied first; each test then starts from a
// balance of 10.
beforeEach(() => {
  rewards().reset()
  useCreditsStore.getState().reset()
  useCreditsStore.getState().addFreeCredit(10)
})

// Starting from 10, a gift of 6 makes 16 and a pack taken back leaves 4. Taking 99 stops at 0, and
// days of a plan leave the credits alone but still count in `newPoint`.
test.each<[what: string, reward: Partial<RewardRecord>, balance: number, newPoint: number]>([
  ['a gift', {}, 16, 6],
  ['a check-in', { type: 5 }, 16, 0],
  ['a pack that was taken back', { type: 209 }, 4, 0],
  ['more than there is left', { type: 207, value: 99 }, 0, 0],
  ['days of a plan', { type: 205, unit: 'days' }, 10, 6],
])('%s is booked once, even if the message comes twice', (_, reward, after, newPoint) => {
  rewards().receive({ ...GIFT, ...reward })
  rewards().receive({ ...GIFT, ...reward })
  expect([balance(), rewards().newPoint]).toEqual([after, newPoint])
})

test('a reward appears in a history that is there, however short; one that is known changes no balance', () => {
  rewards().receive(GIFT)
  expect(rewards().history.items).toEqual([])

  // With `hasMore` false an empty history counts as loaded, so the reward is added to it; after
  // the reset above it was not.
  useRewardStore.setState({ history: { ...emptyList(), hasMore: false } })
  rewards().receive({ ...GIFT, id: '2' })
  expect(rewards().history.items.map(({ id }) => id)).toEqual(['2'])

  useRewardStore.setState({ history: { ...emptyList(), items: [{ ...GIFT, id: '3' }] } })
  rewards().receive({ ...GIFT, id: '3' })
  // 10 + 6 + 6: the gifts '1' and '2' were booked, while '3' was already in the history.
  expect(balance()).toBe(22)
})
