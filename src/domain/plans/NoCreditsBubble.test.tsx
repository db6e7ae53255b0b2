// @vitest-environment happy-dom
import { act } from 'react'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useEntryStore } from '#/account/useEntryStore'
import type { Level } from '#/foundation/api/records/plans'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { renderView } from '#/foundation/renderView.fixture'
import english from '../../../translations/en-US.json'
import { NoCreditsBubble } from './NoCreditsBubble'

vi.mock('./purchasePopupDispatcher', () => ({ openCreditPackPopup: vi.fn(), openPurchasePopup: vi.fn() }))

const REST_MS = 400

beforeAll(() => i18n.init('en-US', english))
// Storage is cleared between tests but not within one, so a test can render twice and see what the
// first bubble left behind.
beforeEach(() => {
  localStorage.clear()
  useEntryStore.setState({ location1: 'home' })
})

async function showBubble(level: Level, hasPacks: boolean) {
  platform.bridgeCapabilities.isCreditPackAvailable = hasPacks
  // Both fields are set together, so that isVIP agrees with the level: false for 'Free', true for
  // 'Standard'.
  useCreditsStore.setState({ level, isVIP: level !== 'Free' })
  const { host } = await renderView(<NoCreditsBubble place="home" />)
  // Waits in real time inside act, so that updates due within those 400 ms are rendered before the
  // button is looked for.
  await act(() => new Promise(resolve => setTimeout(resolve, REST_MS)))
  return host.querySelector('button')
}

test.each<[Level, hasPacks: boolean]>([
  ['Free', true],
  ['Standard', false],
  ['Standard', true],
  // A plan that is no longer sold.
  ['Mega', true],
])('the bubble of %s users (packs: %s) is gone for the day once it was tapped', async (level, hasPacks) => {
  const bubble = await showBubble(level, hasPacks)
  expect(bubble).not.toBeNull()
  await act(async () => bubble?.click())
  expect(useEntryStore.getState().isShowNoEnoughTip).toBe(false)
  // A second render with the same level and packs, after the tap, must stay empty.
  expect(await showBubble(level, hasPacks)).toBeNull()
})

// Nothing is tapped between the two renders, so only hasPacks makes the difference.
test('who has the largest plan is offered packs or nothing', async () => {
  expect(await showBubble('Plus', false)).toBeNull()
  expect((await showBubble('Plus', true))?.textContent).toContain('Get a pack')
})
