import type { BillInterval, Level } from '#/foundation/api/records/plans'
import { i18n } from '#/foundation/i18n/i18n'

const BILL_INTERVAL_ORDER: Partial<Record<BillInterval, number>> = { Wk: 1, Mo: 2, Qr: 3, Yr: 4 }
export const LEVEL_ORDER: Partial<Record<Level, number>> = { Standard: 1, Plus: 4 }

/** The longer, the higher. 0 for what is paid once, or unknown. */
export const intervalOrder = (interval: BillInterval | undefined): number =>
  (interval && BILL_INTERVAL_ORDER[interval]) ?? 0

/** What plans are compared by: a plan of a smaller sum is no step up. */
export const planWorth = ({ level, billInterval }: { level?: Level; billInterval?: BillInterval }): number =>
  ((level && LEVEL_ORDER[level]) ?? 0) + intervalOrder(billInterval)

/** "week", "month" and so on, in the present language. */
export const periodTexts = (): Partial<Record<BillInterval, string>> => ({
  Wk: i18n.get('Commercial_Pricing_Week'),
  Mo: i18n.get('Commercial_Pricing_Month'),
  Qr: i18n.get('Commercial_Pricing_Quarter'),
  Yr: i18n.get('Commercial_Pricing_Year'),
})

/** How events name a view with prices. */
export const PRICING_PLAN_TYPE = 'pricing_premium_page'
