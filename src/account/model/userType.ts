import type { BillingInfo, Level } from '#/foundation/api/records/plans'

/** Runs of one app that a free user has. */
const DEFAULT_LOCKED_COUNT = 3
const FORMER_MEMBER_RUNS = 2

/** What a user is to the service: every right follows from it. */
export enum UserType {
  FREE = 'free',
  FREEVIP = 'free_vip',
  LIMITED_FREEVIP = 'limited_free_vip',
  WHITELIST = 'whitelist',
  BASIC = 'basic',
  PREMIUM = 'premium',
  STANDARD = 'standard',
  PLUS = 'plus',
}

type Membership = {
  level?: Level
  isVIP: boolean
  isFreeVIP: boolean
  isLimitedFreeVip: boolean
  userBenefits: { enhanceImage: boolean }
}

const TYPE_BY_LEVEL: Record<string, UserType> = {
  Lite: UserType.BASIC,
  Basic: UserType.BASIC,
  Pro: UserType.BASIC,
  Mega: UserType.BASIC,
  Premium: UserType.PREMIUM,
  Standard: UserType.STANDARD,
  Plus: UserType.PLUS,
}

/** The server's names in its table of limits. */
export const TYPE_BY_LIMIT_LEVEL: Record<string, UserType> = {
  ...TYPE_BY_LEVEL,
  Free: UserType.FREE,
  Freetrail: UserType.FREEVIP,
  FreetrailForSvip: UserType.LIMITED_FREEVIP,
  WhiteUser: UserType.WHITELIST,
}

export function userTypeOf({
  level,
  isVIP,
  isFreeVIP,
  isLimitedFreeVip,
  userBenefits,
}: Membership): UserType {
  if (!isVIP && !isFreeVIP && userBenefits.enhanceImage) return UserType.WHITELIST
  const paidType = level && TYPE_BY_LEVEL[level]
  if (paidType) return paidType
  if (!isFreeVIP) return UserType.FREE
  return isLimitedFreeVip ? UserType.LIMITED_FREEVIP : UserType.FREEVIP
}

/** The member status as events name it. */
export function vipStatusOf({ level, isVIP, isFreeVIP, isLimitedFreeVip, userBenefits }: Membership): string {
  if (!isVIP && !isFreeVIP && userBenefits.enhanceImage) return 'whitelist'
  if (level && TYPE_BY_LEVEL[level]) return level.toLowerCase()
  if (!isFreeVIP) return 'free'
  return isLimitedFreeVip ? 'standard_free' : 'premium_free'
}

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
