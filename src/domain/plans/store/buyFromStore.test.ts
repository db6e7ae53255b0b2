/*
 * Buys a pack of credits through the real client code, against a simulated server and a mocked
 * Android bridge. Each test decides in sell how the store answers an order, then checks the
 * outcome of buy, the notice shown and the balance kept by the server. One page and one set of
 * client modules serve all the tests, so balances carry over, while faults, mock calls and stored
 * orders are cleared after each test.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import type { PlanProduct } from '#/account/model/planProducts'
import type { TextKey } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'

const PACK = { id: '4014', productId: '407', product: 'cp_in_30' } as PlanProduct

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>

/**
 * The modules are imported when this is called, after the page has been opened; static imports
 * would load them before that.
 */
async function loadClient() {
  const { purchaseReason } = await import('#/analytics/purchases/purchaseReason')
  const { EventLogger } = await import('#/analytics/queue/EventLogger')
  const { contentEvents } = await import('#/foundation/events/contentEvents')
  const { platform } = await import('#/foundation/platform/platform')
  const { useToastStore } = await import('#/foundation/util/Toast')
  const { resumePurchases } = await import('./storeAnswers')
  const { closeStoreOrder } = await import('./storeOrders')
  const { launchPlayOneTimePurchase } = await import('./buyFromStore')
  const buy = () => launchPlayOneTimePurchase({ productInfo: PACK })
  return {
    ...{ purchaseReason, EventLogger, contentEvents, platform, useToastStore },
    ...{ resumePurchases, closeStoreOrder, buy },
  }
}

type Answer = (receipt: string, orderId: string, info: string) => void
/**
 * The handler is looked up on window at each call, so nothing happens if none is installed. A sale
 * carries a receipt and empty info; a refusal has no receipt and says why in info.
 */
const answer: Answer = (...values) => window.handleGooglePlayOnetimePaymentCallback?.(...values)

/** Pays at the store, which gives a receipt for it. */
function pay(orderId: string): string {
  const { store } = page.platform
  return store.sell({ orderId, productId: PACK.product }, '', false).receipt
}

/** What the Android app does when it is asked to sell. */
const sell = vi.fn<(orderId: string) => void>()

/**
 * Read from the server's own records, so it shows what was booked and not what the client
 * believes.
 */
const creditsOf = (userId: string) => page.platform.world.users[userId].credits.one_time
const toast = () => client.useToastStore.getState().notices.at(-1)?.content
const say = (key: TextKey) => english[key]

/** Lets the client's waits pass fifty times as fast. */
function hurry() {
  // Only setTimeout is faked. The interval that drives it stays real and moves it on by 500 ms
  // every 10 ms.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const timer = setInterval(() => vi.advanceTimersByTime(500), 10)
  onTestFinished(() => {
    clearInterval(timer)
    vi.useRealTimers()
  })
}

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
  window.AndroidInterface = { launchGoogleBillingOneTimePurchase: sell }
  Object.assign(client.platform, { hasAppMarker: true })
  // For a pack, orderAndPay wants all three; with one missing it would offer an update and return
  // "failed" without an order.
  Object.assign(client.platform.bridgeCapabilities, {
    isGooglePlayPaymentAvailable: true,
    isGooglePlaySubscriptionChangeAvailable: true,
    isCreditPackAvailable: true,
  })
  // At the start of the client, the server's message does this.
  client.contentEvents.on('paymentVerified', () => client.contentEvents.emit('purchased'))
})
afterAll(() => page.close())
let userId: string
let credits: number
// The same user buys in test after test, so the balance is taken afresh and the tests compare with
// credits + 30, not with a fixed sum.
beforeEach(async () => {
  userId = await page.signIn('free@example.com')
  credits = creditsOf(userId)
})
// Resetting sell drops both its behaviour and its calls, which tests count and read from index 0.
// An order left in storage could make the next purchase ask about a second payment first.
afterEach(() => {
  page.platform.faults.clear()
  sell.mockReset()
  localStorage.removeItem('storeOrders')
})

