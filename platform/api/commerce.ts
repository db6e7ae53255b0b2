/*
 * Answers the requests about prices, orders, receipts, check-ins and rewards, with users, orders
 * and rewards kept in the shared world. An order is stored unpaid first and its id goes to the
 * client. Payment then comes in either through a verified receipt or through platform.onPayment,
 * and both end in settleOrder, which books an order once. Settling adds pack credits or starts a
 * plan, writes the credit history and, after a short delay, tells the user's clients. Check-ins
 * and rewards go through grantReward instead.
 */
import type {
  BillInterval,
  BillingInfo,
  Level,
  OrderBody,
  OrderReply,
  PaymentMessage,
  Price,
  Product,
  ProductList,
  RewardLog,
  RewardType,
} from '#/foundation/api/records/plans'
import { newestFirst } from '../content/newestFirst'
import type { OrderRow, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { findPrice } from '../runs/findPrice'
import type { Api } from '../serving/Api'
import type { Call } from '../serving/Call'
import { CODE, Refusal } from '../serving/codes'
import { withLocalName } from '../users/localName'
import { grantReward, showReward } from '../users/rewards'
import { addPlan, announceCredits, creditsPerWeek, followPlan } from '../users/rights'
import { currentTime, DAY_MS, dateText, dayText, HOUR_MS } from '../util/clock'

const SETTLE_SECONDS = 0.5
/**
 * Serves both the check-in cycle and the reset of plan credits, so a change here moves both.
 */
const CYCLE_DAYS = 7
/** As the credits page says. */
const CHECK_IN_HOURS = 16
const APP_ORIGIN = '100000'
/**
 * Used when the sale names no first period of its own. An interval missing here counts as 30 days.
 */
const PERIOD_DAYS: Partial<Record<BillInterval, number>> = {
  Wk: 7,
  Mo: 30,
  Qr: 91,
  Yr: 365,
  'Op-Wk': 7,
  'Op-Yr': 365,
}

/**
 * Only checkUpgrade adds these up with INTERVAL_WORTH. The gap of 3 between the levels equals the
 * one from a week to a year.
 */
const LEVEL_WORTH: Partial<Record<Level, number>> = { Standard: 1, Plus: 4 }
const INTERVAL_WORTH: Partial<Record<BillInterval, number>> = { Wk: 1, Mo: 2, Qr: 3, Yr: 4 }
const BOUGHT_PLANS: Partial<Record<Level, RewardType>> = { Standard: 203, Plus: 204 }
const BOUGHT = 40
/** What is rewarded once in a life: to rate the app in the store, and to pay by the week. */
const REWARDED = ['GOOGLE_SCORE_REWARD', 'INCV_WKLY_PAY']

/** Plans, purchases, check-ins and rewards. */
export function answerCommerce({ open, get, post, patch }: Api, platform: Platform) {
  const { world, catalogue } = platform
  const { plans, rewards } = catalogue

  // Rebuilds memberResp with nothing but its benefits, so other fields of it do not reach the
  // client.
  const showProducts = (products: Product[]): ProductList => ({
    countryGroupName: plans.countryGroupName,
    products: products.map(product => {
      const benefits = product.memberResp?.benefits.map(withLocalName)
      return { ...withLocalName(product), ...(benefits ? { memberResp: { benefits } } : {}) }
    }),
  })
  open.get('/api/resources/v2/product', call => {
    // Any channel other than google, or none, gets the web prices.
    return showProducts(call.header('channel') === 'google' ? plans.app : plans.web)
  })
  open.get('/api/resources/v2/product/api', () => showProducts(plans.api))

  // Picks up the plans that users already have at startup; plans bought later are followed from
  // startPlan.
  for (const user of Object.values(world.users)) followPlan(platform, user)

  // == orders

  const order =
    (isUpgrade: boolean) =>
    (call: Call<User>): OrderReply => {
      // The body is not checked beyond this: a missing priceId becomes the text "undefined", finds
      // no price and is refused, as is a price of 0.
      const lineItem = call.record('lineItem') as Partial<OrderBody['lineItem']>
      const { price } = findPrice(platform, ({ id }) => id === String(lineItem.priceId)) ?? {}
      if (!price || price.amount <= 0) throw new Refusal(CODE.BAD_PARAMETER, 'This plan is not on sale')
      const channel = call.header('channel') === 'google' ? 'google' : 'onerway'
      // Packs can be ordered beside a running plan, so the check for a first plan leaves out the
      // interval Once.
      if (isUpgrade) checkUpgrade(call.user, price)
      else if (channel === 'google' && price.billInterval !== 'Once') checkFirstPlan(call.user)
      const row: OrderRow = {
        id: platform.createId(),
        userId: call.user.id,
        priceId: price.id,
        createDate: dateText(),
        isPaid: false,
        isUpgrade,
        channel,
      }
      // The row has to be stored before the reply, since the payment later finds it by the id
      // handed out here.
      world.orders[row.id] = row
      if (channel === 'google') return { paymentId: row.id, orderId: row.id, channelUserId: call.user.id }
      const { amount, billInterval } = price
      return { paymentId: row.id, transactionId: row.id, orderInfo: { amount }, priceInfo: { billInterval } }
    }
  post('/api/assets/integral/v1/user/cashier', order(false))
  post('/api/assets/integral/v1/user/subscription/upgrade-immediately', order(true))

  /** Two running plans would be paid for twice. */
  function checkFirstPlan({ plan }: User) {
    if (plan.exist && !plan.cancel) throw new Refusal(CODE.REFUSED, 'You have a plan already')
  }

  /** A running plan changes to a larger one only; the smaller one can follow when it has ended. */
  function checkUpgrade({ plan }: User, price: Price) {
    if (!plan.exist) throw new Refusal(CODE.REFUSED, 'There is no plan to change')
    // The comparison holds only for levels listed in LEVEL_WORTH; with any other level on either
    // side the order passes.
    const isKnown = [plan.level, price.levelName].every(level => Object.hasOwn(LEVEL_WORTH, level))
    const current = INTERVAL_WORTH[plan.billInterval ?? 'Wk'] ?? 0
    const next = INTERVAL_WORTH[price.billInterval] ?? 0
    // From a week of Plus to a year of Standard the step is 4 - 1 + 1 - 4 = 0, which is refused.
    // From a year of Standard to a month of Plus it is 2 - 4 + 4 - 1 = 1, yet that is refused too,
    // because the interval gets shorter.
    const step = next - current + (LEVEL_WORTH[price.levelName] ?? 0) - (LEVEL_WORTH[plan.level] ?? 0)
    if (isKnown && (next < current || step <= 0))
      throw new Refusal(CODE.REFUSED, 'Your plan already holds all of this')
  }

  /** The store knows what a receipt was given for; credits come from our own tables. */
  post('/api/assets/third/v1/verify/receipt', call => {
    const row = findSold(call.text('receipt'))
    // An unknown, pending or mismatched receipt gives no row and gets the same answer as one that
    // belongs to somebody else.
    if (row?.userId !== call.user.id) return { verifyResult: false }
    settleOrder(row)
    return { verifyResult: true }
  })

  // Finds the order that a receipt pays for, but returns it only if the store sold what was
  // ordered. Both ways of settling a store sale depend on this check.
  function findSold(receipt: string): OrderRow | undefined {
    const row = Object.values(world.orders).find(({ sale }) => sale?.receipt === receipt && !sale.isPending)
    const ordered = findPrice(platform, ({ id }) => id === row?.priceId)
    if (!ordered || !row?.sale) return undefined
    const { price, product } = ordered
    // The same plan costs less in other places, and packs have no plan.
    const planId = price.billInterval === 'Once' ? '' : price.priceKey
    // Product and base plan must both match, or a receipt for a cheaper sale could settle a dearer
    // order.
    return row.sale.productId === product.productKey && row.sale.basePlanId === planId ? row : undefined
  }

  // Reports a payment without the client's help. An order with a store sale must still pass
  // findSold, while one without a sale is settled on the report alone.
  platform.onPayment = orderId => {
    const row = Object.hasOwn(world.orders, orderId) ? world.orders[orderId] : undefined
    if (row && (!row.sale || findSold(row.sale.receipt) === row)) settleOrder(row)
  }

  function settleOrder(row: OrderRow) {
    // A receipt may be verified again, or verified after onPayment has settled its order. This
    // flag keeps credits and plan from being added twice.
    if (row.isPaid) return
    row.isPaid = true
    const sold = findPrice(platform, ({ id }) => id === row.priceId)
    const user = platform.findUser(row.userId)
    if (!sold || !user) return
    const { price, product } = sold
    const isPack = price.billInterval === 'Once'
    const type = isPack
      ? 'not_subscription_perform'
      : `subscription_${row.isUpgrade ? 'upgrade' : 'create'}_perform`
    // Pack credits go to one_time, apart from the paid credits that a plan fills.
    if (isPack) user.credits.one_time += product.count
    else startPlan(user, row, price, product)
    // They stand in the credit history, but their credits are in buckets of their own.
    const rewardType = isPack ? 208 : BOUGHT_PLANS[price.levelName]
    // A level that BOUGHT_PLANS does not list leaves no row in the history, though its plan has
    // started.
    if (rewardType) {
      const value = isPack ? product.count : creditsPerWeek(price, product)
      // New rows go to the front. The history is sorted by date with a stable sort, so rows of the
      // same date stay newest first.
      world.rewards.unshift({
        id: platform.createId(),
        userId: user.id,
        type: rewardType,
        value,
        resourceType: BOUGHT,
        createDate: dateText(),
      })
    }
    // The app promises them beside the price.
    if (price.channel === 'google' && price.levelName === 'Plus' && price.billInterval === 'Yr')
      grantReward(platform, user, { type: 206, value: rewards.grants.yearOfPlus })
    // The message is built when the delay is over, so it shows the plan as it stands then.
    platform.later(SETTLE_SECONDS, () => {
      // What the store charged goes before the list price: a first week sold for 99 is reported as
      // 99, although it renews at 499.
      const { amount, currency } = row.sale ?? price
      const message = {
        type,
        subscribeContent: {
          ...user.plan,
          paidTotalAmount: amount,
          paidCurrency: currency,
          currentPaymentId: row.id,
          ...(isPack && { currentChannelPriceId: price.priceKey, channelCode: APP_ORIGIN }),
        },
      } as PaymentMessage
      const event = isPack ? 'not_subscribe_payment' : 'subscribe_change'
      platform.realtime.send('subscribe_base', user.id, event, message)
      announceCredits(platform, user)
    })
  }

  function startPlan(user: User, row: OrderRow, price: Price, product: Product) {
    const now = currentTime()
    // Intervals that start with Op are paid once. Their plan is marked as cancelled from the
    // start.
    const isOnce = price.billInterval.startsWith('Op')
    // The first period of the sale wins over the table, so a plan may begin with fewer days than
    // its interval has.
    const days = row.sale?.introDays ?? PERIOD_DAYS[price.billInterval] ?? 30
    const endDate = now + days * DAY_MS
    // The reset comes after 7 days or at the end, whichever is sooner: a year resets on day 7, a
    // first period of 3 days on day 3.
    const bought: BillingInfo = {
      ...user.plan,
      exist: true,
      level: price.levelName === 'Op' ? 'Standard' : price.levelName,
      billInterval: price.billInterval,
      cancel: isOnce,
      hasSubscribed: true,
      startDate: now,
      firstStartDate: user.plan.firstStartDate || now,
      endDate,
      resetDate: Math.min(endDate, now + CYCLE_DAYS * DAY_MS),
      lastChannelPriceId: user.plan.currentChannelPriceId,
      currentChannelPriceId: price.priceKey,
      currentPaymentId: row.id,
      channel: row.channel,
      channelCode: row.channel === 'google' ? APP_ORIGIN : '40000',
      lastExpiredSubscription: null,
    }
    // The plan is not assigned to the user here, because addPlan has to fit it in with time
    // already paid for: a week followed by a year ends after 372 days, not 365.
    addPlan(platform, user, bought, row.isUpgrade)
    user.isPaidMember = true
    // Just one week of credits is booked now, however long the plan runs.
    user.credits.paid += creditsPerWeek(price, product)
    followPlan(platform, user)
  }

  patch('/api/assets/integral/v1/user/subscription', call => {
    const { user } = call
    // A plan that a store bills can only be ended there.
    if (!user.plan.exist || user.plan.channel !== 'onerway')
      throw new Refusal(CODE.REFUSED, 'There is no plan to end')
    // The rights stay until endDate; the flag only keeps the plan from renewing.
    user.plan = { ...user.plan, cancel: true }
  })

  post('/api/resources/v1/balance/remind/subscription/save', call => {
    const { email, phone, location, open: isOpen } = call.body
    // Other settings of the user are kept, while the subscription reminder is replaced as a whole.
    world.settings[call.user.id] = {
      ...world.settings[call.user.id],
      subscription: { email, phone, location, isOpen },
    }
  })

  // == check-ins and rewards

  /** Days in a row up to today, or up to yesterday while today is still open. */
  function countDays({ checkIns }: User): number {
    let day = currentTime()
    // A day without a check-in yet does not break the row. If yesterday is missing as well, the
    // count is 0.
    if (!checkIns.includes(dayText(day))) day -= DAY_MS
    let days = 0
    while (checkIns.includes(dayText(day))) {
      days++
      day -= DAY_MS
    }
    return days
  }
  // Maps a row of days to 1 to 7 and starts over after a week: 7 stays 7, 8 becomes 1. No days at
  // all stay 0.
  const dayOfCycle = (days: number) => (days ? ((days - 1) % CYCLE_DAYS) + 1 : 0)

  post('/api/market/v2/assets-reward/sign-in/log', ({ user }): RewardLog => {
    const continuousDays = dayOfCycle(countDays(user))
    return {
      continuousDays,
      cycleInfos: rewards.cycle,
      remainingDaysToFreeTrailMember: CYCLE_DAYS - continuousDays,
      totalNumber: user.checkIns.length,
    }
  })

  post('/api/market/v1/assets-reward/sign-in/reward', ({ user }) => {
    const today = dayText()
    if (user.checkIns.includes(today)) return { first: false }
    // Today has to be entered before the days are counted. The count is then at least 1 and the
    // index below never falls to -1: the third day in a row reads entry 2, the eighth entry 0.
    user.checkIns.unshift(today)
    const { count } = rewards.cycle[dayOfCycle(countDays(user)) - 1]
    const validity = CHECK_IN_HOURS * HOUR_MS
    const expireDate = dateText(currentTime() + validity)
    grantReward(platform, user, { type: 5, value: count, expireDate })
    // Runs when the credits expire, so that clients hear of the lower balance. Unlike later, which
    // takes seconds, after takes milliseconds.
    platform.after(validity, () => announceCredits(platform, user))
    return { first: true }
  })

  get('/api/market/v1/assets-reward/:userId', call => {
    if (call.text('userId') !== call.user.id)
      throw new Refusal(CODE.NOT_YOURS, 'These rewards belong to somebody else')
    // The filter makes a new array, so sorting it in place leaves world.rewards in its own order.
    const own = world.rewards.filter(({ userId }) => userId === call.user.id)
    own.sort(newestFirst(({ createDate }) => createDate))
    return call.page(own, row => showReward(platform, row))
  })

  post('/api/market-server/reward/v1/obtain', call => {
    const key = call.text('businessCode')
    const { user } = call
    if (!REWARDED.includes(key)) throw new Refusal(CODE.BAD_PARAMETER, 'There is no such reward')
    if (user.obtained.includes(key))
      throw new Refusal(CODE.ALREADY_OBTAINED, 'You have had this reward already')
    // The key stays with the user for good, which is what refuses a second request. Both rewards
    // pay the same amount.
    user.obtained.push(key)
    grantReward(platform, user, { type: 202, value: rewards.grants.rate })
  })
}
