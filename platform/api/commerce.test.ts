/*
 * Tests buying, renewing and ending plans, and the credits from packs, check-ins and rewards,
 * through HTTP requests and realtime messages to a started platform. Every test gets a platform of
 * its own and a client signed in as the free user. A store purchase takes three steps: an order at
 * the cashier, a sale that yields a receipt, and the verification of that receipt. Time is moved
 * by requests to the platform clock, so renewals and expiry need no real waiting.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { ListPage } from '#/foundation/api/records/common'
import type { OrderReply, PaymentMessage, RewardRecord, UserProperty } from '#/foundation/api/records/plans'
import { TestClient } from '../serving/testClient'
import { type StartedPlatform, startPlatform } from '../startPlatform'

const VERIFY = 'POST /api/assets/third/v1/verify/receipt'
const WEEKLY = 'standard-subscribe-week-india'

let started: StartedPlatform
let client: TestClient
let userId: string
beforeEach(async () => {
  started = await startPlatform()
  client = new TestClient(started.url)
  userId = await client.signIn('free@example.com')
})
afterEach(async () => {
  client.close()
  await started.close()
})

const loadProperty = async () =>
  (await client.ask<UserProperty>('GET /api/resources/v1/assets/user-property')).data

/**
 * Orders and pays, but leaves the verification to the returned function, so a test can run it
 * twice or after signing in as another user. The order takes productId and priceId while the sale
 * takes productKey and basePlanId, which lets a test make the two disagree.
 */
const buy = async (productId: string, priceId: string, productKey: string, basePlanId?: string) => {
  const lineItem = { productId, priceId, quantity: 1 }
  const path = 'POST /api/assets/integral/v1/user/cashier'
  const { data: order } = await client.ask<OrderReply>(path, { lineItem, productId, onerwayParam: {} })
  const sale = { orderId: order.paymentId, productId: productKey, basePlanId }
  const { receipt } = (await client.ask('POST /platform/store/purchases', sale)) as unknown as {
    receipt: string
  }
  return () => client.ask<{ verifyResult: boolean }>(VERIFY, { receipt })
}

test('a plan starts with its receipt, once, and is announced', async () => {
  // The room is joined and the wait begun before the purchase, because the message is sent once,
  // half a second after the order is settled.
  await client.joinRoom('subscribe_base', userId)
  const told = client.waitFor<PaymentMessage>('subscribe_change')
  const verify = await buy('401', '4001', 'svip_subscribe_week', WEEKLY)
  expect((await verify()).data.verifyResult).toBe(true)
  // The second call finds the same receipt and still answers true, but settleOrder returns early
  // for a paid order.
  expect((await verify()).data.verifyResult).toBe(true)
  expect((await told).data.subscribeContent).toMatchObject({ level: 'Standard', paidTotalAmount: 99 })
  const { subscribeContent, detailList } = await loadProperty()
  expect(subscribeContent).toMatchObject({ exist: true, level: 'Standard', billInterval: 'Wk' })
  // 105 is one week of credits for this plan; booking the receipt twice would have added another
  // 105.
  expect(detailList.find(({ type }) => type === 'paid')?.effective).toBe(105)
})

test('a plan renews at its full price after the first days, ends once it was cancelled, and says so', async () => {
  await client.joinRoom('subscribe_base', userId)
  await (await buy('401', '4001', 'svip_subscribe_week', WEEKLY))()
  const cycle = 'subscription_cycle_perform'
  // The purchase itself also sends subscribe_change, so the wait is narrowed to the type of a
  // renewal.
  const renewed = client.waitFor<PaymentMessage>('subscribe_change', ({ type }) => type === cycle)
  // Four days are enough because the sale brings a shorter first period than the usual week. The
  // price then goes from 99 to 499.
  await client.ask('POST /platform/clock', { days: 4 })
  expect((await renewed).data.subscribeContent).toMatchObject({ exist: true, paidTotalAmount: 499 })

  await client.ask('PATCH /api/assets/integral/v1/user/subscription', { operate: 'cancel' })
  const ended = client.waitFor<PaymentMessage>('subscribe_change', data => !data.subscribeContent.exist)
  // Eight days reach past the end of the renewed week, and a cancelled plan does not renew there.
  await client.ask('POST /platform/clock', { days: 8 })
  expect((await ended).data.subscribeContent).toMatchObject({ hasSubscribed: true })
})

