const APPS_FOR_LEVEL = 5

export type PublishCounts = { level1Count: number; level2Count: number; level3Count: number }

/** How far a creator has come, 1 to 4: five published apps of a level lead to the next. */
export function getUserLevel({ level1Count, level2Count, level3Count }: PublishCounts): number {
  if (level3Count >= APPS_FOR_LEVEL) return 4
  if (level2Count >= APPS_FOR_LEVEL) return 3
  return level1Count >= APPS_FOR_LEVEL ? 2 : 1
}
