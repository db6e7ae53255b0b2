/*
 * Creates the users of the world with their portraits, plans, payments, check-ins and avatars. The
 * plan and the order that paid for it are built apart from each other and meet through a payment
 * id derived from the user's id. Check-ins are read from the reward records of the catalogue, not
 * from the rewards in the world, so they don't depend on those being added.
 */
import type { Id } from '#/foundation/api/records/common'
import type { BillingInfo } from '#/foundation/api/records/plans'
import type { StoredUser } from '../keeping/Catalogue'
import { paint } from '../keeping/placeFiles'
import { findPrice } from '../runs/findPrice'
import { createUser, NO_PLAN } from '../users/createUser'
import { hashPassword, md5 } from '../users/passwords'
import { dayText, timeOf } from '../util/clock'
import type { Opening } from './Opening'

export function addUser(opening: Opening, person: StoredUser) {
  const { userId: id, email = '' } = person
  // Whoever has neither an email nor the tourist mark counts as a creator and gets no check-ins.
  const isCreator = !email && !person.tourist
  const image = `${id}.jpg`
  opening.place(`assets/user/image/${image}`, paint({ size: '1', ...person.picture }))
  // The stored total includes the follows listed here, so they are subtracted: a total of 50 with
  // 3 listed leaves 47 others, and never less than 0.
  const follows = person.follows ?? []
  opening.world.users[id] = createUser({
    id,
    name: person.userName,
    image,
    introduce: person.introduce,
    email,
    password: person.password ? hashOnce(person.password) : '',
    deviceId: person.deviceId ?? '',
    tourist: person.tourist ?? false,
    createDate: person.createDate,
    invitationCode: person.invitationCode ?? `c${id.slice(-4)}`,
    isPaidMember: person.paidVip ?? person.plan?.exist ?? false,
    follows,
    otherFollowers: person.followerTotal,
    otherFollowing: Math.max(0, (person.followingTotal ?? follows.length) - follows.length),
    credits: person.credits ?? { free: 10, paid: 0, one_time: 0 },
    plan: createPlan(opening, person),
    trial: person.trial,
    checkIns: isCreator ? [] : findCheckIns(opening, id),
    ...(person.whiteType ? { whiteType: person.whiteType } : {}),
  })
  // Leaves an order behind only for a plan that exists, has a known price and has a start date.
  addPayment(opening, person)
  for (const avatar of person.avatars ?? []) {
    opening.world.avatars[avatar.id] = { ...avatar, userId: id }
    placeAvatar(opening, avatar.id, avatar.originImage)
  }
}

/** All accounts share a password, and hashing takes long on purpose. */
const hashes = new Map<string, string>()

/**
 * Hashes each distinct password once and keeps the result for the life of the module, so users
 * with the same password share one hash.
 */
function hashOnce(password: string): string {
  const hash = hashes.get(password) ?? hashPassword(md5(password))
  hashes.set(password, hash)
  return hash
}

/**
 * The avatar's cover is a link to the photo, not a copy of it.
 */
export function placeAvatar(opening: Opening, id: Id, photo: string) {
  const to = `${opening.catalogue.apps.paths.photos}${photo}`
  opening.place(`assets/digital_avatar/origin/cover_image/${id}`, { kind: 'link', to })
}

function findCheckIns(opening: Opening, userId: Id): string[] {
  const isCheckIn = (type: number) => type === 5
  const own = opening.catalogue.rewards.records.filter(
    record => record.userId === userId && isCheckIn(record.type),
  )
  const today = dayText(opening.world.openedAt)
  // A check-in on the day of opening is left out, so the list ends before the current day.
  return own.map(record => record.createDate.slice(0, 10)).filter(day => day !== today)
}

/** A running plan was paid for when it began. */
function addPayment({ catalogue, world }: Opening, { userId, plan }: StoredUser) {
  // For a missing or ended plan this is falsy, and no price is looked up.
  const sold = plan?.exist && findPrice({ catalogue }, ({ priceKey }) => priceKey === plan.priceKey)
  if (!sold || !plan.startDate) return
  const id = paymentIdOf(userId)
  const order = { id, userId, priceId: sold.price.id, createDate: plan.startDate }
  world.orders[id] = { ...order, isPaid: true, isUpgrade: false, channel: sold.price.channel }
}

/**
 * Swaps the first character for a 3, so user 1234 gets payment 3234. The plan and its order both
 * rely on this, and ids that differ only in their first character would collide.
 */
const paymentIdOf = (userId: Id) => `3${userId.slice(1)}`

function createPlan({ catalogue }: Opening, { plan, userId }: StoredUser): BillingInfo {
  if (!plan) return NO_PLAN
  // A missing date becomes 0.
  const time = (date?: string) => (date ? timeOf(date) : 0)
  const { level, exist, hasSubscribed, billInterval, priceKey = '', lastPriceKey = '' } = plan
  // Plans for developers are sold in browsers, and ended there.
  const channel = findPrice({ catalogue }, price => price.priceKey === priceKey)?.price.channel ?? 'google'
  // Given only to plans that no longer exist; running ones carry their channel and payment id
  // instead.
  const expired = { channel, billInterval: 'Wk' } as const
  return {
    ...NO_PLAN,
    level,
    exist,
    hasSubscribed,
    ...(billInterval ? { billInterval } : {}),
    startDate: time(plan.startDate),
    firstStartDate: time(plan.startDate),
    resetDate: time(plan.resetDate),
    endDate: time(plan.endDate),
    currentChannelPriceId: priceKey,
    lastChannelPriceId: lastPriceKey || priceKey,
    currentPaymentId: exist ? paymentIdOf(userId) : '',
    channel: exist ? channel : null,
    channelCode: exist ? '100000' : null,
    lastExpiredSubscription: exist ? null : expired,
  }
}
