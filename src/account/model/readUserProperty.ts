/*
 * Flattens the server's answer into the membership, credits and benefits that the app works with,
 * filling gaps with the empty values from billing.
 */
import type { BillingInfo, UserProperty } from '#/foundation/api/records/plans'
import { DAY_MS } from '#/foundation/util/spans'
import { NO_INVITATIONS, NO_SUBSCRIPTION, sumBucket } from './billing'

const LIMITED_TRIAL_LEVEL = 90

/** What somebody owns, from the server's answer. */
export function readUserProperty(property: UserProperty) {
  const { subscribeContent, detailList = [], invitationInfo, currentBenefits, currentMember } = property
  // Read once, so the trial check and the remaining days go by the same moment.
  const now = Date.now()
  const hasBenefit = (type: string) => currentBenefits?.some(benefit => benefit.type === type) ?? false
  // A missing end date counts as zero and so as long past.
  const isFreeVIP = (currentMember?.userMemberRecord?.endDate ?? 0) > now
  // Without a plan there is no interval either, and offers for new members go by that.
  const known = subscribeContent && { billInterval: undefined, ...subscribeContent }
  // Later spreads win: a subscription without an interval ends up with undefined, while no
  // subscription at all keeps the default "Mo".
  const billing: BillingInfo = { ...NO_SUBSCRIPTION, ...known }

  // Days are rounded up: a reset 36 hours ahead gives 2. One-time credit is the first such row,
  // not a sum, and undefined without one.
  return {
    isVIP: billing.exist,
    isPremiumVIP: subscribeContent?.level === 'Premium',
    level: subscribeContent?.level,
    restDay: billing.exist ? Math.ceil((billing.resetDate - now) / DAY_MS) : 0,
    currentBilling: billing,
    freeCredit: sumBucket(detailList, 'free'),
    paymentCredit: sumBucket(detailList, 'paid'),
    onePayCredit: detailList.find(row => row.type === 'one_time'),
    isFreeVIP,
    isLimitedFreeVip: isFreeVIP && currentMember?.level === LIMITED_TRIAL_LEVEL,
    inviteInfo: invitationInfo ?? NO_INVITATIONS,
    currentMember: currentMember ?? null,
    userBenefits: {
      enhanceImage: hasBenefit('IMAGE_ENHANCEMENT'),
      noWatermark: hasBenefit('NO_WATERMARK'),
      isVipApp: hasBenefit('FEATURE_APP'),
    },
  }
}
