import { formatPlanPrice, type PlanProduct } from '#/account/model/planProducts'
import type { BillingInfo } from '#/foundation/api/records/plans'

export type ApiLevel = 'Basic' | 'Pro'

/** Plans that are paid once are sold only in China, and stand first there. */
const ORDER = ['Mo-Once', 'Yr-Once', 'Mo', 'Yr']

/** "api-basic-Yr-Once" runs for a "Yr-Once". */
const intervalOf = ({ name }: PlanProduct) => name.split('-').slice(2, 4).join('-')
const placeOf = (plan: PlanProduct) => ORDER.indexOf(intervalOf(plan))

export const isPaidOnce = ({ name }: PlanProduct) => name.includes('Once')
export const isMonthly = ({ billInterval }: PlanProduct) => billInterval.includes('Mo')

export function listApiPlans(products: PlanProduct[], level: ApiLevel, isInChina: boolean): PlanProduct[] {
  return products
    .filter(plan => plan.level === level && (isInChina || !isPaidOnce(plan)))
    .sort((one, other) => placeOf(one) - placeOf(other))
}

export function listCreditPacks(products: PlanProduct[]): PlanProduct[] {
  return products
    .filter(({ billInterval }) => billInterval === 'Once')
    .sort((one, other) => one.count - other.count)
}

/** Plans bring their credits every month, also those that are paid by the year. */
const monthlyCents = (plan: PlanProduct) => plan.amount / (isMonthly(plan) ? 1 : 12)
const centsPerCredit = (plan: PlanProduct) => monthlyCents(plan) / plan.count

/** What a plan costs in a month, and each of its credits, in the plan's own currency. */
export function monthlyPrice(plan: PlanProduct): { price: string; perCredit: string } {
  const price = formatPlanPrice(plan.currency, monthlyCents(plan))
  const sign = price.slice(0, price.search(/\d/))
  // Rounded as whole tenths of a cent: fractions would fall to the wrong side.
  return { price, perCredit: sign + (Math.round(centsPerCredit(plan) * 10) / 1000).toFixed(3) }
}

/** By how many percent a credit is cheaper with a monthly Pro plan than with a Basic one. */
export function savingWithPro(products: PlanProduct[]): number {
  const [basic, pro] = (['Basic', 'Pro'] as const).map(level =>
    listApiPlans(products, level, false).find(isMonthly),
  )
  if (!basic || !pro) return 0
  return Math.max(0, Math.round((1 - centsPerCredit(pro) / centsPerCredit(basic)) * 100))
}

export function isCurrentPlan(
  plan: PlanProduct,
  { exist, billInterval, currentChannelPriceId, level }: BillingInfo,
): boolean {
  if (!exist || !billInterval) return false
  const isOnce = currentChannelPriceId.includes('once') || billInterval.includes('Op')
  return (
    level === plan.level &&
    isOnce === isPaidOnce(plan) &&
    billInterval.includes('Yr') === plan.name.includes('Yr')
  )
}
