import { useCreditsStore } from '#/account/useCreditsStore'

/** Whether somebody who never subscribed gets the first week cheaper. */
export function hasPlayWeeklyDiscount(sold = window.subscriptionInfoList): boolean {
  if (!sold || useCreditsStore.getState().getHasSubscribed()) return false
  const weeks = sold.map(({ basePlanId }) => basePlanId).filter(key => key.includes('week'))
  // A plan with an introductory price is listed twice.
  return new Set(weeks).size < weeks.length
}
