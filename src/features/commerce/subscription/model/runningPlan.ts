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

export const STORES = { google: 'Google Play', apple: 'App Store' }

/** The store that bills a plan, and where alone it can be ended: ended here, it would be charged on. */
export function storeOf({ channel }: Pick<BillingInfo, 'channel'>): keyof typeof STORES | undefined {
  return channel === 'google' || channel === 'apple' ? channel : undefined
}

export function canEndOnWeb(
  billing: Pick<BillingInfo, 'currentChannelPriceId' | 'channel'>,
  page: keyof typeof ENDED_ON_WEB = 'plans',
): boolean {
  return !storeOf(billing) && ENDED_ON_WEB[page].includes(billing.currentChannelPriceId)
}

export function isPaidOnce({ billInterval = 'Mo', currentChannelPriceId }: Billing): boolean {
  return billInterval.includes('Op') || currentChannelPriceId.includes('once')
}

/** How long a plan runs, as events name it. */
export function periodOf(billing: Billing): string {
  const { billInterval = '' } = billing
  if (billInterval === 'Once') return ''
  const [once, renewing] = billInterval.includes('Yr')
    ? ['one year', 'yearly']
    : billInterval.includes('Mo')
      ? ['one month', 'monthly']
      : ['one week', 'weekly']
  return isPaidOnce(billing) ? once : renewing
}
