import type { InvitationInfo } from '#/foundation/api/records/people'
import type { BillingInfo } from '#/foundation/api/records/plans'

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

export const NO_INVITATIONS: InvitationInfo = {
  invitationConfig: { inviteRewardVal: 0, invitedRewardVal: 0 },
  inviteReward: { num: 0, sum: 0 },
  countInviteAndActivation: 0,
}
