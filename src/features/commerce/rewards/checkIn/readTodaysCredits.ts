import { useRewardStore } from '#/domain/plans/useRewardStore'

/** What the latest check-in has brought. */
export function readTodaysCredits(): number {
  const { cycleInfos, continuousDays } = useRewardStore.getState().log
  return cycleInfos[continuousDays - 1]?.count ?? 0
}
