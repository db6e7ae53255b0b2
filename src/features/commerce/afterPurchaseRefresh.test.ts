import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import { PopupId } from '#/foundation/popupIds'

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>
const onPurchased = vi.fn()

async function loadClient() {
  const { contentEvents } = await import('#/foundation/events/contentEvents')
  const { platform } = await import('#/foundation/platform/platform')
  const { isPaymentRunning } = await import('#/domain/plans/paywallTurns')
  const { openStack, clearStack, usePopupStackStore } = await import('#/navigation/popupStack')
  const refresh = await import('./afterPurchaseRefresh')
  return { contentEvents, platform, isPaymentRunning, openStack, clearStack, usePopupStackStore, ...refresh }
}

const listOpen = () => client.usePopupStackStore.getState().stack.map(({ id }) => id)

/** A paywall that makes one more offer to who leaves it, and small packs over it. */
function openPaywalls() {
  client.openStack(PopupId.AppPurchasePageSVIP, { infoType: 'generate' })
  const [{ key }] = client.usePopupStackStore.getState().stack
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
  Object.assign(client.platform, { isPhone: true })
  client.clearStack()
  onPurchased.mockClear()
  await page.signIn('free@example.com')
  openPaywalls()
})

test('a pack closes all that sells, also to who has no plan, and then what waited goes on', async () => {
  await client.afterCreditPack()
  expect(listOpen()).toEqual([])
  expect(onPurchased).not.toHaveBeenCalled()
  await vi.waitFor(() => expect(onPurchased).toHaveBeenCalledTimes(1))
})

test.each([
  ['news of a plan that has ended', true],
  ['a browser on a desk', false],
])('%s closes nothing', async (_what, isPhone) => {
  Object.assign(client.platform, { isPhone })
  await client.afterSubscribe()
  expect(listOpen()).toHaveLength(2)
})
