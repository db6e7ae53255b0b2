import type { PlanProduct } from '#/account/model/planProducts'
import type { BillingInfo } from '#/foundation/api/records/plans'
import { intervalOrder, planWorth } from './planConstants'

type Billing = Pick<BillingInfo, 'exist' | 'level' | 'billInterval'>

/** Whether a plan is a step up from the running one: the store then changes it, and sells no second one. */
export function isPlanUpgrade(
  billing: Billing,
  plan: Pick<PlanProduct, 'level' | 'billInterval'> | undefined,
): boolean {
  if (!billing.exist || !plan) return false
  const step = intervalOrder(plan.billInterval) - intervalOrder(billing.billInterval)
  return step > 0 || (step === 0 && billing.level === 'Standard' && plan.level === 'Plus')
}

/**
 * How a plan stands to the one that runs. The store changes that for a longer or larger one only, and sells no second
 * one beside it.
 */
export function standingOf(
  plan: Pick<PlanProduct, 'billInterval' | 'level'>,
  current: Billing,
): 'onSale' | 'running' | 'later' {
  if (!current.exist) return 'onSale'
  if (plan.billInterval === current.billInterval && plan.level === current.level) return 'running'
  return isPlanUpgrade(current, plan) && planWorth(plan) > planWorth(current) ? 'onSale' : 'later'
}
