/** What a ranking orders, as the server takes it. */
export const RankType = { APPS: 10, BUILDERS: 20 } as const

/** The time that a ranking looks at. */
export const RankDateRange = { DAY: 10, WEEK: 20, ALL: 30 } as const

// By their names in addresses. Other names mean the apps of today.

export function parseRankDateRange(name?: string) {
  if (name === 'week') return RankDateRange.WEEK
  return name === 'all' ? RankDateRange.ALL : RankDateRange.DAY
}