test('a payment that was pending is booked when it has come through, also without the client', async () => {
  const lineItem = { productId: '407', priceId: '4014', quantity: 1 }
  const order = { lineItem, productId: '407', onerwayParam: {} }
  const { data } = await client.ask<OrderReply>('POST /api/assets/integral/v1/user/cashier', order)
  const sale = { orderId: data.paymentId, productId: 'cp_in_30', isPending: true }
  const { receipt } = (await client.ask('POST /platform/store/purchases', sale)) as unknown as {
    receipt: string
  }
  const verify = () => client.ask<{ verifyResult: boolean }>(VERIFY, { receipt })
  // findSold passes over a pending sale, so the receipt is refused for now and the order stays
  // unpaid.
  expect((await verify()).data.verifyResult).toBe(false)
  await client.joinRoom('subscribe_base', userId)
  const told = client.waitFor<PaymentMessage>('not_subscribe_payment')
  // No verification follows: completing the sale has to settle the order by itself and bring the
  // message.
  await client.ask(`POST /platform/store/purchases/${data.paymentId}/complete`)
  expect((await told).data.subscribeContent).toMatchObject({ paidTotalAmount: 199 })
})

test('a payment never shortens what was paid for before', async () => {
  const order = async (productId: string, priceId: string) => {
    const lineItem = { productId, priceId, quantity: 1 }
    const body = { lineItem, productId, onerwayParam: {} }
    return (await client.ask<OrderReply>('POST /api/assets/integral/v1/user/cashier', body)).data.paymentId
  }
  // Pays the order directly, without a store sale, so the length of the plan comes from
  // PERIOD_DAYS and not from a first period.
  const pay = async (id: string | undefined) => {
    await client.ask(`POST /platform/orders/${id}/pay`)
    return (await loadProperty()).subscribeContent
  }
  // Counts from the real time, which the platform clock does not move. Rounding hides the moments
  // that pass between payment and check.
  const days = ({ endDate }: { endDate: number }) => Math.round((endDate - Date.now()) / 86_400_000)
  // All are ordered before the first is paid, as from several tabs.
  const orders = [
    await order('401', '4001'),
    await order('402', '4005'),
    await order('401', '4001'),
    await order('403', '4008'),
  ]
  expect(await pay(orders[0])).toMatchObject({ billInterval: 'Wk' })
  const year = await pay(orders[1])
  // The year is added to the week that was already paid: 7 + 365 = 372 days.
  expect([year.billInterval, days(year)]).toEqual(['Yr', 372])
  const withSecondWeek = await pay(orders[2])
  // A smaller interval bought later does not replace the year but lengthens it: 372 + 7 = 379.
  expect([withSecondWeek.billInterval, days(withSecondWeek)]).toEqual(['Yr', 379])
  const plus = await pay(orders[3])
  // The higher level runs first, for its own 7 days, while the Standard year waits behind it.
  expect([plus.level, days(plus)]).toEqual(['Plus', 7])
  await client.ask('POST /platform/clock', { days: 8 })
  const after = (await loadProperty()).subscribeContent
  // The Plus week is over and the year is back, moved by those 7 days: 379 + 7 = 386, still
  // counted from the real time.
  expect([after.level, after.billInterval, days(after)]).toEqual(['Standard', 'Yr', 386])
  await client.ask('POST /platform/clock', { to: 'now' })
})

test('a plan changes to a larger one only, as the store tells, and all that it brings stands in the history', async () => {
  await (await buy('401', '4001', 'svip_subscribe_week', WEEKLY))()
  // The productId sent here has no effect on the order, which is looked up by priceId alone.
  const upgrade = async (priceId: string) => {
    const body = { lineItem: { productId: '1', priceId, quantity: 1 }, productId: '1', onerwayParam: {} }
    const path = 'POST /api/assets/integral/v1/user/subscription/upgrade-immediately'
    return client.ask<OrderReply>(path, body)
  }
  // 500001 is the code of a refusal by checkUpgrade; a price that is not on sale would get another
  // one.
  expect((await upgrade('4002')).code).toBe(500001)
  const { data: order } = await upgrade('4009')
  await client.ask(`POST /platform/orders/${order.paymentId}/pay`)
  expect((await loadProperty()).subscribeContent).toMatchObject({ level: 'Plus', billInterval: 'Yr' })
  const path = `GET /api/market/v1/assets-reward/${userId}`
  const { list } = (await client.ask<ListPage<RewardRecord>>(path)).data
  // Newest first: the grant for a year of Plus is written after the row of the upgrade, and the
  // first week stands last. The plan rows hold one week of credits, 210 for Plus and 105 for
  // Standard.
  expect(list.slice(0, 3).map(({ type, value }) => [type, value])).toEqual([
    [206, 200],
    [204, 210],
    [203, 105],
  ])
})

