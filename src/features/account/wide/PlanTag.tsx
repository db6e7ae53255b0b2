/*
 * Shows a plan's level and billing period in one tag; a missing part is dropped together with its
 * slash, leaving just "Plus".
 */
import { periodTexts } from '#/domain/plans/planConstants'
import type { BillingInfo } from '#/foundation/api/records/plans'
import { Tag } from '#/ui-kit/feedback/Tag'

/** "Plus / month" */
export function PlanTag({ billing }: { billing: Pick<BillingInfo, 'level' | 'billInterval'> }) {
  const { level, billInterval } = billing
  const period = billInterval && periodTexts()[billInterval]
  return (
    <Tag>
      <bdi>{[level, period].filter(Boolean).join(' / ')}</bdi>
    </Tag>
  )
}
