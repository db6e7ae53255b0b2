import type { PlanProduct } from '#/account/model/planProducts'
import type { BillingInfo } from '#/foundation/api/records/plans'

const ORDER = ['Free', 'Wk', 'Yr', 'Op-Wk', 'Op-Yr']
const placeOf = ({ billInterval, level }: PlanProduct) => ORDER.indexOf(billInterval || level)

/** Paid for a while, then over: nothing renews. */
export const isPaidOnce = ({ billInterval }: Pick<PlanProduct, 'billInterval'>) => billInterval.includes('Op')

interface Audience {
  /** Only there can one pay without a plan that renews. */
  isInChina: boolean
  isPhone: boolean
}

/** The plans that a web page shows, in their order. */
export function listWebPlans(plans: PlanProduct[], { isInChina, isPhone }: Audience): PlanProduct[] {
  return plans
    .filter(plan => isInChina || !isPaidOnce(plan))
    .filter(plan => !isPhone || plan.level !== 'Free')
    .sort((one, other) => placeOf(one) - placeOf(other))
}

export function isCurrentPlan(
  { billInterval, level }: PlanProduct,
  { exist, currentChannelPriceId, billInterval: current }: BillingInfo,
): boolean {
  if (currentChannelPriceId) return false
  return billInterval === current || (!exist && level === 'Free')
}
