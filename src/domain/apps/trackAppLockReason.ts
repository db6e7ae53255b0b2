import { useCreditsStore } from '#/account/useCreditsStore'
import { tracker } from '#/analytics/tracker'

/** Reports why an app is locked for the user, when the run or download that locked it has just been counted. */
export function trackAppLockReason(appId: string, runs: number, downloads: number): void {
  const { isLocked, lockedCount } = useCreditsStore.getState().checkExceedUseLimitation(runs, downloads)
  if (!isLocked) return
  const isLockedByDownload = lockedCount === 1 && runs < 2
  if (!isLockedByDownload && runs !== lockedCount) return
  const origin = lockedCount === 2 ? 'generate_reach2limit' : 'generate_reach3limit'
  tracker.action.app_lock_reason({ app_id: appId, origin })
}
