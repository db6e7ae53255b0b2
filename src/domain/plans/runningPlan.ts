import type { BillingInfo } from '#/foundation/api/records/plans'

type Billing = Pick<BillingInfo, 'billInterval' | 'currentChannelPriceId'>

/** The plans that renew until somebody ends them on the web, by the pages that sell them. */
const ENDED_ON_WEB = {
  plans: [
    'premium-subscribe-week',
    'premium-subscribe-year',
    ...Array.from({ length: 10 }, (_, index) => String(10_501 + index)),
  ],
  developerApi: [
    'basic-subscribe-month',
    'basic-subscribe-year',
    'pro-subscribe-month',
    // The server's own spelling.
    'preo-subscribe-year',
  ],
}

/** A page that sells plans, and where they end. */
export type PlanPage = keyof typeof ENDED_ON_WEB

export const STORES = { google: 'Google Play', apple: 'App Store' }

/** The store that bills a plan, and where alone it can be ended: ended here, it would be charged on. */
export function storeOf({ channel }: Pick<BillingInfo, 'channel'>): keyof typeof STORES | undefined {
  return channel === 'google' || channel === 'apple' ? channel : undefined
}

export function canEndOnWeb(
  billing: Pick<BillingInfo, 'currentChannelPriceId' | 'channel'>,
  page: PlanPage = 'plans',
): boolean {
  return !storeOf(billing) && ENDED_ON_WEB[page].includes(billing.currentChannelPriceId)
}

export function isPaidOnce({ billInterval = 'Mo', currentChannelPriceId }: Billing): boolean {
  return billInterval.includes('Op') || currentChannelPriceId.includes('once')
}

/** It runs out by itself: nothing more will be charged. */
export const isEnding = (billing: Billing & Pick<BillingInfo, 'cancel'>): boolean =>
  billing.cancel || isPaidOnce(billing)

const LENGTHS = [
  { code: 'Yr', once: 'one year', renewing: 'yearly' },
  { code: 'Mo', once: 'one month', renewing: 'monthly' },
  { code: 'Wk', once: 'one week', renewing: 'weekly' },
]

const lengthOf = ({ billInterval }: Billing) =>
  LENGTHS.find(({ code }) => billInterval?.includes(code)) ?? LENGTHS[2]

/** How long a plan runs, as events about plans name it. */
export function periodOf(billing: Billing): string {
  if (billing.billInterval === 'Once') return ''
  const { once, renewing } = lengthOf(billing)
  return isPaidOnce(billing) ? once : renewing
}

/** The same, as events about payments name it. */
export function paidPeriodOf(billing: Billing): string {
  if (!billing.billInterval || billing.billInterval === 'Once') return 'once'
  const { once, code } = lengthOf(billing)
  return isPaidOnce(billing) ? once : code
}
