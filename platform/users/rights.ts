import type {
  BenefitType,
  BillingInfo,
  CreditBucket,
  PaymentMessage,
  Price,
  Product,
  UserProperty,
} from '#/foundation/api/records/plans'
import type { Bucket, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { findPrice } from '../runs/findPrice'
import { CODE, Refusal } from '../serving/codes'
import { currentTime, DAY_MS, timeOf } from '../util/clock'
import { NO_PLAN } from './createUser'
import { dropExpiredCredits, spendExpiringCredits } from './expiringCredits'

const LIMITED_TRIAL = 90
const FREE_RUNS = 3
const RUNS_AFTER_PLAN = 2
const RENEWAL_DAYS = { Wk: 7, Mo: 30, Qr: 91, Yr: 365 } as const
const WEEK_MS = 7 * DAY_MS
const BUCKETS: Bucket[] = ['free', 'paid', 'one_time']

type LevelRow = { level: string; limit: number; benefits: BenefitType[] }

export function isInTrial({ trial }: User): boolean {
  return trial !== undefined && timeOf(trial.endDate) > currentTime()
}

/** The row of the plan table that holds for a user: the plan first, then a trial. */
export function findLevel({ catalogue }: Platform, user: User): LevelRow {
  const trialName = user.trial?.level === LIMITED_TRIAL ? 'FreetrailForSvip' : 'Freetrail'
  const name = user.plan.exist ? user.plan.level : isInTrial(user) ? trialName : 'Free'
  const { levels } = catalogue.plans
  return levels.find(({ level }) => level === name) ?? levels[0]
}

export function isMember(user: User): boolean {
  return user.plan.exist || isInTrial(user)
}

/** Sharper films take a plan, whatever they are made from. */
export function checkMember(user: User) {
  if (!isMember(user)) throw new Refusal(CODE.REFUSED, 'Sharper films are part of every plan')
}

function hasUnlimitedCredits(user: User): boolean {
  const isPremium = user.plan.exist && user.plan.level === 'Premium'
  return isPremium || (!user.plan.exist && isInTrial(user) && user.trial?.level !== LIMITED_TRIAL)
}

/** People without a plan may run one app a few times only. */
export function checkFreeRuns(user: User, appId: string) {
  if (isMember(user)) return
  const runs = user.runs[appId] ?? 0
  const isLapsed = user.plan.lastExpiredSubscription !== null
  const isLocked = isLapsed ? runs >= RUNS_AFTER_PLAN || (user.downloads[appId] ?? 0) > 0 : runs >= FREE_RUNS
  if (isLocked) throw new Refusal(CODE.FREE_RUN_LIMIT, 'You have used up the free runs of this app')
}

/** A plan pays its credits week by week, whatever it is billed by. */
export function creditsPerWeek(price: Price, product: Product): number {
  return price.billInterval.endsWith('Yr') && price.channel === 'google'
    ? Math.round(product.count / 52)
    : product.count
}

/**
 * Begins a plan that was paid for. What was paid for before stays whole: the better plan runs first, the other one's
 * time follows it.
 */
export function addPlan(platform: Platform, user: User, bought: BillingInfo, isUpgrade: boolean) {
  const { plan: running } = user
  const now = currentTime()
  if (!running.exist || running.endDate <= now) {
    user.plan = bought
    return
  }
  const isBetter = isBetterPlan(platform, bought, running)
  const [first, next] = isBetter ? [bought, running] : [running, bought]
  const left = next.endDate - now
  // The store takes a plan that is changed for a better one back.
  if (isUpgrade && isBetter) user.plan = { ...bought, endDate: Math.max(bought.endDate, running.endDate) }
  else if (first.level === next.level) user.plan = { ...first, endDate: first.endDate + left }
  else {
    user.plan = first
    user.plansToCome = [...(user.plansToCome ?? []), { plan: next, left }]
  }
}

/** First comes what brings more, then what goes on by itself, then what is longer. */
function isBetterPlan({ catalogue }: Platform, plan: BillingInfo, other: BillingInfo): boolean {
  const levels = catalogue.plans.levels.map(({ level }) => level)
  const steps = [
    levels.indexOf(plan.level) - levels.indexOf(other.level),
    Number(other.cancel) - Number(plan.cancel),
    plan.endDate - plan.startDate - (other.endDate - other.startDate),
  ]
  return (steps.find(step => step !== 0) ?? 0) >= 0
}

/** A timer takes no longer wait than 24 days. */
const LONGEST_WAIT_MS = 20 * DAY_MS
const followed = new WeakMap<User, symbol>()

/** Sees to a plan when its time has come, also while nobody asks for it. Call it anew for every new plan. */
export function followPlan(platform: Platform, user: User) {
  if (!user.plan.exist) return
  const turn = Symbol()
  followed.set(user, turn)
  const due = Math.min(user.plan.endDate, user.plan.resetDate) - currentTime()
  platform.after(Math.min(LONGEST_WAIT_MS, Math.max(0, due)) + 1, () => {
    if (followed.get(user) !== turn) return
    settlePlan(platform, user)
    followPlan(platform, user)
  })
}

/** Refills the credits of a running plan, and renews or ends it when its time is over. */
export function settlePlan(platform: Platform, user: User) {
  const { plan } = user
  const now = currentTime()
  if (!plan.exist || Math.min(plan.endDate, plan.resetDate) > now) return
  const [next, ...later] = user.plansToCome ?? []
  if (next && plan.endDate < now) {
    const endDate = plan.endDate + next.left
    const resetDate = Math.min(endDate, now + WEEK_MS)
    user.plan = { ...next.plan, startDate: plan.endDate, endDate, resetDate }
    user.plansToCome = later
    announcePlan(platform, user, 'other')
    return settlePlan(platform, user)
  }
  const interval = plan.billInterval ?? 'Mo'
  if (plan.endDate < now && (plan.cancel || !(interval in RENEWAL_DAYS))) {
    endPlan(user)
    return announcePlan(platform, user, 'other')
  }
  const period = RENEWAL_DAYS[interval as keyof typeof RENEWAL_DAYS] * DAY_MS
  const endDate = plan.endDate + Math.max(0, Math.ceil((now - plan.endDate) / period)) * period
  const sold = findPrice(platform, ({ priceKey }) => priceKey === plan.currentChannelPriceId)
  if (sold) user.credits.paid = Math.max(user.credits.paid, creditsPerWeek(sold.price, sold.product))
  const resetDate = Math.min(endDate, now + WEEK_MS)
  user.plan = { ...plan, startDate: endDate - period, endDate, resetDate }
  announcePlan(platform, user, plan.endDate < now ? 'subscription_cycle_perform' : 'other', sold?.price)
}

export function announcePlan(platform: Platform, user: User, type: PaymentMessage['type'], price?: Price) {
  const paid = { paidTotalAmount: price?.amount ?? 0, paidCurrency: price?.currency ?? 'usd' }
  const message: PaymentMessage = { type, subscribeContent: { ...user.plan, ...paid } }
  platform.realtime.send('subscribe_base', user.id, 'subscribe_change', message)
  announceCredits(platform, user)
}

function endPlan(user: User) {
  const { channel, billInterval, firstStartDate, currentChannelPriceId } = user.plan
  user.isPaidMember = false
  user.credits.paid = 0
  user.plan = {
    ...NO_PLAN,
    hasSubscribed: true,
    firstStartDate,
    lastChannelPriceId: currentChannelPriceId,
    lastExpiredSubscription: { channel: channel ?? 'google', billInterval: billInterval ?? 'Wk' },
  }
}

export function listBuckets({ credits }: User): CreditBucket[] {
  return BUCKETS.map(type => ({
    type,
    original: credits[type],
    total: credits[type],
    freeze: 0,
    effective: credits[type],
  }))
}

export function announceCredits({ realtime, world }: Platform, user: User) {
  dropExpiredCredits(world, user)
  realtime.send('subscribe_base', user.id, 'account_change', { detailList: listBuckets(user) })
}

/** Takes credits for a run, the free ones first, and says from where, so that they can be given back. */
export function charge(platform: Platform, user: User, cost: number): Partial<Record<Bucket, number>> {
  if (hasUnlimitedCredits(user) || cost <= 0) return {}
  dropExpiredCredits(platform.world, user)
  const { credits } = user
  if (BUCKETS.reduce((sum, type) => sum + credits[type], 0) < cost) {
    throw new Refusal(CODE.NO_CREDITS, 'You do not have enough credits')
  }
  const taken: Partial<Record<Bucket, number>> = {}
  let rest = cost
  for (const type of BUCKETS) {
    const part = Math.min(rest, credits[type])
    if (part > 0) taken[type] = part
    credits[type] -= part
    rest -= part
  }
  spendExpiringCredits(platform.world, user, taken.free ?? 0)
  announceCredits(platform, user)
  return taken
}

export function giveBack(platform: Platform, user: User, taken: Partial<Record<Bucket, number>>) {
  for (const type of BUCKETS) user.credits[type] += taken[type] ?? 0
  announceCredits(platform, user)
}

export function showProperty(platform: Platform, user: User): UserProperty {
  settlePlan(platform, user)
  dropExpiredCredits(platform.world, user)
  const { grants } = platform.catalogue.rewards
  const invited = Object.values(platform.world.users).filter(({ invitedBy }) => invitedBy === user.id).length
  const { exist, level: _level, billInterval: _interval, ...rest } = user.plan
  return {
    subscribeContent: exist ? user.plan : { ...rest, exist, level: 'Free' },
    detailList: listBuckets(user),
    invitationInfo: {
      invitationConfig: { inviteRewardVal: grants.invite, invitedRewardVal: grants.invited },
      inviteReward: { num: invited, sum: invited * grants.invite },
      countInviteAndActivation: invited,
    },
    currentBenefits: findLevel(platform, user).benefits.map(type => ({ type })),
    currentMember: user.trial
      ? { level: user.trial.level, userMemberRecord: { endDate: timeOf(user.trial.endDate) } }
      : null,
  }
}