test('a receipt for another product, or of somebody else, buys nothing', async () => {
  // The order is for a weekly plan but the sale is for a pack, so the product keys differ.
  const verifyWrong = await buy('401', '4001', 'cp_in_30')
  expect((await verifyWrong()).data.verifyResult).toBe(false)
  // Here the sale names another base plan than the ordered price does, which findSold compares as
  // well.
  const verifyCheaper = await buy('402', '4005', 'svip_subscribe_year', 'standard-subscribe-year-5399-india')
  expect((await verifyCheaper()).data.verifyResult).toBe(false)
  const verify = await buy('401', '4001', 'svip_subscribe_week', WEEKLY)
  // The receipt fits its order; only the signed-in user has changed by the time it is verified.
  await client.signIn('empty@example.com')
  expect((await verify()).data.verifyResult).toBe(false)
  expect((await loadProperty()).subscribeContent.exist).toBe(false)
})

test('a check-in pays once a day', async () => {
  const checkIn = () => client.ask<{ first: boolean }>('POST /api/market/v1/assets-reward/sign-in/reward', {})
  // The array is filled from left to right, so the second check-in starts after the first has been
  // answered.
  expect([(await checkIn()).data.first, (await checkIn()).data.first]).toEqual([true, false])
})

test('a reward is paid once, and only one that there is', async () => {
  const obtain = async (businessCode: string, period?: string) =>
    (await client.ask('POST /api/market-server/reward/v1/obtain', { businessCode, period })).code
  expect(await obtain('MOON_REWARD')).toBe(-2)
  // The period does not make it a new reward: what is remembered is the businessCode alone.
  expect([await obtain('INCV_WKLY_PAY', '1'), await obtain('INCV_WKLY_PAY', '2')]).toEqual([0, 840052])
})

test('what is left of a check-in expires with it', async () => {
  const countFree = async () => (await loadProperty()).detailList.find(({ type }) => type === 'free')?.total
  const pass = (hours: number) => client.ask('POST /platform/clock', { hours })
  await pass(24)
  const before = Number(await countFree())
  await client.ask('POST /api/market/v1/assets-reward/sign-in/reward', {})
  expect(await countFree()).toBeGreaterThan(before)
  // One hour more than the 16 that a check-in lasts, so its credits are gone and the earlier total
  // is back.
  await pass(17)
  expect(await countFree()).toBe(before)
  await client.ask('POST /platform/clock', { to: 'now' })
})

test('a cancelled plan that runs out leaves no rights behind', async () => {
  // The plan is written straight into the world, past startPlan and followPlan, so reading the
  // property has to notice by itself that it has run out.
  const user = started.platform.world.users[userId]
  user.plan = {
    ...user.plan,
    exist: true,
    level: 'Plus',
    billInterval: 'Wk',
    cancel: true,
    endDate: Date.now() - 1,
  }
  const { subscribeContent, currentBenefits } = await loadProperty()
  expect(subscribeContent).toMatchObject({ exist: false, level: 'Free', hasSubscribed: true })
  expect(currentBenefits).toEqual([])
})

test('a plan from the web can be ended here, one from a store cannot', async () => {
  const end = () => client.ask('PATCH /api/assets/integral/v1/user/subscription', { operate: 'cancel' })
  const lineItem = { productId: '411', priceId: '4018', quantity: 1 }
  const order = { lineItem, productId: '411', onerwayParam: {} }
  const { data } = await client.ask<OrderReply>('POST /api/assets/integral/v1/user/cashier', order)
  await client.ask(`POST /platform/orders/${data.paymentId}/pay`)
  expect((await end()).code).toBe(0)
  // Cancelling leaves the plan in force until its end date and only marks it.
  expect((await loadProperty()).subscribeContent).toMatchObject({ exist: true, cancel: true })
  await client.signIn('standard@example.com')
  expect((await end()).code).toBe(500001)
})
