/*
 * Words the date on which a plan runs out or renews; isEnding alone decides which of the two
 * sentences is used, and the date is formatted alike in both.
 */
import type { BillingInfo } from '#/foundation/api/records/plans'
import { formatDay } from '#/foundation/i18n/formatDay'
import { i18n } from '#/foundation/i18n/i18n'
import { DateTime } from '#/foundation/util/DateTime'
import { isEnding } from './runningPlan'

export const showEndDate = (endDate: number) => formatDay(DateTime.from(endDate).valueOf())

/** When the plan ends, or goes on for as long again. */
export function describeEnd(billing: BillingInfo): string {
  return i18n.get(isEnding(billing) ? 'Business_Plan_Ends_Text' : 'Business_Plan_Renews_Text', {
    date: showEndDate(billing.endDate),
  })
}
