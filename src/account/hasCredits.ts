import { UserType } from './model/userType'
import { useCreditsStore } from './useCreditsStore'

/** Credits that the next run takes; the request stage checks it once more before the run is sent. */
let pendingCost = 1

/**
 * Whether the user may start something that costs credits; without a cost, the pending one counts. The server decides
 * while the balance isn't known.
 */
export function hasCredits(action?: 'generate' | 'optimize', cost = pendingCost): boolean {
  const credits = useCreditsStore.getState()
  if (!credits.isKnown) return true
  if (credits.getHasUnlimitedCredits()) return true
  if (action === 'optimize' && credits.getUserType() === UserType.FREE) return false
  return credits.getUserPower() >= cost
}

export function setNextCost(cost = 1): void {
  pendingCost = Math.max(cost, 1)
}

/** To be called once the run was sent. */
export function resetNextCost(): void {
  pendingCost = 1
}
