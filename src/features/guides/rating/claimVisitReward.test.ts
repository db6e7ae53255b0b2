// @vitest-environment happy-dom
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'

/**
 * Opened once for the file and closed after it.
 */
let page: ClientPage
beforeAll(async () => {
  page = await openClientPage()
})
afterAll(() => page.close())

test('a visit to the store is rewarded on the first return, and once ever', async () => {
  const userId = await page.signIn('free@example.com')
  // Imported here, once the page is open and the user is signed in, instead of at the top.
  const { claimVisitRewardOnReturn } = await import('./claimVisitReward')
  const { useCreditsStore } = await import('#/account/useCreditsStore')
  const { Toast } = await import('#/foundation/util/Toast')
  const success = vi.spyOn(Toast, 'success')
  const error = vi.spyOn(Toast, 'error')
  const balance = () => useCreditsStore.getState().getUserPower()
  const before = balance()

  claimVisitRewardOnReturn()
  document.dispatchEvent(new Event('visibilitychange'))
  // The first event has already removed the listener, so this one must not start a second claim.
  document.dispatchEvent(new Event('visibilitychange'))
  await vi.waitFor(() => expect(balance()).toBeGreaterThan(before))
  // The client has fetched the balance that the simulated platform holds.
  expect(balance()).toBe(page.platform.world.users[userId].credits.free)

  // Arming again does send a claim, but the reply is now the duplicate code: an error toast
  // appears, and the success toast stays at one.
  claimVisitRewardOnReturn()
  document.dispatchEvent(new Event('visibilitychange'))
  await vi.waitFor(() => expect(error).toHaveBeenCalledOnce())
  expect(success).toHaveBeenCalledOnce()
})
