// @vitest-environment happy-dom
import { beforeEach, describe, expect, test } from 'vitest'
import type { Level, PayChannel } from '#/foundation/api/records/plans'
import { hasCredits, resetNextCost, setNextCost } from './hasCredits'
import { emptyBucket, NO_SUBSCRIPTION } from './model/billing'
import { UserType } from './model/userType'
import { type CreditsState, useCreditsStore } from './useCreditsStore'

/**
 * Reads the store anew on each call, so an assertion after setState sees the new values.
 */
const credits = useCreditsStore.getState
const free = (effective: number) => ({ freeCredit: { ...emptyBucket('free'), effective } })
const enhancing = { enhanceImage: true, noWatermark: false, isVipApp: false }

// The store is shared by the whole module, so each test starts from the empty state. reset clears
// isKnown, which is why it is raised afterwards.
beforeEach(() => {
  credits().reset()
  useCreditsStore.setState({ isKnown: true })
})

// Each row is merged over the empty state. A level alone doesn't decide: 'Standard' without a
// running subscription but with enhanceImage is WHITELIST.
test.each<[Partial<CreditsState>, UserType]>([
  [{}, UserType.FREE],
  [{ isFreeVIP: true, level: 'Op' }, UserType.FREEVIP],
  [{ isFreeVIP: true, isLimitedFreeVip: true }, UserType.LIMITED_FREEVIP],
  [{ level: 'Mega', isVIP: true }, UserType.BASIC],
  [{ level: 'Standard', isVIP: false, userBenefits: enhancing }, UserType.WHITELIST],
  [{ level: 'Plus', isVIP: true, userBenefits: enhancing }, UserType.PLUS],
])('%o is %s', (state, userType) => {
  useCreditsStore.setState(state)
  expect(credits().getUserType()).toBe(userType)
})

describe('hasCredits', () => {
  test('unlimited members need none, others the cost of the run', () => {
    useCreditsStore.setState({ level: 'Premium', isVIP: true })
    expect(hasCredits('generate', 99)).toBe(true)
    // setState merges, so level and isVIP have to be cleared here or the user would still count as
    // Premium.
    useCreditsStore.setState({ level: undefined, isVIP: false, isFreeVIP: true, isLimitedFreeVip: true })
    expect(hasCredits('generate')).toBe(false)
  })

  // The bound is inclusive: 10 credits pay for a run of 10 but not for one of 11.
  test('free users pay with what they have and may not sharpen', () => {
    useCreditsStore.setState(free(10))
    expect([hasCredits('generate', 10), hasCredits('generate', 11), hasCredits('optimize')]).toEqual([
      true,
      false,
      false,
    ])
  })

  // hasCredits without arguments measures the 3 credits against the pending cost: 4 is refused,
  // while 0 or a reset lets the run through.
  test('the pending cost counts until the run was sent', () => {
    useCreditsStore.setState(free(3))
    setNextCost(4)
    expect(hasCredits()).toBe(false)
    setNextCost(0)
    expect(hasCredits()).toBe(true)
    setNextCost(4)
    resetNextCost()
    expect(hasCredits()).toBe(true)
  })
})

// Without an expired subscription only runs count: 2 runs with 5 downloads stay open, the third
// run locks. After one paid by Google, 1 run locks as soon as there is 1 download, and 2 runs lock
// without any.
test.each<[PayChannel | undefined, number, number, object]>([
  [undefined, 2, 5, { isLocked: false, lockedCount: 3, infoType: 'generate_reach3limit' }],
  [undefined, 3, 0, { isLocked: true, lockedCount: 3, infoType: 'generate_reach3limit' }],
  ['google', 1, 0, { isLocked: false, lockedCount: 3 }],
  ['google', 1, 1, { isLocked: true, lockedCount: 1, infoType: 'download_locked' }],
  ['google', 2, 0, { isLocked: true, lockedCount: 2, infoType: 'generate_reach2limit' }],
  ['google', 5, 0, { isLocked: true, lockedCount: 5, infoType: 'generate_reach3limit' }],
])('a free user who once paid by %s, with %i runs and %i downloads', (channel, runs, downloads, lock) => {
  const lastExpiredSubscription = channel ? { channel, billInterval: 'Wk' as const } : null
  useCreditsStore.setState({ currentBilling: { ...NO_SUBSCRIPTION, lastExpiredSubscription } })
  expect(credits().checkExceedUseLimitation(runs, downloads)).toEqual(lock)
})

// The config names only BASIC, so Plus falls back to 5, and 5 open tasks already fill that limit.
test('a limit that the server does not name keeps its default', () => {
  useCreditsStore.setState({ level: 'Plus', isVIP: true, resultLimitConfig: { [UserType.BASIC]: 2 } })
  expect([credits().getConcurrentLimitation(), credits().checkExceedConcurrentLimitation(5)]).toEqual([
    5,
    true,
  ])
  // 'Pro' with a running subscription counts as BASIC, whose limit of 2 the config does name.
  useCreditsStore.setState({ level: 'Pro' })
  expect(credits().getConcurrentLimitation()).toBe(2)
})

// The yearly Standard row is true only where credit packs are not available; with them canUpgrade
// would answer false.
test.each<[Level, 'Yr' | 'Wk', boolean]>([
  ['Premium', 'Yr', false],
  ['Premium', 'Wk', true],
  ['Plus', 'Yr', false],
  ['Standard', 'Yr', true],
])('%s by %s can upgrade in a browser: %s', (level, billInterval, canUpgrade) => {
  useCreditsStore.setState({ level, isVIP: true, currentBilling: { ...NO_SUBSCRIPTION, billInterval } })
  expect(credits().canUpgrade()).toBe(canUpgrade)
})

// The two paid rows add up to 9. The 10 free credits vanish because the new list has no free row.
test('changes from the server replace every bucket', () => {
  useCreditsStore.setState(free(10))
  credits().setCredit([
    { ...emptyBucket('paid'), effective: 4 },
    { ...emptyBucket('paid'), effective: 5 },
  ])
  expect(credits().getUserPower()).toBe(9)
  expect(credits().onePayCredit).toEqual(emptyBucket('one_time'))
})
