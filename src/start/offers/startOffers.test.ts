/*
 * Plays the start of the app for different accounts and checks which popup opens by itself. Each
 * run loads the modules afresh, signs in, fetches the plans and only then starts the offers,
 * recording popups until the time is up. The window and localStorage outlive that reload: the
 * first carries the store's prices from run to run, the second what was noted about earlier
 * offers, which is why it is cleared after each test.
 */
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'

/** Every decision has been made by then. */
const DECIDED_MS = 1200
const TODAY = new Date().toDateString()

let page: ClientPage

// The offers wait up to ten seconds for this price list, far longer than a run lasts, so it has to
// be there before the first start.
beforeAll(async () => {
  page = await openClientPage()
  const products = await (await fetch(`${page.url}/platform/store/products`)).json()
  window.subscriptionInfoList = products.subscriptions
})
afterAll(() => page.close())
afterEach(() => localStorage.clear())

/** The app starts: nothing is known of the time before. Answers what opens by itself. */
async function start(email: string, arePacksSold = true, openFirst?: 'SubscriptionHalfScreenPopupSVIP') {
  // Everything below is imported after this reset, so that the test and startOffers share the same
  // new stores.
  vi.resetModules()
  await import('#/phone/wire')
  const { platform } = await import('#/foundation/platform/platform')
  const { PopupId } = await import('#/foundation/popupIds')
  const { contentEvents } = await import('#/foundation/events/contentEvents')
  const { useCreditsStore } = await import('#/account/useCreditsStore')
  const { startOffers } = await import('./startOffers')
  // Set before the offers start, because armOffers arms nothing outside the app.
  Object.assign(platform, { isInApp: true })
  Object.assign(platform.bridgeCapabilities, { isCreditPackAvailable: arePacksSold })
  await page.signIn(email)
  await useCreditsStore.getState().fetchSubscribe()
  // Sent before the recorder below listens, so this paywall counts as seen but is missing from the
  // result.
  if (openFirst) contentEvents.emit('popupOpened', { type: PopupId[openFirst], key: 'first' })

  const opened: string[] = []
  contentEvents.on('popupOpened', ({ type }) => opened.push(PopupId[type]))
  const stop = startOffers()
  await new Promise(resolve => setTimeout(resolve, DECIDED_MS))
  stop()
  return opened
}

// A list with a single entry also proves that no second offer follows the first.
test.each([
  ['free@example.com', true, 'OldUserPayGuide'],
  ['lapsed@example.com', true, 'AppPurchasePageSVIP'],
  ['standard@example.com', false, 'UpgradeToAnnualPopup'],
  // Where packs are sold, members are not asked to change their plan.
  ['standard@example.com', true, undefined],
  ['plus@example.com', false, undefined],
])('%s, with packs on sale: %s, is offered %s', async (email, arePacksSold, offer) => {
  expect(await start(email, arePacksSold)).toEqual(offer ? [offer] : [])
})

test('an offer comes once a day, and not to who has just seen a paywall', async () => {
  localStorage.setItem('oldUserPayGuidePopupDate', TODAY)
  expect(await start('free@example.com')).toEqual([])
  // Takes away the note of the day, so that only the paywall seen before can hold the offer back.
  localStorage.clear()
  expect(await start('free@example.com', true, 'SubscriptionHalfScreenPopupSVIP')).toEqual([])
})
