import dayjs from 'dayjs'
import type { Day } from '#/foundation/api/records/common'
import type { ApiAction, UsageStatistics } from '#/foundation/api/records/developers'
import type { TextKey } from '#/foundation/i18n/i18n'
import { serverText } from '#/foundation/util/serverText'

/** What credits are spent on, in the order of the charts' details. */
export const RESOURCES: { resource: ApiAction; title: TextKey }[] = [
  { resource: 'Form Filter', title: 'Commercial_PlanB_UseInfo_Form_Filter_Des' },
  { resource: 'Node Filter', title: 'Commercial_PlanB_UseInfo_Node_Filter_Des' },
  { resource: 'Enhance', title: 'Commercial_PlanB_UseInfo_Enhance_Des' },
  { resource: 'Image to video', title: 'Commercial_PlanB_UseInfo_Image_To_Video_Des' },
]

const MONTHS_SHOWN = 12
const MONTH = 'YYYY-MM'

type Measure = 'credit' | 'times'
export interface UsageDay {
  date: Day
  total: number
  /** In the order of `RESOURCES`. The total may hold more than these. */
  parts: number[]
}

/** The month that the server is in and those before it, the newest first. */
export function listMonths(today = dayjs(serverText())): string[] {
  return Array.from({ length: MONTHS_SHOWN }, (_, back) => today.subtract(back, 'month').format(MONTH))
}

/** Every day of a month ("2026-02") with what was used on it. */
export function listUsageDays(
  month: string,
  statistics: UsageStatistics['statisticList'],
  measure: Measure,
): UsageDay[] {
  return Array.from({ length: dayjs(`${month}-01`).daysInMonth() }, (_, index) => {
    const date = `${month}-${String(index + 1).padStart(2, '0')}`
    const used = statistics.filter(({ consumeDate }) => consumeDate === date).flatMap(({ list }) => list)
    return {
      date,
      total: used.reduce((sum, item) => sum + item[measure], 0),
      parts: RESOURCES.map(
        ({ resource }) => used.findLast(item => item.resource === resource)?.[measure] ?? 0,
      ),
    }
  })
}
