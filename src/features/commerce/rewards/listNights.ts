import type { RewardLog } from '#/foundation/api/records/plans'

const SMALL_NIGHTS = 6
const PILES = 3

export interface Night {
  day: number
  credits: number
  isPast: boolean
  isToday: boolean
  /** How many coins stand for its credits: 1 for the smallest sum of the week, 3 for the largest. */
  pile: number
}

/** The nights of the week before the full moon. */
export function listNights({ cycleInfos, continuousDays }: RewardLog): Night[] {
  const nights = cycleInfos.slice(0, SMALL_NIGHTS)
  const sums = [...new Set(nights.map(({ count }) => count))].sort((a, b) => a - b)
  return nights.map(({ count }, index) => ({
    day: index + 1,
    credits: count,
    isPast: index < continuousDays,
    isToday: index === continuousDays - 1,
    pile: Math.min(sums.indexOf(count) + 1, PILES),
  }))
}
