import type { PlayPriceOption } from '#/account/model/PlayPriceOption'
import type { PlanProduct } from '#/account/model/planProducts'
import type { BillInterval } from '#/foundation/api/records/plans'
import type { PlayOneTimeProductInfo, PlaySubscriptionInfo } from '#/foundation/platform/hostBridge'
import { parsePriceText } from '#/foundation/util/priceText'
import { writePriceLike } from './storePriceText'

/** Marks the introductory price of a plan: both of its prices go by the same key in the store. */
export const DISCOUNT_KEY_SUFFIX = '-frontend-discount'

const DAYS: Partial<Record<BillInterval, number>> = { Wk: 7, Mo: 30, Qr: 90, Yr: 365 }
const DEFAULT_DAYS = 7
/** How long the introductory price holds, where the plan's key doesn't say. */
const INTRO_DAYS: Record<string, number> = {
  'standard-subscribe-week-india': 3,
  'standard-subscribe-week-indonesia': 7,
  'premium-subscribe-week-india': 7,
  'premium-subscribe-week-reduceprice': 7,
}
const NAMED_INTRO_DAYS = /(\d)lowprice/

const NUMBER = /\p{Nd}[\p{Nd}.,٫٬]*/u
/** Also the invisible signs that turn the direction of a text. */
const SPACE = /[\s\p{Cf}]/gu
const NUMBER_IN_TEXT = /\p{Nd}(?:[\p{Nd}.,٫٬\s]*\p{Nd})?/u

const round = (value: number) => Math.round(value * 100) / 100
const byPrice = (a: { priceSize: number }, b: { priceSize: number }) => a.priceSize - b.priceSize

/** Takes the store's price apart. Signs that are rare, such as "zł" or "ج.م.", are what is left beside the number. */
function readPrice(text: string): { currency: string; priceAmount: string } {
  const price = parsePriceText(text)
  const plain = text.replace(SPACE, '')
  const amount = NUMBER.exec(plain)?.[0]
  if (price.currency || !amount) return price
  return { currency: plain.replace(amount, ''), priceAmount: amount }
}

/** A free trial may come as words alone. */
function readAround(text: string): [string, string] {
  const [amount] = NUMBER_IN_TEXT.exec(text) ?? []
  if (!amount) return ['', '']
  const at = text.indexOf(amount)
  return [text.slice(0, at), text.slice(at + amount.length)]
}

const introDaysOf = (basePlanId: string, interval: BillInterval): number =>
  Number(NAMED_INTRO_DAYS.exec(basePlanId)?.[1]) || INTRO_DAYS[basePlanId] || (DAYS[interval] ?? DEFAULT_DAYS)

/** What a day costs less at the introductory price. */
function discountOf(basePlanId: string, offer: number, base: number, interval: BillInterval): number {
  const fullDay = base / (DAYS[interval] ?? DEFAULT_DAYS)
  if (fullDay <= 0) return 0
  return round(((fullDay - offer / introDaysOf(basePlanId, interval)) / fullDay) * 100)
}

function toOption(plan: PlanProduct, sold: PlayOneTimeProductInfo): PlayPriceOption {
  const { currency, priceAmount } = readPrice(sold.price || plan.price)
  const priceSize = sold.priceSize ?? plan.amount / 100
  return {
    key: sold.productId,
    currency,
    around: readAround(sold.price || plan.price),
    priceAmount,
    priceSize,
    hasFreeTrial: priceSize === 0,
    originalPrice: priceSize,
    originalAmount: priceAmount,
    hasDiscount: false,
    discountPercentage: 0,
    billInterval: plan.billInterval,
    averagePrice: writePriceLike({ priceAmount, priceSize }, priceSize / (DAYS[plan.billInterval] ?? 1)),
  }
}

/** A free trial may come without a currency. */
function shareCurrency(options: PlayPriceOption[]): PlayPriceOption[] {
  const priced = options.findLast(option => option.currency)
  if (!priced) return options
  const { currency, around } = priced
  return options.map(option => ({ ...option, currency, around }))
}

const pricesOf = (plan: PlanProduct, sold: PlaySubscriptionInfo[]) =>
  sold
    .filter(({ basePlanId, productId }) => basePlanId === plan.channelKey && productId === plan.product)
    .sort(byPrice)

// What the store sells comes last: views pass it on from `usePlaySubscriptions`, so that they follow it.

/** Up to two prices of a plan: the introductory one, if there is any, and the full one. */
export function getPlayDiscountOptions(
  plan: PlanProduct | undefined,
  sold = window.subscriptionInfoList,
): PlayPriceOption[] {
  if (!plan || !sold) return []
  const [first, second] = pricesOf(plan, sold).map(price => ({
    ...toOption(plan, price),
    key: price.basePlanId,
    channelKey: price.basePlanId,
  }))
  if (!first || !second) return first ? [first] : []
  const introductory = {
    ...first,
    key: `${first.key}${DISCOUNT_KEY_SUFFIX}`,
    originalPrice: second.priceSize,
    originalAmount: second.priceAmount,
    hasDiscount: true,
    discountPercentage: discountOf(first.key, first.priceSize, second.priceSize, plan.billInterval),
  }
  return shareCurrency([introductory, second])
}

/** The cheapest price of a plan, for people whose plan has run out; beside what the regular plan would cost them. */
export function getPlaySubscriptionOptions(
  plan: PlanProduct | undefined,
  regularPlan?: PlanProduct,
  sold = window.subscriptionInfoList,
): PlayPriceOption[] {
  const [option] = getPlayDiscountOptions(plan, sold)
  if (!option) return []
  const regular = getPlayDiscountOptions(regularPlan, sold).at(-1)
  // After an introductory price comes the plan's own full price, whatever the regular plan costs.
  if (option.hasDiscount || !regular || regular.priceSize <= option.priceSize) return [option]
  const { key, priceSize, billInterval } = option
  return [
    {
      ...option,
      originalPrice: regular.priceSize,
      originalAmount: regular.priceAmount,
      hasDiscount: true,
      discountPercentage: discountOf(key, priceSize, regular.priceSize, billInterval),
    },
  ]
}

export function getPlayOneTimeOptions(
  plan: PlanProduct | undefined,
  hasDiscount = false,
  sold = window.oneTimeProductInfoList,
): PlayPriceOption[] {
  if (!plan || !sold) return []
  const prices = sold.filter(({ productId }) => productId === plan.product).sort((a, b) => byPrice(b, a))
  return shareCurrency(prices.map(price => ({ ...toOption(plan, price), hasDiscount })))
}

/** The cheapest price of an interval, where there is a choice. */
export function cheapestPlanKey(options: PlayPriceOption[], interval: BillInterval | undefined): string {
  const choices = options.filter(({ billInterval }) => billInterval === interval).sort(byPrice)
  return choices.length > 1 ? choices[0].key : ''
}
