import type { DateText, Ms } from '#/foundation/api/records/common'
import type { Platform } from '../Platform'
import { CODE, Refusal } from '../serving/codes'
import { settlePlan } from '../users/rights'
import { DAY_MS, dateText, getLead, HOUR_MS, MINUTE_MS, SECOND_MS, timeOf } from './clock'

const UNITS = { days: DAY_MS, hours: HOUR_MS, minutes: MINUTE_MS, seconds: SECOND_MS }
const MAX_LEAD_MS = 100 * 365 * DAY_MS

/**
 * Moves the platform's clock as somebody wishes: forward (`{"days": 2, "hours": 1}`), to a moment
 * (`{"to": "2027-01-01 08:00:00"}`) or back to the real time (`{"to": "now"}`). Answers with its time.
 */
export async function moveClock(platform: Platform, wishes: Record<string, unknown>): Promise<DateText> {
  const lead = readLead(wishes)
  if (!(Math.abs(lead) <= MAX_LEAD_MS))
    throw new Refusal(CODE.BAD_PARAMETER, 'Say how far the clock shall go, such as {"days": 1}')
  await platform.moveClock(lead)
  for (const user of Object.values(platform.world.users)) settlePlan(platform, user)
  return dateText()
}

function readLead({ to, ...amounts }: Record<string, unknown>): Ms {
  if (to === 'now') return 0
  if (to !== undefined) return timeOf(String(to)) - Date.now()
  return Object.entries(amounts).reduce((lead, [unit, amount]) => {
    return lead + (UNITS[unit as keyof typeof UNITS] ?? Number.NaN) * Number(amount)
  }, getLead())
}
