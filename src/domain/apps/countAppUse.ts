import { useCreditsStore } from '#/account/useCreditsStore'
import { tracker } from '#/analytics/tracker'
import type { Id } from '#/foundation/api/records/common'
import { type LiveApp, liveApps } from './liveApps'

/** The server has accepted a run of the app. */
export function countAppRun(app: LiveApp): void {
  liveApps.add(app.id, { useTotal: 1, generateTotal: 1 })
  reportLock(liveApps.read(app))
}

/** The user has saved a result of the app. */
export function countAppDownload(app: LiveApp): void {
  liveApps.add(app.id, { downloadTotal: 1 })
  reportLock(liveApps.read(app))
}

type Used = Pick<LiveApp, 'generateTotal' | 'downloadTotal'> & { id: Id }

/** Reports why an app or a film is locked for the user, when the run or download that locked it has just been counted. */
export function reportLock({ id, generateTotal: runs = 0, downloadTotal: downloads = 0 }: Used): void {
  const { isLocked, lockedCount } = useCreditsStore.getState().checkExceedUseLimitation(runs, downloads)
  if (!isLocked) return
  const isLockedByDownload = lockedCount === 1 && runs < 2
  if (!isLockedByDownload && runs !== lockedCount) return
  const origin = lockedCount === 2 ? 'generate_reach2limit' : 'generate_reach3limit'
  tracker.action.app_lock_reason({ app_id: id, origin })
}
