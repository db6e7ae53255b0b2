import type { PlanProduct } from '#/account/model/planProducts'
import { planWorth } from '#/domain/plans/planConstants'
import { isPlanUpgrade } from '#/domain/plans/useSubscribeListState'
import type { BillingInfo } from '#/foundation/api/records/plans'

/**
 * How a plan stands to the one that runs. The store changes that for a longer or larger one only, and sells no second
 * one beside it.
 */
export function standingOf(
  plan: Pick<PlanProduct, 'billInterval' | 'level'>,
  current: Pick<BillingInfo, 'exist' | 'billInterval' | 'level'>,
): 'onSale' | 'running' | 'later' {
  if (!current.exist) return 'onSale'
  if (plan.billInterval === current.billInterval && plan.level === current.level) return 'running'
  return isPlanUpgrade(current, plan) && planWorth(plan) > planWorth(current) ? 'onSale' : 'later'
}
