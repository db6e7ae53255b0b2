import type { InvitationInfo } from '#/foundation/api/records/people'
import type { BillingInfo, CreditBucket } from '#/foundation/api/records/plans'

/** Before the server has answered, and for users whose reply names no subscription. */
export const NO_SUBSCRIPTION: BillingInfo = {
  exist: false,
  level: 'Basic',
  billInterval: 'Mo',
  cancel: false,
  hasSubscribed: false,
  hasSubscribeOnHold: false,
  startDate: 0,
  firstStartDate: 0,
  endDate: 0,
  resetDate: 0,
  currentChannelPriceId: '',
  lastChannelPriceId: '',
  currentPaymentId: '',
  channel: null,
  channelCode: null,
  currentHoldSubscription: null,
  lastExpiredSubscription: null,
}

/**
 * One shared object, handed out as it is, so it must not be changed in place.
 */
export const NO_INVITATIONS: InvitationInfo = {
  invitationConfig: { inviteRewardVal: 0, invitedRewardVal: 0 },
  inviteReward: { num: 0, sum: 0 },
  countInviteAndActivation: 0,
}

/**
 * Builds a new object on each call, so no two sums share one.
 */
export function emptyBucket(type: CreditBucket['type']): CreditBucket {
  return { type, original: 0, total: 0, freeze: 0, effective: 0 }
}

/** The server may send several rows of one kind. */
export function sumBucket(rows: Partial<CreditBucket>[], type: CreditBucket['type']): CreditBucket {
  // Free rows with totals 10 and 5 beside a paid row of 7 give a free total of 15. Missing amounts
  // count as zero.
  return rows
    .filter(row => row.type === type)
    .reduce<CreditBucket>(
      (sum, row) => ({
        type,
        original: sum.original + (row.original ?? 0),
        total: sum.total + (row.total ?? 0),
        freeze: sum.freeze + (row.freeze ?? 0),
        effective: sum.effective + (row.effective ?? 0),
      }),
      emptyBucket(type),
    )
}
