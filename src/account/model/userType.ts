import type { Level } from '#/foundation/api/records/plans'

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

export type Membership = {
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