// The answer arrives inside callHost, which works only because awaitStoreAnswer is called before
// it. Booking both answers would give 60 credits instead of 30.
test('a pack is booked once, though the store answers before the call returns, and twice', async () => {
  sell.mockImplementation(orderId => {
    const receipt = pay(orderId)
    answer(receipt, orderId, '')
    answer(receipt, orderId, '')
  })
  expect(await client.buy()).toBe('paid')
  expect(creditsOf(userId)).toBe(credits + 30)
})

// The second call finds the ongoing purchase of the same user and gets its outcome, so both are
// "paid" by one order.
test('two taps are one order', async () => {
  sell.mockImplementation(orderId => answer(pay(orderId), orderId, ''))
  expect(await Promise.all([client.buy(), client.buy()])).toEqual(['paid', 'paid'])
  expect(sell).toHaveBeenCalledTimes(1)
})

// With an empty receipt the info alone decides. "Card declined" stands for a text that is none of
// the known words and ends as "refused".
test.each([
  ['cancel', 'canceled', 'Commercial_Googleplaybilling_Canceled'],
  ['pending', 'pending', 'Commercial_Googleplaybilling_Pending'],
  ['already owned', 'owned', 'Commercial_Googleplaybilling_Owned'],
  ['Card declined', 'refused', 'Commercial_Googleplaybilling_Refused'],
] as const)('the store says "%s": so does the client', async (info, outcome, notice) => {
  sell.mockImplementation(orderId => answer('', orderId, info))
  expect(await client.buy()).toBe(outcome)
  expect(toast()).toBe(say(notice))
  expect(creditsOf(userId)).toBe(credits)
})

// orderAndPay reads the wish before its first await and keeps it with the order, so the note made
// while the store is at work comes too late to change the event.
test('a refusal names what the purchase was made for, not what its user wants by then', async () => {
  const record = vi.spyOn(client.EventLogger, 'eventTracking')
  client.purchaseReason.note({ entry_point: 'detail' }, 'why')
  sell.mockImplementation(orderId => {
    client.purchaseReason.note({ entry_point: 'comment' }, 'other')
    answer('', orderId, 'Card declined')
  })
  await client.buy()
  const result = record.mock.calls.find(([{ action }]) => action === 'purchase_credits_result')
  expect(result?.[0].properties).toMatchObject({ entry_point: 'detail', trace_info: 'why' })
})

test('a store that never answers lets go of the button, and sells at the next tap', async () => {
  // Date is faked too, because pendingUntil is reckoned from it: the wait and the pending time of
  // the order then pass their 30 seconds together. The clock also moves on by itself.
  vi.useFakeTimers({ toFake: ['setTimeout', 'Date'], shouldAdvanceTime: true })
  onTestFinished(() => void vi.useRealTimers())
  const first = client.buy()
  await vi.waitFor(() => expect(sell).toHaveBeenCalled())
  vi.advanceTimersByTime(30_000)
  expect(await first).toBe('unanswered')
  sell.mockImplementation(orderId => answer(pay(orderId), orderId, ''))
  expect(await client.buy()).toBe('paid')
})

// The store never sold this receipt, so the server finds nothing to book.
test('a receipt that the server does not know is no success', async () => {
  sell.mockImplementation(orderId => answer('made up', orderId, ''))
  expect(await client.buy()).toBe('failed')
  expect(toast()).toBe(say('Commercial_Googleplaybilling_Failure'))
})

// The purchase isn't awaited, since its answer is held back until another user has signed in. Both
// balances are checked: the pack must reach its buyer and must not be booked for the other user.
test('an answer that comes while somebody else is signed in waits for whoever has paid', async () => {
  void client.buy()
  await vi.waitFor(() => expect(sell).toHaveBeenCalled())
  const [orderId] = sell.mock.calls[0]
  const other = await page.signIn('plus@example.com')
  const others = creditsOf(other)
  answer(pay(orderId), orderId, '')
  await page.signIn('free@example.com')
  client.resumePurchases()
  await vi.waitFor(() => expect(creditsOf(userId)).toBe(credits + 30))
  expect(creditsOf(other)).toBe(others)
})

