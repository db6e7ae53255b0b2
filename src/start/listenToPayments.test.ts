// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { loggingEvent } from '#/analytics/loggingEvent'
import { commercialEventCache } from '#/analytics/purchases/commercialEventCache'
import { keepStoreOrder } from '#/domain/plans/store/storeOrders'
import { platform } from '#/foundation/platform/platform'
import { socketClient } from '#/foundation/realtime/socketClient'
import '#/phone/wire'
import { listenToPayments } from './listenToPayments'

// Takes the place of the analytics call, so that the test can read what would have been sent.
vi.mock('#/analytics/loggingEvent', () => ({ loggingEvent: vi.fn() }))
vi.mock('#/features/commerce/afterPurchaseRefresh', () => ({
  afterSubscribe: vi.fn(),
  afterCreditPack: vi.fn(),
}))

test('with two orders open, a payment is reported with its own', () => {
  const listeners: Record<string, (message: object) => void> = {}
  // listenToPayments joins the room once for each kind of event. Keeping each listener under its
  // event's name lets the test send a message to subscribe_change alone.
  vi.spyOn(socketClient, 'join').mockImplementation(((_user: string, _room: string, event: string) => ({
    listen: (listener: (message: object) => void) => {
      listeners[event] = listener
      return () => {}
    },
  })) as never)
  // The subscription listener reads this flag at each message and reports nothing outside the app.
  platform.isInApp = true
  for (const id of ['1', '2'])
    keepStoreOrder({ id: `order${id}`, paymentId: `payment${id}`, userId: 'u', sold: 'plan' })
  // The shared cache names order2 before either payment arrives, yet payment1 has to come out with
  // order1.
  commercialEventCache.setCacheKey('transactionId', 'order2')
  listenToPayments('u')

  const pay = (currentPaymentId: string) =>
    listeners.subscribe_change({
      data: { type: 'subscription_upgrade_perform', subscribeContent: { currentPaymentId } },
    })
  // The ids differ because a repeated one is reported only once. No order was kept for
  // 'elsewhere', so it falls back to google_play_transaction.
  for (const payment of ['payment1', 'payment2', 'elsewhere']) pay(payment)
  const reported = vi.mocked(loggingEvent).mock.calls.map(([, properties]) => properties)
  expect(reported).toMatchObject(
    ['order1', 'order2', 'google_play_transaction'].map(transactionId => ({ transactionId })),
  )
})
