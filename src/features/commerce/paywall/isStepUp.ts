import type { PlanProduct } from '#/account/model/planProducts'
import { BILL_INTERVAL_ORDER, planWorth } from '#/domain/plans/planConstants'
import type { BillInterval, BillingInfo } from '#/foundation/api/records/plans'

/** Whether the store may sell a plan beside the one that runs: only one that is longer or larger, and no shorter. */
export function isStepUp(
  { billInterval, level }: Pick<PlanProduct, 'billInterval' | 'level'>,
  current: Pick<BillingInfo, 'exist' | 'billInterval' | 'level'>,
): boolean {
  if (!current.exist) return true
  const orderOf = (interval: BillInterval | undefined) => (interval && BILL_INTERVAL_ORDER[interval]) ?? 0
  if (orderOf(billInterval) < orderOf(current.billInterval)) return false
  return planWorth({ billInterval, level }) > planWorth(current)
}
