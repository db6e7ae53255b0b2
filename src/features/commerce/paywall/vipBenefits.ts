import type { ReactNode } from 'react'
import { UserType } from '#/account/model/userType'
import { i18n } from '#/foundation/i18n/i18n'

/** The two plans that the app sells. */
export type VipTier = UserType.STANDARD | UserType.PLUS

export const VIP_TIERS: VipTier[] = [UserType.STANDARD, UserType.PLUS]

/** Brand names: the same in every language. */
export const TIER_NAMES: Record<VipTier, string> = {
  [UserType.STANDARD]: 'Standard',
  [UserType.PLUS]: 'Plus',
}

export const CREDITS_PER_DAY: Record<VipTier, number> = { [UserType.STANDARD]: 15, [UserType.PLUS]: 30 }

/** What a plan brings, the most telling first. `tasksAtOnce` is the plan's own limit. */
export const getVipBenefitRows = (tier: VipTier, tasksAtOnce: number): ReactNode[] => [
  i18n.getHtml('Business_SVIP_Benefits1'),
  i18n.getHtml('Business_SVIP_Benefits2', { number: CREDITS_PER_DAY[tier] }),
  i18n.getHtml('Business_SVIP_Benefits3', { number: tasksAtOnce }),
  i18n.get('Business_SVIP_Benefits4'),
  i18n.get('Business_SVIP_Benefits5'),
  i18n.get('Business_SVIP_Benefits6'),
]
