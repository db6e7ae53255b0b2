import { useCreditsStore } from '#/account/useCreditsStore'
import { useIsMyself } from '#/account/useUserStore'
import { useIsAppLocked } from '#/domain/apps/useIsAppLocked'
import type { Publication } from '#/foundation/api/records/apps'

export type RunObstacle = 'members' | 'freeRuns' | 'credits'

/** Why the user can't run an app, whatever they fill in: the reason that would stay longest comes first. */
export function useRunObstacle(app: Publication | undefined, cost: number): RunObstacle | undefined {
  const isOwn = useIsMyself(app?.user?.userId)
  const isLocked = useIsAppLocked(app)
  // Until the server has told what the user owns, nothing is known to be missing.
  const isKnown = useCreditsStore(state => state.isKnown)
  const opensMemberApps = useCreditsStore(state => state.userBenefits.isVipApp)
  const canPay = useCreditsStore(state => state.getHasUnlimitedCredits() || state.getUserPower() >= cost)
  if (!isKnown || !app) return undefined
  if (app.vipTag && !isOwn && !opensMemberApps) return 'members'
  if (isLocked) return 'freeRuns'
  return canPay ? undefined : 'credits'
}