test('who buys again while the money of the last purchase is on its way is asked first', async () => {
  // Only the first order is left pending; later ones follow the behaviour set further down.
  sell.mockImplementationOnce(orderId => answer('', orderId, 'pending'))
  await client.buy()
  // The dialog appears some time after buy is called, so the button is awaited before it is
  // clicked.
  const press = async (key: TextKey) => {
    const find = () =>
      [...document.querySelectorAll('dialog button')].find(({ textContent }) => textContent === say(key))
    await vi.waitFor(() => expect(find()).toBeDefined())
    ;(find() as HTMLButtonElement).click()
  }
  const declined = client.buy()
  await press('ImageDelete_ConfirmPopup_Cancel_Button')
  expect(await declined).toBe('canceled')
  // Still the one call of the first purchase: declining stops before an order is opened.
  expect(sell).toHaveBeenCalledTimes(1)

  sell.mockImplementation(orderId => answer(pay(orderId), orderId, ''))
  const second = client.buy()
  await press('Commercial_Second_Payment_Button')
  expect(await second).toBe('paid')
})

// Three silent replies are enough for the client to stop trying for now and report "pending". The
// online event then has the kept receipt sent again.
test('a receipt that gets no answer is no failure: it is sent again when the line is back', async () => {
  hurry()
  page.platform.faults.order({ path: 'verify/receipt', isSilent: true, times: 3 })
  sell.mockImplementation(orderId => answer(pay(orderId), orderId, ''))
  expect(await client.buy()).toBe('pending')
  expect(toast()).toBe(say('Commercial_Googleplaybilling_Pending'))
  expect(creditsOf(userId)).toBe(credits)
  window.dispatchEvent(new Event('online'))
  await vi.waitFor(() => expect(creditsOf(userId)).toBe(credits + 30))
})

test('a receipt that the server refuses to look at is given up when the store has paid it back', async () => {
  page.platform.faults.order({ path: 'verify/receipt', code: 5, times: 2 })
  sell.mockImplementation(orderId => answer(pay(orderId), orderId, ''))
  expect(await client.buy()).toBe('pending')
  // Four days on, by a mocked Date.now that is put back when the test ends.
  const later = Date.now() + 4 * 86_400_000
  const clock = vi.spyOn(Date, 'now').mockImplementation(() => later)
  onTestFinished(() => clock.mockRestore())
  client.resumePurchases()
  await vi.waitFor(() => expect(toast()).toBe(say('Commercial_Googleplaybilling_Failure')))
  sell.mockImplementation(orderId => answer('', orderId, 'cancel'))
  // This also shows that the old order is gone: were it still pending, the dialog would open and
  // buy would wait for a click.
  expect(await client.buy()).toBe('canceled')
})

// The receipt gets through but the replies don't. Closing the order by hand plays the server's own
// message, after which the purchase counts as paid and no new notice may appear.
test('what the server has told of by itself is not called unconfirmed when its answers get lost', async () => {
  hurry()
  page.platform.faults.order({ path: 'verify/receipt', isAnswerLost: true, times: 3 })
  sell.mockImplementation(orderId => {
    answer(pay(orderId), orderId, '')
    client.closeStoreOrder(orderId)
  })
  const before = client.useToastStore.getState().notices.length
  expect(await client.buy()).toBe('paid')
  expect(client.useToastStore.getState().notices).toHaveLength(before)
})

// The answer is put in the window's queue instead of going to the handler, and resumePurchases
// picks it up. One lost reply makes a second try necessary; as time runs at its real pace here,
// the wait is allowed 5 seconds.
test('an answer from before the client was ready is booked, also when the line breaks', async () => {
  sell.mockImplementation(orderId => {
    window.earlyStoreAnswers = [['pack', pay(orderId), orderId, '']]
  })
  void client.buy()
  await vi.waitFor(() => expect(window.earlyStoreAnswers).toHaveLength(1))
  page.platform.faults.order({ path: 'verify/receipt', isSilent: true })
  client.resumePurchases()
  await vi.waitFor(() => expect(creditsOf(userId)).toBe(credits + 30), 5000)
})
