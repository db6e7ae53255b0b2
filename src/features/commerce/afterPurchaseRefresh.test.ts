/*
 * Checks which paywalls close after a purchase, and when the news of it goes out. One client
 * serves all tests; before each, a free user on a phone gets two paywalls, one over the other. The
 * tests then call the refresh functions and read what is left of the stack.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import { PopupId } from '#/foundation/popupIds'

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>
const onPurchased = vi.fn()

/**
 * Imports on call rather than at the top, so that the modules are first evaluated after
 * openClientPage has finished.
 */
async function loadClient() {
  const { contentEvents } = await import('#/foundation/events/contentEvents')
  const { platform } = await import('#/foundation/platform/platform')
  const { useCreditsStore } = await import('#/account/useCreditsStore')
  const { isPaymentRunning } = await import('#/domain/plans/paywallTurns')
  const { openStack, clearStack, usePopupStackStore } = await import('#/navigation/popupStack')
  const refresh = await import('./afterPurchaseRefresh')
  return {
    ...{
      contentEvents,
      platform,
      useCreditsStore,
      isPaymentRunning,
      openStack,
      clearStack,
      usePopupStackStore,
    },
    ...refresh,
  }
}

const listOpen = () => client.usePopupStackStore.getState().stack.map(({ id }) => id)

/** A paywall that makes one more offer to who leaves it, and small packs over it. */
function openPaywalls() {
  client.openStack(PopupId.AppPurchasePageSVIP, { infoType: 'generate' })
  const [{ key }] = client.usePopupStackStore.getState().stack
  // Settles only if a payment counts as running when it is called. Otherwise it stays pending for
  // good, as an offer that holds the user back would, and a close that waits for it never gets
  // through.
  const makeOffer = () => new Promise<void>(leave => client.isPaymentRunning() && leave())
  client.usePopupStackStore.setState({ disableBackRules: { [key]: makeOffer } })
  client.openStack(PopupId.AppLittleCreditPackPopup, { infoType: 'credits_pack_retain' })
}

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
  client.contentEvents.on('purchased', onPurchased)
})
afterAll(() => page.close())
beforeEach(async () => {
  // Set anew each time because the last test turns it off on the shared platform object.
  Object.assign(client.platform, { isPhone: true })
  client.clearStack()
  onPurchased.mockClear()
  await page.signIn('free@example.com')
  openPaywalls()
})

test('a pack closes all that sells, also to who has no plan, and then what waited goes on', async () => {
  await client.afterCreditPack()
  expect(listOpen()).toEqual([])
  // Nothing may go out by the time the call resolves; the news follows a little later, so the next
  // line waits for it and expects it once.
  expect(onPurchased).not.toHaveBeenCalled()
  await vi.waitFor(() => expect(onPurchased).toHaveBeenCalledTimes(1))
})

// The free user has no plan to show for the subscription, so both paywalls stay.
test('news of a plan that has ended closes nothing', async () => {
  await client.afterSubscribe()
  expect(listOpen()).toHaveLength(2)
})

test('a larger plan that the server has not heard of yet closes nothing: there is a smaller one', async () => {
  await page.signIn('standard@example.com')
  // This id differs from that of the current payment, so the standard plan isn't taken for the new
  // one. With the matching id below, the plan paywall goes and the credit pack stays.
  await client.afterSubscribe('not yet')
  expect(listOpen()).toHaveLength(2)
  await client.afterSubscribe(client.useCreditsStore.getState().currentBilling.currentPaymentId)
  expect(listOpen()).toEqual([PopupId.AppLittleCreditPackPopup])
})

test('a plan that was bought on the phone holds at the desk, too, and closes nothing there', async () => {
  Object.assign(client.platform, { isPhone: false })
  await page.signIn('standard@example.com')
  // Forced to false, so that only the refresh can make it true again below.
  client.useCreditsStore.setState({ isVIP: false })
  await client.afterSubscribe()
  expect(client.useCreditsStore.getState().isVIP).toBe(true)
  expect(listOpen()).toHaveLength(2)
})
