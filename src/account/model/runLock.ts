import type { BillingInfo } from '#/foundation/api/records/plans'
import { UserType } from './userType'

/** Runs of one app that a free user has. */
export const DEFAULT_LOCKED_COUNT = 3
const FORMER_MEMBER_RUNS = 2

export type RunLock = {
  isLocked: boolean
  lockedCount: number
  /** The purchase location with which the app's paywall opens. */
  infoType?: 'generate_reach2limit' | 'generate_reach3limit' | 'download_locked'
}

/** Whether an app is locked for a user who ran it and downloaded its results that often. */
export function runLockOf(
  userType: UserType,
  { lastExpiredSubscription }: BillingInfo,
  runs: number,
  downloads: number,
): RunLock {
  if (userType !== UserType.FREE) return { lockedCount: DEFAULT_LOCKED_COUNT, isLocked: false }

  if (!lastExpiredSubscription?.channel) {
    return {
      lockedCount: DEFAULT_LOCKED_COUNT,
      isLocked: runs >= DEFAULT_LOCKED_COUNT,
      infoType: 'generate_reach3limit',
    }
  }
  if (runs >= FORMER_MEMBER_RUNS) {
    const infoType = runs === FORMER_MEMBER_RUNS ? 'generate_reach2limit' : 'generate_reach3limit'
    return { lockedCount: runs, isLocked: true, infoType }
  }
  if (downloads) return { lockedCount: 1, isLocked: true, infoType: 'download_locked' }
  return { lockedCount: DEFAULT_LOCKED_COUNT, isLocked: false }
}
