/*
 * Supplies the starting state of a user: a caller gives the few fields that have no sensible
 * default, and every other field begins empty, zero or without a plan.
 */
import type { BillingInfo } from '#/foundation/api/records/plans'
import type { User } from '../keeping/World'

export const NO_PLAN: BillingInfo = {
  exist: false,
  level: 'Free',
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
 * `fields` is spread last, so whatever the caller gives replaces the default whole; nested objects
 * such as `credits` are not merged.
 */
export function createUser(
  fields: Pick<User, 'id' | 'name' | 'createDate' | 'invitationCode'> & Partial<User>,
): User {
  // Lists and counters are built anew for each user, but `plan` is the one shared `NO_PLAN`
  // object: give a user another plan object instead of changing this one in place.
  return {
    image: '-',
    introduce: '',
    email: '',
    phone: '',
    password: '',
    outsideIds: [],
    deviceId: '',
    tourist: false,
    whiteType: [],
    isPaidMember: false,
    isFrozen: false,
    follows: [],
    otherFollowers: 0,
    otherFollowing: 0,
    credits: { free: 0, paid: 0, one_time: 0 },
    plan: NO_PLAN,
    likes: { apps: [], posts: [], images: [], comments: [], styles: [], canvases: [] },
    runs: {},
    downloads: {},
    recentImages: [],
    seenMessageId: '',
    checkIns: [],
    obtained: [],
    ...fields,
  }
}
